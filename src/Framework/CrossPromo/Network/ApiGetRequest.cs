/*
 * Sends one GET and keeps its outcome in properties that callers read afterwards. SendAsync is the
 * core: it lets Exchange make the web call and fill in the code, text and error, then sets IsDone
 * and judges the outcome through RequestSucceeded. Send wraps it for callers who want a callback.
 * An instance serves one exchange, because IsSent is never reset.
 */
namespace Tervani.CrossPromo;

/// <summary>One GET of a route of the publisher's server, sent once and not tried again.</summary>
public class ApiGetRequest(string url, Route route)
{
    const string LogPrefix = "[ApiConnector]";

    protected readonly HttpRequestMessage request = new(HttpMethod.Get, $"{url}/{route.Build()}");

    public bool IsSent { get; private set; }
    public bool IsDone { get; private set; }
    public bool HasSucceeded { get; private set; }

    /// <summary>0 as long as no answer has come.</summary>
    public long ResponseCode { get; private set; }

    public float Progress { get; private set; }
    public string? Error { get; private set; }

    /// <summary>Why the body of an answer that did come could not be read.</summary>
    public string? DownloadHandlerError { get; private set; }

    /// <summary>Seconds; 0 waits for ever.</summary>
    public int Timeout
    {
        get;
        set => field = value >= 0 ? value : throw new ArgumentOutOfRangeException(nameof(value));
    }

    protected string? Text { get; private set; }

    public async Task SendAsync()
    {
        if (IsSent)
        {
            Log.Warning($"{LogPrefix} Request has already been sent. To see if the request has been finished check "
                + $"{nameof(IsDone)} property.");
            return;
        }

        // Set before the first await, so that a second call during the exchange is turned away.
        // Exchange does not catch a cancellation, so IsDone stays false after one.
        IsSent = true;
        await Exchange();
        (IsDone, Progress) = (true, 1);
        // IsDone must be set by now, since RequestSucceeded takes an unfinished request for a
        // failure.
        if (HasSucceeded = RequestSucceeded())
            Log.Info(
                $"{LogPrefix} Api get request succeeded with code {ResponseCode}. Full Url: {request.RequestUri}.");
    }

    /// <summary>Calls back when it is done. Of a second call, only one that comes after that is answered.</summary>
    public void Send(Action<ApiGetRequest> requestCallback)
    {
        ArgumentNullException.ThrowIfNull(requestCallback, $"Cannot be null:{nameof(requestCallback)}");
        SendAndTell().Forget();

        async Task SendAndTell()
        {
            await SendAsync();
            if (IsDone) requestCallback(this);
        }
    }

    /// <summary>Logs why, if it has not.</summary>
    public bool RequestSucceeded()
    {
        if (IsDone && Error is null) return true;
        Log.Error(!IsDone ? $"{LogPrefix} Request has not finished yet."
            : DownloadHandlerError is not null
                ? $"{LogPrefix} The request succeeded in communicating with the server, but encountered an error while "
                    + $"processing the data. Error: {Error}."
            : ResponseCode == 0 ? $"{LogPrefix} A connection error occured during a network call. Error: {Error}"
            : $"{LogPrefix} The request succeeded in communicating with the server, but received an error defined by "
                + $"connection protocol. Error: {Error}.");
        return false;
    }

    async Task Exchange()
    {
        var options = new WebOptions
        {
            Timeout = Timeout > 0 ? Timeout : float.PositiveInfinity,
            Progress = share => Progress = share,
        };
        try
        {
            using var answer = await Web.Send(request, World.Current.Lifetime, options);
            (ResponseCode, Text) = ((long)answer.StatusCode, answer.ReadText());
            // Codes below 400 leave Error null, so a 304 counts as a success just as a 200 does.
            if (ResponseCode >= 400) Error = $"HTTP {ResponseCode} {answer.ReasonPhrase}";
        }
        catch (HttpRequestException failure)
        {
            Error = failure.Message;
            // A status on the exception means that the server answered but the body could not be
            // read. Without one ResponseCode stays 0, which RequestSucceeded reports as a
            // connection error.
            if (failure.StatusCode is { } status) (ResponseCode, DownloadHandlerError) = ((long)status, Error);
        }
    }
}

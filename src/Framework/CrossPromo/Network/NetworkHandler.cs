/*
 * Sends JSON posts and tracking GETs, and repeats them while a RetrySchedule allows. Both loops
 * have the same form: NextAttempt decides whether to go on, the body makes one attempt and returns
 * if the answer settles the matter, and Pause waits before the next round. In these loops an
 * answer clears the shared Offline flag and a connection failure sets it. Tracking addresses that
 * fail to connect also go into cachedRequests, and later answers to SendGetAsync send them again
 * one at a time. CancelRequests only sets a flag, which the schedule reads when a window begins.
 */
using System.Text;
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Sends one request of the house ads, and tries again as a <see cref="RetrySchedule"/> says.</summary>
public sealed class NetworkHandler
{
    readonly CachedRequests cachedRequests = new();
    /// <summary>
    /// Nothing here resets this, so once cancelled, a handler's later sends end before their first
    /// attempt.
    /// </summary>
    bool stopDownload;

    /// <summary>Whether the last attempt of any handler found no connection.</summary>
    public static bool Offline
    {
        get => World.Local<Connection>().IsLost;
        private set => World.Local<Connection>().IsLost = value;
    }

    /// <summary>Whether the phone itself says that it has no network.</summary>
    public static bool IsNetworkNotReachable => !Phone.Facts.IsInternetReachable;

    /// <summary>Ends the request when its next window would begin.</summary>
    public void CancelRequests() => stopDownload = true;

    /// <summary>
    /// The text of a successful answer, else null. With <paramref name="returnEarly"/> it gives up as soon as there is
    /// no connection.
    /// </summary>
    public async Task<string?> SendJsonPostAsync(
        string serverUrl, string apiRoute, object payload, string logPrefix, bool returnEarly = false)
    {
        // Built outside the try, so a malformed server address throws to the caller instead of
        // yielding null.
        var (address, body) = (AddressOf(serverUrl, apiRoute), Json.SerializeToString(payload));
        Log.Info($"{logPrefix} Sent at {serverUrl}, payload -> {body}.");
        var retries = new RetrySchedule(logPrefix, () => stopDownload);
        // If attempts fail to connect at once, the pauses of 0.5, 1, 2, 4, 8 and 16 seconds put
        // six attempts into a window of 30 seconds; the check at 31.5 seconds ends it.
        for (; await retries.NextAttempt(); await retries.Pause())
        {
            if (retries.Attempt > 1) Log.Info($"{logPrefix} Querying {address} on retry attempt {retries.Attempt}.");
            try
            {
                using var answer = await Post(address, body);
                Offline = false;
                if (IsFinal(answer, body, logPrefix, retries, out var text)) return text;
            }
            catch (HttpRequestException failure) when (IsConnectionFailure(failure))
            {
                Offline = true;
                Log.Info(Describe(failure, logPrefix));
                if (returnEarly) return null;
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                // Failures other than a lost connection are not retried. A cancellation is kept
                // out of this catch and reaches the caller.
                Log.Warning($"{logPrefix} Unknown error: {failure}.");
                return null;
            }
        }

        if (stopDownload) Log.Info($"{logPrefix} The request has been cancelled.");
        return null;
    }

    /// <summary>Calls a tracking address; true if it counts as delivered, as it does at status 500 too.</summary>
    public async Task<bool> SendGetAsync(string url, string logPrefix)
    {
        var retries = new RetrySchedule(logPrefix, () => stopDownload);
        for (; await retries.NextAttempt(); await retries.Pause())
        {
            try
            {
                using var answer = await Get(url);
                Offline = false;
                // Comes before ConsumeRequest, which could otherwise hand back the very address
                // that has just been answered, left there by an earlier failed attempt.
                cachedRequests.Forget(url);
                // Not awaited, so the caller does not wait for it. The nested call takes out the
                // next address when it is answered in turn, so one answer can drain the whole
                // list; if it cannot connect, it puts its address back.
                if (cachedRequests.ConsumeRequest() is { } missed) SendGetAsync(missed, "[Cached]").Forget();
                // Up to 500 the answer is final: 200 and 500 give true, 404 gives false. A 503
                // does not match the pattern and is tried again.
                if ((int)answer.StatusCode is <= 500 and var status) return status is < 400 or 500;
                retries.HasServerFailed = true;
            }
            catch (HttpRequestException failure) when (IsConnectionFailure(failure))
            {
                Offline = true;
                cachedRequests.AddRequest(url);
                Report(failure, logPrefix);
            }
        }
        return false;
    }

    /// <summary>One plain attempt.</summary>
    internal static Task<HttpResponseMessage> Get(string url, WebOptions? options = null) =>
        Web.Send(new HttpRequestMessage(HttpMethod.Get, url), World.Current.Lifetime, options);

    static Task<HttpResponseMessage> Post(Uri address, string body) => Web.Send(
        new HttpRequestMessage(HttpMethod.Post, address)
        {
            Content = new StringContent(body, Encoding.UTF8, "application/json"),
        },
        World.Current.Lifetime);

    /// <summary>
    /// Path replaces any path that serverUrl already has; it is not appended.
    /// </summary>
    static Uri AddressOf(string serverUrl, string apiRoute) => new UriBuilder(serverUrl) { Path = apiRoute }.Uri;

    /// <summary>An address that is none, or one that redirects for ever, is not mended by waiting.</summary>
    static bool IsConnectionFailure(HttpRequestException failure) =>
        failure.HttpRequestError != HttpRequestError.Unknown || failure.InnerException is not null;

    static string Describe(HttpRequestException failure, string logPrefix) =>
        $"{logPrefix} {(Web.IsTimeout(failure) ? "The request has timed out." : "No connection to the server.")}";

    static void Report(HttpRequestException failure, string logPrefix)
    {
        if (Web.IsTimeout(failure)) Log.Warning(Describe(failure, logPrefix));
        else Log.Info(Describe(failure, logPrefix));
    }

    static bool IsFinal(
        HttpResponseMessage answer, string sent, string logPrefix, RetrySchedule retries, out string? text)
    {
        var (status, received) = ((int)answer.StatusCode, answer.ReadText());
        var waiting = $"Waiting {retries.RetryDelay} seconds to retry.";
        // A 204 ends the loop but gives null, so to the caller it looks the same as a refused
        // request.
        text = status is >= 200 and < 300 and not 204 ? received : null;
        switch (status)
        {
            case >= 500:
                Log.Error($"{Failed("This failure is eligible for retry attempts.")}. {waiting}");
                // Lets the schedule widen its window to 1800 seconds if the present one is not
                // over by the next attempt, and rules out a further window.
                retries.HasServerFailed = true;
                return false;
            case >= 400:
                Log.Error(Failed("No retry attempts will be made."));
                return true;
            case 204:
                Log.Info($"{logPrefix} Queue request was successful, but no content has been received.");
                return true;
            case >= 200 and < 300:
                Log.InfoFormat("{0} JSON RESPONSE {1}", logPrefix, received);
                return true;
            default:
                // Reached by codes below 200 and from 300 to 399, which are retried without
                // counting as a failure of the server.
                Log.Warning($"{logPrefix} Could not fetch data from server on attempt {retries.Attempt}. "
                    + $"Http return code: {status}. {waiting}");
                return false;
        }

        string Failed(string outlook) => $"{logPrefix} Request failed with status code {status}. {outlook} "
            + $"Request sent:{sent}. Response received:{received}";
    }

    sealed class Connection
    {
        public bool IsLost { get; set; }
    }

    // Nothing here calls what follows.

    /// <summary>One attempt, which leaves <see cref="Offline"/> alone.</summary>
    public async Task<string?> SendJsonPostAsyncNoRetries(
        string serverUrl, string apiRoute, object payload, string logPrefix)
    {
        try
        {
            using var answer = await Post(AddressOf(serverUrl, apiRoute), Json.SerializeToString(payload));
            // Takes each code from 200 to 299, so a 204 gives its text here, where
            // SendJsonPostAsync gives null.
            if (answer.IsSuccessStatusCode) return answer.ReadText();

            var status = (int)answer.StatusCode;
            var cause = status switch { >= 500 => "server", >= 400 => "request", _ => "unknown" };
            var line = $"{logPrefix} Request failed due to {cause} error {answer.ReadText()} Status code {status}";
            if (status >= 500) Log.Warning(line);
            else Log.Error(line);
        }
        catch (HttpRequestException failure) { Report(failure, logPrefix); }
        return null;
    }
}

namespace Tervani;

/// <summary>
/// One HTTP exchange whose answer is read as text. A failure is reported once; nothing is tried again.
/// </summary>
public sealed class WebRequest(string url, IWebRequestPayload payload) : WebExchange
{
    readonly Dictionary<string, string> customHeaders = [];

    /// <summary>A plain GET.</summary>
    public WebRequest(string url) : this(url, UrlEncodedPayload.CreateFromDictionary(null)) { }

    public event Action? Succeeded;

    /// <summary>What a new request's <see cref="DispatchEventsInMainThread"/> is. False at first.</summary>
    public static bool DispatchEventsToMainThreadByDefault
    {
        get => Surroundings.Current.RequestsReportOnMainThread;
        set => Surroundings.Current.RequestsReportOnMainThread = value;
    }

    public override bool DispatchEventsInMainThread { get; set; } = DispatchEventsToMainThreadByDefault;

    public string Url => url;

    public IWebRequestPayload Payload => payload;

    public string FullUrl => payload.AttachToUri ? url + payload.Payload : url;

    public string Method { get; set; } = payload.DefaultMethod;

    public string ContentType { get; set; } = payload.ContentType;

    /// <summary>Milliseconds for the whole exchange.</summary>
    public int Timeout { get; set; } = 10_000;

    /// <summary>The header of that name, if it is not empty.</summary>
    public string? Authorization { get; set; }

    /// <summary>Whether the server may compress its answer.</summary>
    public bool AutomaticDecompression { get; set; }

    public bool Sent { get; private set; }

    public WebResponse? Response { get; private set; }

    public bool HasResponse => Response is not null;

    /// <exception cref="ArgumentException">The value has a line break, which would begin another header.</exception>
    public void SetRequestHeader(string name, string value) =>
        customHeaders[name] = value.AsSpan().ContainsAny('\r', '\n')
            ? throw new ArgumentException($"The header '{name}' has a line break.", nameof(value))
            : value;

    /// <summary>Begins the exchange. The callback comes last, after the events.</summary>
    /// <exception cref="UriFormatException">The address is none; no event follows.</exception>
    public void Send(Action? callback = null)
    {
        Sent = true;
        var request = Build();
        Begin(async () =>
        {
            Response = await Exchange(request);
            Report(Response.success, Succeeded);
            Dispatch(callback);
        });
    }

    HttpRequestMessage Build()
    {
        var request = new HttpRequestMessage(new HttpMethod(Method), new Uri(FullUrl));
        if (payload.BinaryData is { } body) request.Content = new ByteArrayContent(body);
        if (!string.IsNullOrEmpty(Authorization)) SetRequestHeader(nameof(Authorization), Authorization);
        Apply(request, "Content-Type", ContentType);
        foreach (var (name, value) in customHeaders) Apply(request, name, value);
        return request;
    }

    static void Apply(HttpRequestMessage request, string name, string value)
    {
        if (name.Equals("Keep-Alive", StringComparison.OrdinalIgnoreCase))
        {
            request.Headers.ConnectionClose = !bool.Parse(value);
        }
        else if (!request.Headers.TryAddWithoutValidation(name, value) && request.Content?.Headers is { } ofBody)
        {
            ofBody.Remove(name);
            ofBody.TryAddWithoutValidation(name, value);
        }
    }

    async Task<WebResponse> Exchange(HttpRequestMessage request)
    {
        try
        {
            using var answer = await Ask(request,
                new WebOptions { Timeout = Timeout / 1000f, AcceptsCompression = AutomaticDecompression });
            if (answer is null) return new WebResponse(false, 0, null, "The request was aborted.");
            var error = WebResponse.ErrorOf(answer);
            return new WebResponse(error is null, (int)answer.StatusCode, answer.ReadText(), error);
        }
        catch (HttpRequestException failure)
        {
            return new WebResponse(false, 0, null, failure.Message);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.ErrorFormat("Unhandled exception with request ({0})\n{1}", failure.GetType(), failure.Message);
            return new WebResponse(false, 0, null, null);
        }
    }

    // Nothing here calls what follows.

    /// <summary>Ends a running exchange as failed.</summary>
    public void Abort() => Cancel();
}

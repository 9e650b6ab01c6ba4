namespace Tervani.CrossPromo;

/// <summary>A GET whose answer is read as JSON.</summary>
public sealed class JsonApiGetRequest<T>(string url, Route route) : ApiGetRequest(url, route)
{
    /// <summary>Only this form sends <see cref="RequestHeaders"/>.</summary>
    public JsonApiGetRequest(string url, Route route, Dictionary<string, string> additionalRequestHeaders)
        : this(url, route)
    {
        foreach (var (name, value) in additionalRequestHeaders) RequestHeaders[name] = value;
        foreach (var (name, value) in RequestHeaders) request.Headers.Add(name, value);
    }

    public Dictionary<string, string> RequestHeaders { get; } = new() { ["accept"] = "application/json" };

    /// <summary>Read anew each time; the default unless the request has succeeded.</summary>
    public T? Data => HasSucceeded ? Json.DeserializeFromString<T>(Text) : default;

    public new async Task<T?> SendAsync()
    {
        await base.SendAsync();
        return Data;
    }

    public void Send(Action<T?> callback)
    {
        ArgumentNullException.ThrowIfNull(callback, $"Cannot be null:{nameof(callback)}");
        base.Send(_ => callback(Data));
    }
}

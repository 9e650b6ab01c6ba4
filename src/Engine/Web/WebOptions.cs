namespace Engine;

/// <summary>How <see cref="Web.Send"/> treats one request.</summary>
public sealed record WebOptions
{
    /// <summary>Real seconds until the request is given up.</summary>
    public float Timeout { get; init; } = 15;

    /// <summary>Whether the time-out begins anew whenever something arrives, as suits a large file.</summary>
    public bool TimesOnlySilence { get; init; }

    public bool FollowsRedirects { get; init; } = true;

    /// <summary>Whether the server may compress the body, which is then unpacked.</summary>
    public bool AcceptsCompression { get; init; }

    /// <summary>Hears, inside the frame loop, what share of a successful answer's body has arrived.</summary>
    public Action<float>? Progress { get; init; }
}

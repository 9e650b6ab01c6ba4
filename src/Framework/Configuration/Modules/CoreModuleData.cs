namespace Tervani;

/// <summary>One line of the module list.</summary>
public sealed class CoreModuleData
{
    const string PublicStream = "public", AlphaStream = "alpha";

    public string id = "";

    /// <summary>Two to four numbers, perhaps followed by "/" and more text.</summary>
    public string version = "";

    public string displayName = "";

    /// <summary>The line of releases that it was installed from.</summary>
    public string? subscriptionStream;

    public string? Stream => subscriptionStream;

    public bool IsPublicStream => subscriptionStream == PublicStream;

    /// <summary>The first four numbers of the version; 0.0.0 if it has none.</summary>
    public Version Version =>
        Version.TryParse(string.Join('.', (version ?? "").Split('/')[0].Split('.').Take(4)), out var parsed)
            ? parsed
            : new Version(0, 0, 0);

    // Nothing here calls what follows.

    public bool IsCustomStream => subscriptionStream is not (PublicStream or AlphaStream);
}

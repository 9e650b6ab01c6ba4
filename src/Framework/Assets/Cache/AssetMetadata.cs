namespace Tervani;

/// <summary>What is noted beside a cached file.</summary>
public sealed class AssetMetadata
{
    /// <summary>The version that it was fetched for.</summary>
    public uint fileVersion;

    /// <summary>The "Content-Type" that it came with.</summary>
    public string? mimeType;

    /// <summary>The ending that its name was given, with the dot; empty for none.</summary>
    public string? fileExtension;

    public static string ExtensionFor(string? mimeType) => mimeType switch
    {
        "video/mp4" => ".mp4",
        "text/html" => ".html",
        "image/png" => ".png",
        "image/gif" => ".gif",
        "image/jpg" or "image/jpeg" => ".jpg",
        _ => "",
    };
}

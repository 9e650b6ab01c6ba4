namespace Tervani.CrossPromo;

/// <summary>One file of a creative.</summary>
public sealed class Asset
{
    /// <summary>Where it lies on the device; null until it has been downloaded.</summary>
    public string? LocalUri { get; set; }

    public string? RemoteUri { get; init; }

    public AssetInfo? AssetInfo { get; init; }

    internal bool HasAddress => !string.IsNullOrEmpty(RemoteUri);

    internal bool NeedsDownload => HasAddress && string.IsNullOrEmpty(LocalUri);
}

/// <summary>The server's description of a file, named as it sends it.</summary>
public class AssetInfo
{
    public string? adUnitFormat, assetId, originalName, size;

    /// <summary>A page that promotes several apps, and names one of them with each click and impression.</summary>
    public bool isSplitScreen;

    public bool isMoreGames;
}

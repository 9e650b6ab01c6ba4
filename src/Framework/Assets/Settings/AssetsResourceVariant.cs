namespace Tervani;

/// <summary>One file of a resource.</summary>
public sealed class AssetsResourceVariant
{
    [HighlightIfNullOrEmpty] public string identifier = "";

    /// <summary>The name of a bundle that may be in memory already.</summary>
    public string resourceName = "";

    /// <summary>The least version that the cache or the package may have.</summary>
    public uint requiredVersion;

    [HighlightIfNullOrEmpty] public string serverRelativePath = "";

    /// <summary>A server for this file alone, if its address is not empty.</summary>
    public AssetsServerConfig? customServerConfig;

    /// <summary>A copy that ships in content/services/packaged; empty for none.</summary>
    public string streamingAssetsPath = "";

    public uint versionInStreamingAssets;

    /// <summary>The request that is fetching it now, if any.</summary>
    public IAssetRequest? DownloadRequest
    {
        get => field is { State: AssetRequestState.Downloading } ? field : null;
        internal set;
    }

    public bool IsDownloading => DownloadRequest is not null;
}

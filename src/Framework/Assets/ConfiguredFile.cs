namespace Tervani;

/// <summary>One variant of a configured resource, and where to get it: the package, the cache or the server.</summary>
sealed class ConfiguredFile(AssetsConfigNode settings, AssetsResource resource, AssetsResourceVariant variant)
{
    public AssetsResourceVariant Variant => variant;

    public string CachePath => AssetsUtility.GetVariantCachePath(resource, variant);

    public bool IsUpToDate => IsPackaged || IsCached;

    bool IsPackaged =>
        !string.IsNullOrEmpty(variant.streamingAssetsPath)
        && variant.versionInStreamingAssets >= variant.requiredVersion;

    bool IsCached => Cache.IsCachedVersionUpToDate(CachePath, variant.requiredVersion);

    /// <summary>What the log calls it.</summary>
    string Label => $"\"{resource.identifier}\""
        + (string.IsNullOrEmpty(variant.identifier) ? "" : $" variant \"{variant.identifier}\"");

    public T Load<T>(T request) where T : AssetRequest
    {
        if (IsPackaged) LoadFromPackage(request);
        else if (IsCached || TryMoveFromOlderPlace())
        {
            Log.InfoFormat("Loading resource {0} from local cache...", Label);
            request.Load(Cache.StoredPathOf(CachePath), Cache.CacheTargetDirectory);
        }
        else if (variant.IsDownloading)
        {
            request.Fail(AssetsRequestStatusCode.AlreadyDownloading,
                "Another request is already downloading the resource variant. Check if any request is downloading the "
                + "variant before starting the download. ");
        }
        else Begin(request, NewDownload());
        return request;
    }

    public void Download(
        Action<float>? progress,
        Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    {
        var download = NewDownload();
        if (IsUpToDate || TryMoveFromOlderPlace()) download.ReportWithoutDownload(true, progress, succeeded);
        else if (variant.IsDownloading) download.ReportWithoutDownload(false, progress, failed);
        else Begin(new AssetRequest(), download, progress, succeeded, failed);
    }

    void LoadFromPackage(AssetRequest request)
    {
        if (variant.requiredVersion < variant.versionInStreamingAssets)
            Log.WarningFormat("Resource {0} version in streaming assets is higher than required. It can cause "
                + "unexpected error in future updates.", Label);
        Log.InfoFormat("Loading resource {0} from streaming assets...", Label);
        request.Load(variant.streamingAssetsPath, TargetDirectory.StreamingAssets);
    }

    /// <summary>The cache used to keep a file under its path on the server.</summary>
    bool TryMoveFromOlderPlace()
    {
        if (AssetsUtility.GetFilePathInCache(variant.serverRelativePath) is not { } older || older == CachePath
            || !Cache.IsCachedVersionUpToDate(older, variant.requiredVersion))
            return false;
        Log.InfoFormat("Moving resource {0} to the new path...", Label);
        return Cache.MoveFile(older, CachePath);
    }

    AssetFileDownloadRequest NewDownload()
    {
        var server = variant.customServerConfig is { url.Length: > 0 } own ? own : settings.serverConfig;
        var url = AssetsUtility.CombineUri(server?.url, variant.serverRelativePath);
        return new AssetFileDownloadRequest(url, CachePath, variant.requiredVersion, settings.timeout);
    }

    void Begin(
        AssetRequest request, AssetFileDownloadRequest download, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null)
    {
        Log.InfoFormat("Downloading resource {0} from remote server...", Label);
        variant.DownloadRequest = request;
        request.Download(download, progress, succeeded, failed);
    }
}

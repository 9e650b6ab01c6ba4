/*
 * Downloads, caches and loads two kinds of files: resources named in the configuration, and
 * temporary ones known only by their address. Calls for the first kind go through Find, which
 * picks the variant and returns a ConfiguredFile that does the work. Calls for the second kind go
 * through PrepareDownload, then use the cached file if it is recent enough, and otherwise download
 * it. Initialize must run before configured resources can be found, since it replaces the empty
 * settings with the real ones and then cleans the cache.
 */
namespace Tervani;

/// <inheritdoc cref="IAssetsService"/>
[RequiredServices(typeof(IFrameHostService))]
[FormerlyKnownAs("Tervani.Assets.AssetsService")]
public sealed class AssetsService : CoreService, IAssetsService
{
    /// <summary>
    /// Handed to the resource to choose from when a caller names no variant, in the order in which
    /// they were added.
    /// </summary>
    readonly List<string> defaultVariants = [];
    AssetsConfigNode settings = new();

    public void AddDefaultVariant(string variant) => defaultVariants.Add(variant);

    /// <summary>
    /// This is the live list: a caller who keeps it sees later additions, and sees it emptied by
    /// Deinitialize.
    /// </summary>
    public IReadOnlyList<string> GetDefaultVariants() => defaultVariants;

    public bool IsDownloadingResource(string resource, string? variant = null) =>
        Find(resource, variant).Variant.IsDownloading;

    public IAssetRequest? GetCurrentDownloadRequest(string resource, string? variant = null) =>
        Find(resource, variant).Variant.DownloadRequest;

    public void CancelDownload(string resource, string? variant = null)
    {
        if (GetCurrentDownloadRequest(resource, variant) is { } request) request.CancelDownload();
        else Log.WarningFormat("There is no asset download request being active for the resource: {0}{1}.",
            resource, variant is null ? "" : $" with variant {variant}");
    }

    public bool IsResourceUpToDate(string resource, string? variant = null) => Find(resource, variant).IsUpToDate;

    public void DeleteCachedResource(string resource, string? variant = null) =>
        Cache.DeleteFile(Find(resource, variant).CachePath, removeEmptyParents: true);

    /// <summary>
    /// The stored path includes the ending noted in the metadata. Whether the file exists is not
    /// checked; without metadata the result is the path without an ending.
    /// </summary>
    public string GetCachedResourcePath(string resource, string? variant = null) =>
        Cache.FullPathOf(Cache.StoredPathOf(Find(resource, variant).CachePath));

    public void DownloadResource(
        string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null) =>
        Find(resource, variant).Download(progress, succeeded, failed);

    public ITextureRequest LoadTexture(
        string resource, string? variant = null,
        Action<ITextureRequest>? finished = null, Action<ITextureRequest>? progress = null) =>
        Find(resource, variant).Load(new TextureRequest(new TextureLoadArgs(), finished, progress));

    public IBundleRequest LoadBundle(
        string resource, string? variant = null,
        Action<IBundleRequest>? finished = null, Action<IBundleRequest>? progress = null)
    {
        var (file, request) = (Find(resource, variant), new BundleRequest(finished, progress));
        // A bundle already in memory is shared and not read again, because AssetBundle.Load
        // returns null for a second bundle of the same name.
        if (AssetBundle.FindLoaded(file.Variant.resourceName) is not { } loaded) return file.Load(request);
        Log.InfoFormat("Loading asset bundle \"{0}\" from memory...", loaded.Name);
        request.Take(loaded);
        return request;
    }

    /// <summary>
    /// A cached version 7 satisfies a request for 5, while version 3 does not. A hit also renews
    /// the file's time stamp, so asking counts as use.
    /// </summary>
    public bool IsTemporaryResourceUpToDate(string url, uint version) =>
        Cache.FindUpToDateForUrl(url, version) is not null;

    public void DeleteTemporaryResource(string url) =>
        Cache.DeleteFile(AssetsUtility.GetTemporaryCachePathForUrl(url), removeEmptyParents: true);

    /// <summary>
    /// Any cached version will do, but both the file and its metadata must be there. The "is var"
    /// part always matches and only gives the path a name.
    /// </summary>
    public string? GetCachedTemporaryResourcePath(string url) =>
        AssetsUtility.GetTemporaryCachePathForUrl(url) is var path && Cache.ContainsFile(path)
            ? Cache.FullPathOf(Cache.StoredPathOf(path))
            : null;

    public void DownloadTemporaryResource(
        string url, uint version, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null)
    {
        // Comes before the look into the cache, which computes the same path but does not catch
        // the errors that a bad address can cause.
        if (PrepareDownload(url, version) is not { } download)
        {
            // Progress is reported as complete even on failure, so that a progress display does
            // not hang; then only the failure callback runs.
            progress?.Invoke(1);
            failed?.Invoke(new FailedProcessingAssetFileDownloadRequest(url));
        }
        else if (IsTemporaryResourceUpToDate(url, version))
        {
            // The prepared request is never started here; it only serves to report success to the
            // caller.
            download.ReportWithoutDownload(isSuccessful: true, progress, succeeded);
        }
        else
        {
            Log.InfoFormat("Downloading resource \"{0}\" from remote server...", url);
            download.StartDownload(progress, succeeded, failed);
        }
    }

    public ITextureRequest LoadTemporaryTexture(
        string url, uint version, Action<ITextureRequest>? finished = null, Action<ITextureRequest>? progress = null,
        ITextureLoadArgs? loadArgs = null) =>
        LoadTemporary(new TextureRequest(loadArgs ?? new TextureLoadArgs(), finished, progress), url, version);

    public IBundleRequest LoadTemporaryBundle(
        string url, uint version, Action<IBundleRequest>? finished = null, Action<IBundleRequest>? progress = null) =>
        LoadTemporary(new BundleRequest(finished, progress), url, version);

    protected override void Initialize()
    {
        settings = Core.Config.GetConfigNode<AssetsConfigNode>(AssetsConfigNode.ConfigKey);
        CacheCleaner.Clean(settings);
    }

    protected override void Deinitialize()
    {
        defaultVariants.Clear();
        // Must come before the settings are replaced, since the running requests are reached
        // through the old node's variants. ToList takes a snapshot, so cancelling cannot disturb
        // the loop.
        foreach (var (_, variant) in settings.AllVariants.ToList()) variant.DownloadRequest?.CancelDownload();
        settings = new AssetsConfigNode();
    }

    /// <summary>
    /// Makes a new ConfiguredFile on each call. A running download is therefore found again through
    /// the variant, which belongs to the settings and outlives the call.
    /// </summary>
    ConfiguredFile Find(string identifier, string? variant)
    {
        var resource = settings.FindResource(identifier);
        var chosen = variant is null ? resource.GetVariant(defaultVariants) : resource.GetVariant(variant);
        return new ConfiguredFile(settings, resource, chosen);
    }

    /// <summary>
    /// Returns the request it was given in all three cases: failed, loaded from the cache or being
    /// downloaded. Callers thus learn of a bad address from the request and not from an exception.
    /// </summary>
    T LoadTemporary<T>(T request, string url, uint version) where T : AssetRequest
    {
        if (PrepareDownload(url, version) is not { } download)
        {
            request.FailLike(new FailedProcessingAssetFileDownloadRequest(url)
            { StatusCode = AssetsRequestStatusCode.BadWebRequest });
        }
        else if (Cache.FindUpToDateForUrl(url, version) is { } cached)
        {
            // The path found includes the file's ending and is relative to the cache's target
            // directory, which is why that directory is passed along.
            Log.InfoFormat("Will load resource '{0}' from local cache under path '{1}'.", url, cached);
            request.Load(cached, Cache.CacheTargetDirectory);
        }
        else
        {
            Log.InfoFormat("Will download resource '{0}' from remote server.", url);
            request.Download(download);
        }
        return request;
    }

    /// <summary>Null, with a line in the log, if the address can have no place in the cache.</summary>
    AssetFileDownloadRequest? PrepareDownload(string url, uint version)
    {
        if (string.IsNullOrEmpty(url))
        {
            Log.ErrorFormat("Invalid url `{0}`.", url);
            return null;
        }
        try
        {
            // The cache path is built from the address's last segment, without its ending, and a
            // hash of the whole address, so two addresses that both end in "/cat.png" normally get
            // different places.
            return new AssetFileDownloadRequest(
                url, AssetsUtility.GetTemporaryCachePathForUrl(url), version, settings.timeout);
        }
        catch (Exception failure) when (failure is ArgumentException || FileUtility.IsStorageFailure(failure))
        {
            Log.WarningFormat("Cache processing failed `{0}`. This will result in a failed request.", failure.Message);
            return null;
        }
    }
}

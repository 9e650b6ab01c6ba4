namespace Tervani;

/// <summary>
/// Fetches files that do not ship with the game, and keeps them in a cache. A configured resource is an entry of the
/// section "CoreAssets"; where no variant is named, its default is meant. A temporary resource is any address, with a
/// version of the caller's. Results arrive on the main thread, and inside the call if the cache has the file.
/// </summary>
/// <remarks>An unknown resource or variant, or a missing server, is an <see cref="ArgumentException"/>.</remarks>
[ServiceIdentifyingType]
[ServiceTypeKey(ServicesFacadeConfigNode.CoreServicesConfigPath + "/assetsServiceType", "Tervani.AssetsService")]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAssetsService : ICoreService
{
    /// <summary>Makes the variants of this name the default of the resources that have one.</summary>
    void AddDefaultVariant(string variant);

    IReadOnlyList<string> GetDefaultVariants();

    bool IsDownloadingResource(string resource, string? variant = null);

    IAssetRequest? GetCurrentDownloadRequest(string resource, string? variant = null);

    void CancelDownload(string resource, string? variant = null);

    /// <summary>Whether the package or the cache has the required version.</summary>
    bool IsResourceUpToDate(string resource, string? variant = null);

    void DeleteCachedResource(string resource, string? variant = null);

    /// <summary>Where the resource lies in the cache, or would.</summary>
    string GetCachedResourcePath(string resource, string? variant = null);

    /// <summary>Brings a resource into the cache without loading it.</summary>
    void DownloadResource(
        string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);

    ITextureRequest LoadTexture(
        string resource, string? variant = null,
        Action<ITextureRequest>? finished = null, Action<ITextureRequest>? progress = null);

    IBundleRequest LoadBundle(
        string resource, string? variant = null,
        Action<IBundleRequest>? finished = null, Action<IBundleRequest>? progress = null);

    bool IsTemporaryResourceUpToDate(string url, uint version);

    void DeleteTemporaryResource(string url);

    /// <summary>Where the address lies in the cache; null if it does not.</summary>
    string? GetCachedTemporaryResourcePath(string url);

    /// <summary>Brings an address into the cache, unless that has this version or a later one.</summary>
    void DownloadTemporaryResource(
        string url, uint version, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);

    ITextureRequest LoadTemporaryTexture(
        string url, uint version, Action<ITextureRequest>? finished = null, Action<ITextureRequest>? progress = null,
        ITextureLoadArgs? loadArgs = null);

    IBundleRequest LoadTemporaryBundle(
        string url, uint version, Action<IBundleRequest>? finished = null, Action<IBundleRequest>? progress = null);

    /// <summary>The older name of <see cref="IsResourceUpToDate"/>.</summary>
    bool IsBundleUpToDate(string resource, string? variant = null) => IsResourceUpToDate(resource, variant);

    /// <summary>The older name of <see cref="DeleteCachedResource"/>.</summary>
    void DeleteCachedBundle(string resource, string? variant = null) => DeleteCachedResource(resource, variant);

    /// <summary>The older name of <see cref="DownloadResource"/>.</summary>
    void DownloadBundle(
        string resource, string? variant = null, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null) =>
        DownloadResource(resource, variant, progress, succeeded, failed);
}

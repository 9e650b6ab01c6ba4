namespace Tervani;

/// <summary>One download into the cache.</summary>
public interface IAssetFileDownloadRequest
{
    bool IsDone { get; }

    bool IsSuccessful { get; }

    /// <summary>One of <see cref="AssetsRequestStatusCode"/>.</summary>
    int StatusCode { get; }

    string? Error { get; }

    /// <summary>The full path of the cached file; after a success, with its ending.</summary>
    string? DestinationPath { get; }

    /// <summary>The same relative to the data folder, and only after a success.</summary>
    string? DownloadedFileLocation { get; }

    string FileUrl { get; }

    void StartDownload(
        Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null);

    void CancelDownload();
}

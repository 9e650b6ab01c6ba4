namespace Tervani;

/// <summary>What a caller gets for a download that could not even be set up.</summary>
sealed class FailedProcessingAssetFileDownloadRequest(string fileUrl) : IAssetFileDownloadRequest
{
    public bool IsDone => true;

    public bool IsSuccessful => false;

    public int StatusCode { get; init; }

    public string Error => "Request failed during processing.";

    public string? DestinationPath => null;

    public string? DownloadedFileLocation => null;

    public string FileUrl => fileUrl;

    public void StartDownload(
        Action<float>? progress,
        Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    { }

    public void CancelDownload() { }
}

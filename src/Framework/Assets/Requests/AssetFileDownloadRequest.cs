namespace Tervani;

/// <summary>
/// Downloads under a name of its own and moves the file into the cache when it is whole. So a failure leaves an older
/// copy as it was, and two downloads of one address do not meet.
/// </summary>
sealed class AssetFileDownloadRequest(string fileUrl, string cachePath, uint version, int timeout)
    : IAssetFileDownloadRequest
{
    FileDownloadRequest? download;

    public bool IsDone { get; private set; }

    public bool IsSuccessful { get; private set; }

    public int StatusCode { get; private set; }

    public string? Error { get; private set; }

    public string DestinationPath => Cache.FullPathOf(DownloadedFileLocation ?? cachePath);

    public string? DownloadedFileLocation { get; private set; }

    public string FileUrl => fileUrl;

    public void StartDownload(
        Action<float>? progress,
        Action<IAssetFileDownloadRequest>? succeeded, Action<IAssetFileDownloadRequest>? failed)
    {
        if (IsDone || download is not null)
        {
            Log.Error(IsDone
                ? "The download process has already been finalized."
                : "The download process has already been started");
            return;
        }
        download = new FileDownloadRequest(fileUrl, Path.GetRandomFileName(), TargetDirectory.Cache, timeout)
        {
            DispatchEventsInMainThread = true,
        };
        download.DownloadProgressChangedTo += progress;
        download.Executed += () =>
        {
            Error = download.Error;
            StatusCode = AssetsRequestStatusCode.AnalyzeFileDownloaderStatusCode(download.StatusCode);
            if (StatusCode == AssetsRequestStatusCode.Success) MoveIntoCache(download);
            (IsDone, IsSuccessful) = (true, DownloadedFileLocation is not null);
            (IsSuccessful ? succeeded : failed)?.Invoke(this);
        };
        download.StartDownload();
    }

    /// <summary>Ends at once: the file is there already, or somebody else is fetching it.</summary>
    public void ReportWithoutDownload(
        bool isSuccessful, Action<float>? progress, Action<IAssetFileDownloadRequest>? ended)
    {
        (IsDone, IsSuccessful) = (true, isSuccessful);
        if (isSuccessful) DownloadedFileLocation = Cache.StoredPathOf(cachePath);
        progress?.Invoke(1);
        ended?.Invoke(this);
    }

    public void CancelDownload() => download?.CancelDownload();

    void MoveIntoCache(FileDownloadRequest finished)
    {
        try
        {
            DownloadedFileLocation =
                Cache.Store(finished.DestinationPath, cachePath, version, finished.GetResponseHeader("Content-Type"));
        }
        catch (Exception failure) when (FileUtility.IsStorageFailure(failure))
        {
            var isFull = FileUtility.IsDiskFull(failure);
            StatusCode = isFull ? AssetsRequestStatusCode.NoSpaceOnDisk : AssetsRequestStatusCode.ResourceSaveFailed;
            Error = $"Could not create meta file for asset '{cachePath}' in version '{version}'"
                + (isFull ? ", because disk is full." : ". The file might be corrupted.");
            Log.Error(Error);
            FileUtility.DeleteFile(finished.DestinationPath, TargetDirectory.Global);
        }
    }
}

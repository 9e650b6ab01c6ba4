namespace Tervani;

/// <summary>A request that only fetches. Its heirs also load what has arrived. Each finishes once.</summary>
class AssetRequest : IAssetRequest
{
    IAssetFileDownloadRequest? download;

    public AssetRequestState State { get; private set; }

    public bool IsDone { get; private set; }

    public bool IsSuccessful { get; private set; }

    public string? Error { get; private set; }

    public int StatusCode { get; private set; }

    public float Progress { get; private set; }

    /// <summary>Fetches the file and then loads it. The callbacks hear of the download alone.</summary>
    public void Download(
        IAssetFileDownloadRequest record, Action<float>? progress = null,
        Action<IAssetFileDownloadRequest>? succeeded = null, Action<IAssetFileDownloadRequest>? failed = null)
    {
        (State, download) = (AssetRequestState.Downloading, record);
        record.StartDownload(SetProgress + progress, LoadArrived + succeeded, FailLike + failed);

        void LoadArrived(IAssetFileDownloadRequest arrived)
        {
            if (!IsDone) Load(arrived.DownloadedFileLocation!, Cache.CacheTargetDirectory);
        }
    }

    public void Load(string path, TargetDirectory root)
    {
        State = AssetRequestState.Loading;
        Read(path, root);
    }

    public void CancelDownload()
    {
        if (State != AssetRequestState.Downloading)
        {
            Log.Warning("Cannot cancel request which is currently not downloading file.");
            return;
        }
        const int closed = AssetsRequestStatusCode.ClientClosedRequest;
        download?.CancelDownload();
        Finish(closed, AssetsRequestStatusCode.GetMessage(closed));
    }

    public void FailLike(IAssetFileDownloadRequest record) => Fail(record.StatusCode, record.Error);

    public void Fail(int status, string? error)
    {
        if (IsDone) return;
        if (error is null)
        {
            Log.Error("Asset request finished with an unknown error.");
            Finish(AssetsRequestStatusCode.UnknownError, "Unknown texture request error.");
            return;
        }
        Log.ErrorFormat("Asset request finished with an error: \"{0}\".", error);
        Finish(status, error);
    }

    protected void Succeed()
    {
        Log.Info("Asset request has been completed.");
        Finish(AssetsRequestStatusCode.Success, error: null);
    }

    /// <summary>Makes something of the file, and then succeeds or fails.</summary>
    protected virtual void Read(string path, TargetDirectory root) => Succeed();

    protected virtual void OnProgress() { }

    protected virtual void OnFinished() { }

    void SetProgress(float share)
    {
        if (IsDone) return;
        Progress = share;
        OnProgress();
    }

    void Finish(int status, string? error)
    {
        (StatusCode, Error, IsSuccessful) = (status, error, error is null);
        SetProgress(1);
        (State, IsDone) = (AssetRequestState.Idle, true);
        OnFinished();
    }
}

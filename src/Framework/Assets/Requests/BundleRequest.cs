namespace Tervani;

/// <summary>Reads its bundle on a worker, since one may be large.</summary>
sealed class BundleRequest(Action<IBundleRequest>? finished, Action<IBundleRequest>? progress)
    : AssetRequest, IBundleRequest
{
    public event Action<IBundleRequest>? ProgressUpdated = progress, Finished = finished;

    public AssetBundle? Bundle { get; private set; }

    /// <summary>Finishes with a bundle, or as failed without one.</summary>
    public void Take(AssetBundle? bundle)
    {
        Bundle = bundle;
        if (bundle is not null) Succeed();
        else Fail(AssetsRequestStatusCode.ResourceLoadFailed,
            "Requested asset bundle cannot be loaded. Make sure it has not been loaded already.");
    }

    protected override void Read(string path, TargetDirectory root) => ReadOnWorker(path, root).Forget();

    protected override void OnProgress() => ProgressUpdated?.Invoke(this);

    protected override void OnFinished() => Finished?.Invoke(this);

    async Task ReadOnWorker(string path, TargetDirectory root)
    {
        Surroundings.PassOnToWorkers();
        var bytes = await Jobs.Run(() => FileUtility.ReadBinaryFile(path, root));
        if (Core.IsShuttingDown) Fail(AssetsRequestStatusCode.UnknownError, error: null);
        else Take(bytes is null ? null : AssetBundle.Load(bytes, path));
    }
}

namespace Tervani.CrossPromo;

/// <summary>Fetches the files of queued ads, a few at a time and the most wanted first. Each is tried once.</summary>
public sealed class AssetsDownloadManager
{
    const uint ResourceVersion = 1;

    readonly Dictionary<string, AssetRequest> requests = [];
    readonly List<AssetRequest> queue = [];
    int activeDownloads;

    public int MaximumActiveDownloads { get; set; } = 3;

    /// <summary>Asks for a file on behalf of an ad. Lower priorities go first, and asking again halves one.</summary>
    /// <param name="remoteUrl">The file's address.</param>
    /// <param name="isContent">Whether it is the ad's picture or clip, not its page.</param>
    /// <param name="element">The ad that is told where the file lies.</param>
    /// <param name="priority">Its place among those that wait.</param>
    public void QueueAssetDownload(string remoteUrl, bool isContent, AdData element, float priority)
    {
        if (requests.TryGetValue(remoteUrl, out var request)) request.Key = Math.Min(request.Key, priority) / 2;
        else queue.Add(requests[remoteUrl] = request = new AssetRequest(remoteUrl) { Key = priority });

        // The asset itself waits: by the time the file arrives, the ad may have turned to another content.
        if ((isContent ? element.CurrentContent?.VideoAsset : element.CurrentContent?.HtmlAsset) is { } asset)
        {
            if (request.LocalUrl is null) request.Waiting.Add(asset);
            else asset.LocalUri = request.LocalUrl;
        }
        ProcessNextQueueElement();
    }

    /// <summary>Drops what waits. Running downloads finish.</summary>
    public void StopAllDownloads() => queue.Clear();

    public bool IsQueued(string assetUrl) => queue.Exists(request => request.RemoteUrl == assetUrl);

    void ProcessNextQueueElement()
    {
        if (activeDownloads >= MaximumActiveDownloads || queue.Count == 0) return;
        if (Core.GetService<IAssetsService>() is not { } assets) return;

        var next = queue.MinBy(request => request.Key)!;
        queue.Remove(next);
        activeDownloads++;
        assets.DownloadTemporaryResource(next.RemoteUrl, ResourceVersion, progress: null,
            download => OnContentAssetDownloadSucceeded(next, download), OnContentAssetDownloadFailed);
    }

    void OnContentAssetDownloadSucceeded(AssetRequest request, IAssetFileDownloadRequest download)
    {
        Log.Info($"[CP] Received asset {download.FileUrl} {download.DestinationPath}");
        request.LocalUrl = download.DestinationPath;
        foreach (var asset in request.Waiting) asset.LocalUri = request.LocalUrl;
        request.Waiting.Clear();
        activeDownloads--;
        ProcessNextQueueElement();
    }

    void OnContentAssetDownloadFailed(IAssetFileDownloadRequest download)
    {
        activeDownloads--;
        if (NetworkHandler.Offline) return;
        Log.Error($"[CP] Could not download asset {download.FileUrl} with error {download.Error} status code "
            + download.StatusCode);
        ProcessNextQueueElement();
    }

    sealed class AssetRequest(string remoteUrl)
    {
        public string RemoteUrl => remoteUrl;

        public float Key { get; set; }

        public string? LocalUrl { get; set; }

        public HashSet<Asset> Waiting { get; } = [];
    }
}

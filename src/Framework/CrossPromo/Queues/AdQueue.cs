namespace Tervani.CrossPromo;

/// <summary>The ads of one placement, in the server's order. It goes round, and fetches their files ahead.</summary>
sealed class AdQueue(string placementId, CrossPromoService service)
{
    const float DownloadPriority = 2;

    readonly List<AdData> queue = [];

    /// <summary>The places of ads that missed their turn for want of files. With those, they go first.</summary>
    readonly List<int> notReadyElements = [];

    int currentAdIndex;
    bool isAnyAdReady;

    public int Size => queue.Count;

    public void Add(AdData ad) => queue.Add(ad);

    public void StartDownloadingAssets(int adsDownloadedInAdvance)
    {
        Log.Info($"[CP] Starting assets prewarm for placement {placementId}");
        Download(adsDownloadedInAdvance);
    }

    public void QueueNextAdForDownload() => Download(1);

    public bool IsNextAdAvailable(bool requireHostContent, bool requireAssetContent) =>
        GetNextReadyQueueElement(requireHostContent, requireAssetContent) is not null;

    /// <summary>The ad whose turn it is. It stays that until <see cref="Advance"/>.</summary>
    public AdData? GetNextReadyQueueElement(bool requireHostContent, bool requireAssetContent)
    {
        if (!(isAnyAdReady = isAnyAdReady || queue.Exists(IsReady))) return null;
        if (currentAdIndex >= Size) currentAdIndex = 0;

        foreach (var place in notReadyElements)
        {
            if (!IsReady(queue[place])) continue;
            notReadyElements.Remove(place);
            Log.Info($"[CP] Next ad is ready at {place + 1} of {Size}");
            return queue[place];
        }
        return Rotate(Qualifies);

        bool IsReady(AdData ad) => Qualifies(ad) && ad.HasItsFiles;

        bool Qualifies(AdData ad) => (!requireHostContent || ad.CurrentContent?.HtmlAsset?.HasAddress == true)
            && (!requireAssetContent || ad.CurrentContent?.VideoAsset?.HasAddress == true) && service.CanShowAd(ad);
    }

    public void Advance()
    {
        if (currentAdIndex < Size) queue[currentAdIndex].RotateContent();
        currentAdIndex++;
        QueueNextAdForDownload();
    }

    AdData? Rotate(Func<AdData, bool> qualifies)
    {
        for (var tried = 0; tried < Size; tried++)
        {
            var wasWaiting = notReadyElements.Contains(currentAdIndex);
            if (!wasWaiting && qualifies(queue[currentAdIndex]))
            {
                if (queue[currentAdIndex].HasItsFiles) return queue[currentAdIndex];
                notReadyElements.Add(currentAdIndex);
            }
            currentAdIndex = (currentAdIndex + 1) % Size;
            if (!wasWaiting) QueueNextAdForDownload();
        }
        return null;
    }

    /// <summary>Asks for the files of the next so many ads that lack some.</summary>
    void Download(int count)
    {
        var lacking = Enumerable.Range(currentAdIndex, Size).Select(place => queue[place % Size])
            .Where(ad => !ad.HasItsFiles && service.CanShowAd(ad));
        foreach (var ad in lacking.Take(count))
        {
            Fetch(ad, ad.CurrentContent!.VideoAsset, isContent: true);
            Fetch(ad, ad.CurrentContent.HtmlAsset, isContent: false);
        }
    }

    void Fetch(AdData ad, Asset? file, bool isContent)
    {
        if (file is { NeedsDownload: true })
            service.AssetsDownloadManager.QueueAssetDownload(file.RemoteUri!, isContent, ad, DownloadPriority);
    }
}

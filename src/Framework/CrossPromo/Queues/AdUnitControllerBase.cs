namespace Tervani.CrossPromo;

/// <summary>Files a unit's ads into one queue for each placement. An heir makes its kind of ad from them.</summary>
abstract class AdUnitControllerBase(CrossPromoService service, AdUnit supportedAdUnit) : IAdUnitController
{
    protected readonly Dictionary<string, AdQueue> queues = [];

    public bool IsAvailable { get; private set; }

    public CrossPromoService Service => service;

    public AdUnit SupportedAdUnit => supportedAdUnit;

    string? DefaultPlacement => CrossPromoConfigNode.Current[supportedAdUnit]?.defaultPlacementIdentifier;

    public virtual void Initialize() { }

    public virtual void Deinitialize() { }

    public abstract IAd? GetAdForPlacement(string? placement);

    public virtual void SetWaterfallsData(List<WaterfallEntry> entries)
    {
        foreach (var entry in entries)
        {
            if (!queues.TryGetValue(entry.TargetPlacement, out var queue))
                queues[entry.TargetPlacement] = queue = new AdQueue(entry.TargetPlacement, service);
            queue.Add(AdData.FromWaterfallEntry(entry));
        }

        var inAdvance = service.GetAdUnitConfiguration(supportedAdUnit)?.adsDownloadedInAdvance ?? 0;
        foreach (var (name, queue) in queues)
            queue.StartDownloadingAssets(name == CrossPromoConfigNode.OfflineQueueName ? queue.Size : inAdvance);
        IsAvailable = true;
    }

    public bool IsAdAvailableForPlacement(string? placement) =>
        QueueOf(placement)?.IsNextAdAvailable(requireHostContent: false, requireAssetContent: true) == true;

    public void AdvanceQueue(string? placement)
    {
        if (string.IsNullOrEmpty(placement)) Exceptions.Throw(new ArgumentNullException(nameof(placement)));
        else QueueOf(placement)?.Advance();
    }

    protected static void LogCreation(string kind, AdData ad) =>
        Log.Info($"[CP] Created {kind} ad with content at index {ad.ContentIndex + 1} out of {ad.Contents.Count}.");

    /// <summary>The placement's queue, or else the default placement's.</summary>
    protected AdQueue? QueueOf(string? placement) =>
        queues.GetValueOrDefault(placement ?? "") ?? queues.GetValueOrDefault(DefaultPlacement ?? "");

    /// <summary>An ad that was asked for with no placement counts as one of the default placement.</summary>
    protected DisplayedAdInfo InfoOf(AdData ad, string? placement) =>
        DisplayedAdInfo.FromAdData(ad, string.IsNullOrEmpty(placement) ? DefaultPlacement : placement);
}

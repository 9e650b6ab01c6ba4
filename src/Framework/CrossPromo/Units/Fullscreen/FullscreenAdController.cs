/*
 * Runs the life of full-screen ads for one ad unit; subclasses supply the concrete ad through
 * Create and may refine NextReady. GetAdForPlacement registers the ad, FullscreenAd.Show opens its
 * page, and the page's events return through HandleAdEvent. OnAdExecuted settles whether the show
 * succeeded, and a hidden event ends the ad. An ad leaves activeAds when it fails or closes, after
 * which its events are only logged as late.
 */
namespace Tervani.CrossPromo;

/// <summary>Hands out full-screen pages, routes their events to them, and knows whether one is up.</summary>
abstract class FullscreenAdController(CrossPromoService service, AdUnit adUnit)
    : AdUnitControllerBase(service, adUnit), IFullscreenAdController
{
    readonly Dictionary<string, FullscreenAd> activeAds = [];
    /// <summary>
    /// Set when a page reports success, and cleared when that same ad fails or closes, or at
    /// Deinitialize.
    /// </summary>
    FullscreenAd? onScreen;
    bool isLive;

    public bool IsCurrentlyDisplayingFullscreenAd => onScreen is not null;

    /// <summary>What the log calls its ads.</summary>
    public string Kind => SupportedAdUnit.ToString().ToLowerInvariant();

    public override void Initialize() => isLive = true;

    /// <summary>
    /// Registered ads are kept, but their events are turned away until Initialize is called again.
    /// </summary>
    public override void Deinitialize() => (isLive, onScreen) = (false, null);

    public override IAd? GetAdForPlacement(string? placement)
    {
        if (NextReady(placement) is not { CurrentContent: { } content } next) return null;
        var ad = Create(content, InfoOf(next, placement));
        activeAds.Add(ad.Id, ad);
        LogCreation(Kind, next);
        return ad;
    }

    public void HandleAdEvent(string? adId, string? eventId, string? data)
    {
        if (!isLive)
        {
            Log.Error($"[CP] {SupportedAdUnit} event received, but the controller is not set!");
            return;
        }

        switch (eventId)
        {
            case "shown":
                if (Find(adId, "an 'executed'") is { } shown) OnAdExecuted(shown, WebView.IsTrue(data));
                break;
            case "click":
                if (Find(adId, "a 'clicked'") is { } clicked) OnAdClicked(clicked, data);
                break;
            case "impression":
                if (Find(adId, "a 'impress'") is { } seen) OnAdImpress(seen, data);
                break;
            case "hidden":
            // The guard belongs to this second name only: hidden is accepted for every ad unit,
            // OnAdHidden just for rewarded ads.
            case "OnAdHidden" when SupportedAdUnit == AdUnit.Rewarded:
                if (Find(adId, "a 'hidden'") is { } closed) OnAdHidden(closed, WebView.IsTrue(data));
                // Runs even if the ad was not found, so each queue gets its chance to download
                // after any close.
                foreach (var queue in queues.Values) queue.QueueNextAdForDownload();
                break;
            default:
                WebView.ReportUnknownEvent(Kind, adId, eventId, data);
                break;
        }
    }

    /// <summary>
    /// Reached from the shown event, and from the ad itself when opening throws, goes unanswered or
    /// is tried after its destruction.
    /// </summary>
    public void OnAdExecuted(FullscreenAd ad, bool success)
    {
        // Keeps the ad's own timeout from reporting a failure after this answer.
        ad.IsAnswered = true;
        if (success)
        {
            onScreen = ad;
            // Impress works once per ad and also advances the queue, so a successful show needs no
            // Advance here.
            ad.Impress();
            ad.RaiseShown();
            return;
        }

        // Its turn ends all the same, or one broken page would be the only ad for the rest of the run.
        if (Drop(ad)) QueueOf(ad.Info.PlacementIdentifier)?.Advance();
        // Raised last, so a listener that asks for another ad finds the queue already moved on.
        ad.RaiseShowFailed();
    }

    protected virtual AdData? NextReady(string? placement) =>
        QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: false);

    protected abstract FullscreenAd Create(Content content, DisplayedAdInfo info);

    void OnAdClicked(FullscreenAd ad, string? data)
    {
        // No data, or the bare word click, means the promoted app itself. Anything else is read as
        // an app with its own id and links.
        if (data is null or "" or "click") ad.Click();
        else if (WebView.Read<WebEventData>(data) is { } app) ad.Click(app.platformId, app.links);
        else Log.Warning($"[CP] Could not read the click on {Kind} with id {ad.Id}: {data}");
    }

    void OnAdImpress(FullscreenAd ad, string? data)
    {
        var apps = WebView.Read<WebAppImpressEvent>(data)?.data;
        if (apps is null) Log.Warning($"[CP] Could not read the impression of {Kind} with id {ad.Id}: {data}");
        // One event can cover several apps. Unreadable data and null items count as no app.
        foreach (var app in apps?.OfType<WebEventData>() ?? []) ad.Impress(app.platformId, app.links);
    }

    void OnAdHidden(FullscreenAd ad, bool grantReward)
    {
        ad.HideWithResult(grantReward);
        // Drops the ad at once, while HideWithResult waits a frame before raising Hidden. By then
        // the screen already counts as free.
        Drop(ad);
    }

    /// <summary>
    /// True only the first time for an ad, which keeps a repeated failure from advancing the queue
    /// twice.
    /// </summary>
    bool Drop(FullscreenAd ad)
    {
        if (onScreen == ad) onScreen = null;
        return activeAds.Remove(ad.Id);
    }

    FullscreenAd? Find(string? adId, string occasion)
    {
        if (activeAds.TryGetValue(adId ?? "", out var ad)) return ad;
        Log.Warning($"Received {occasion} event for {Kind} which is no longer available.");
        return null;
    }
}

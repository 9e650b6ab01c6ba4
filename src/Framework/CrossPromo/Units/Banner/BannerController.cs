/*
 * Creates banners from the placement's queue and passes the web view's events to the banner whose
 * id they carry. GetAdForPlacement registers each new banner under its id before it is returned,
 * so that its first event can find it. The native view is connected on the first read of View,
 * which happens when a banner calls it. HandleAdEvent then drives the banner, which counts its
 * impression and raises its own events. Events are only routed between Initialize and
 * Deinitialize.
 */
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Hands out banners, and routes the web view's events to them.</summary>
sealed class BannerController(CrossPromoService service) : AdUnitControllerBase(service, AdUnit.Banner)
{
    /// <summary>
    /// A banner stays here from its creation until the view reports it unloaded. Neither hiding nor
    /// an override removes it.
    /// </summary>
    readonly Dictionary<string, Banner> banners = [];
    bool isLive;

    /// <summary>The plug-in, which is started and given its one listener when it is first needed.</summary>
    public INativeObject View => field ??= Connect();

    public override void Initialize() => isLive = true;

    public override void Deinitialize() => isLive = false;

    /// <summary>A banner plays no video, so contents that are one are left out.</summary>
    public override void SetWaterfallsData(List<WaterfallEntry> entries) => base.SetWaterfallsData(
    [
        .. entries
            .Select(entry => entry with { Contents = entry.Contents?.FindAll(IsStill) })
            .Where(entry => entry.Contents is { } contents
                ? contents.Count > 0
                : !IsVideo(entry.ContentAssetsUrl?.GetValueOrDefault(Content.VideoAssetKey))),
    ]);

    /// <summary>
    /// Null if the placement has no queue, or no entry whose page and asset are both ready.
    /// </summary>
    public override IAd? GetAdForPlacement(string? placement)
    {
        if (QueueOf(placement)?.GetNextReadyQueueElement(requireHostContent: true, requireAssetContent: true)
            is not { CurrentContent: { } content } ad) return null;
        var banner = new Banner(this, content, InfoOf(ad, placement));
        banners.Add(banner.Id, banner);
        Log.Info($"[CP] Add banner id to banners. Id: {banner.Id}.");
        LogCreation("banner", ad);
        return banner;
    }

    static bool IsStill(Content content) => !IsVideo(content.VideoAsset?.RemoteUri);

    /// <summary>
    /// Compares the end of the address, case included: a/b.mp4 is a video, a/b.MP4 and a/b.mp4?v=1
    /// are not. Null counts as no video.
    /// </summary>
    static bool IsVideo(string? address) => address?.EndsWith(".mp4", StringComparison.Ordinal) == true;

    INativeObject Connect()
    {
        var view = WebView.Of(AdUnit.Banner);
        view.Call("Initialize");
        // One handler serves all banners, which is why every event has to name its ad.
        view.Call("SetAdEventListener", new AndroidCallbackHandler(HandleAdEvent));
        return view;
    }

    void HandleAdEvent(string? adId, string? eventId, string? data)
    {
        if (!isLive)
        {
            Log.Error("[CP] Banner event received, but the controller is not set!");
            return;
        }

        Log.Info($"[CP] Native callback from banner ad. adId: {adId}, eventId: {eventId}, data: {data}.");
        switch (eventId)
        {
            // The data say whether the page opened. On failure the banner destroys itself; on
            // success it impresses, unless it was hidden in the meantime.
            case "shown":
                Find(adId, "shown")?.OnBannerExecuted(WebView.IsTrue(data));
                break;
            case "click":
                Find(adId, "click")?.Click();
                break;
            // Only logged, since Banner.Hide has already raised Hidden.
            case "hidden":
                Log.Info($"[CP] Banner with id {adId} hidden.");
                break;
            case "override":
                Log.Warning("[CP] You've shown another banner w/o properly destroying previous banner.");
                // Sets the flag without calling Destroy, whose UnloadBanner names no id and would
                // go to the view that now holds the newer banner.
                Find(adId, "overriden", isHarmless: true)?.IsDestroyed = true;
                break;
            case "unloaded":
                Log.Info($"[CP] Remove banner from banners. Id: {adId}.");
                if (Find(adId, "unload", isHarmless: true) is { } gone) banners.Remove(gone.Id);
                break;
            default:
                WebView.ReportUnknownEvent("banner", adId, eventId, data);
                break;
        }
    }

    /// <summary>
    /// A null id is looked up as an empty string, because a dictionary does not accept a null key.
    /// A harmless miss is logged as a warning, any other as an error.
    /// </summary>
    Banner? Find(string? adId, string occasion, bool isHarmless = false)
    {
        if (banners.TryGetValue(adId ?? "", out var banner)) return banner;
        var complaint = $"[CP] Couldn't match banner on {occasion} event! Id: {adId}.";
        if (isHarmless) Log.Warning(complaint);
        else Log.Error(complaint);
        return null;
    }
}

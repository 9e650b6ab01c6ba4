/*
 * Announces a click, calls its tracking addresses and then opens the first link that is accepted.
 * Both ExecuteClick overloads go through Execute and differ in the addresses they track and the
 * links they try. Any exception except a cancellation is logged and becomes false, including the
 * one for a store without links.
 */
namespace Tervani.CrossPromo;

/// <summary>Leads to the promoted app by the best link that the ad has and that may be opened.</summary>
public sealed class ClickTargetAndroid : ClickTarget
{
    public override int Priority => 100;

    /// <summary>
    /// A repeated click passes null, so nothing is tracked and no tracked link exists, but the ad
    /// still opens.
    /// </summary>
    public override Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo) =>
        Execute(adInfo, adInfo.AlreadyClicked ? null : adInfo.Clicks, trackedLink => Open(adInfo, trackedLink));

    /// <summary>
    /// The ad's own deeplink and store page are left out here, because the click belongs to the app
    /// named by appId.
    /// </summary>
    public override Task<bool> ExecuteClick(
        AdUnit adUnit, IAdInfo adInfo, string? appId, List<string?>? trackingEndpoints) =>
        Execute(adInfo, trackingEndpoints, trackedLink => OpenTracked(adInfo, trackedLink)
            || AndroidStore.OpenStore(appId, adInfo.VendorBundleId, adInfo.UtmSource));

    protected override bool MatchStoreUrl(string url) => url.Contains($"{AndroidStore.GooglePlayHost}/store");

    /// <summary>
    /// Order is priority: an empty or refused link gives false and lets the next one try, down to
    /// the installed app or its store page.
    /// </summary>
    static bool Open(IAdInfo ad, string? trackedLink) =>
        Links.Open(ad.Deeplink) || Links.Open(ad.DirectClickLink) || OpenTracked(ad, trackedLink)
        || Links.Open(ad.StoreUrl)
        || (ad.IsInstalled ? AndroidStore.OpenAppDirectly(ad.BundleId) : AndroidStore.OpenStore(ad));

    static bool OpenTracked(IAdInfo ad, string? link) =>
        link is not null && AndroidStore.OpenStore(ad.VendorBundleId, link, overlayMode: false);

    async Task<bool> Execute(IAdInfo adInfo, List<string?>? trackingUrls, Func<string?, bool> open)
    {
        try
        {
            await Announce(adInfo);
            return open(await Track(trackingUrls));
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[CP] Could not execute target on Android due to exception: {failure}");
            return false;
        }
    }
}

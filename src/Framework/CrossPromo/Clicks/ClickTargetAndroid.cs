namespace Tervani.CrossPromo;

/// <summary>Leads to the promoted app by the best link that the ad has.</summary>
public sealed class ClickTargetAndroid : ClickTarget
{
    public override int Priority => 100;

    public override Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo) =>
        Execute(adInfo, adInfo.AlreadyClicked ? null : adInfo.Clicks, trackedLink => Open(adInfo, trackedLink));

    public override Task<bool> ExecuteClick(
        AdUnit adUnit, IAdInfo adInfo, string? appId, List<string?>? trackingEndpoints) =>
        Execute(adInfo, trackingEndpoints, trackedLink => trackedLink is null
            ? AndroidStore.OpenStore(appId, adInfo.VendorBundleId, adInfo.UtmSource)
            : AndroidStore.OpenStore(adInfo.VendorBundleId, trackedLink, overlayMode: false));

    protected override bool MatchStoreUrl(string url) => url.Contains($"{AndroidStore.GooglePlayHost}/store");

    static bool Open(IAdInfo ad, string? trackedLink)
    {
        if (!string.IsNullOrEmpty(ad.Deeplink)) return Links.Open(ad.Deeplink);
        if (!string.IsNullOrEmpty(ad.DirectClickLink)) return Links.Open(ad.DirectClickLink);
        if (trackedLink is not null) return AndroidStore.OpenStore(ad.VendorBundleId, trackedLink, overlayMode: false);
        if (!string.IsNullOrEmpty(ad.StoreUrl)) return Links.Open(ad.StoreUrl);
        return ad.IsInstalled ? AndroidStore.OpenAppDirectly(ad.BundleId) : AndroidStore.OpenStore(ad);
    }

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

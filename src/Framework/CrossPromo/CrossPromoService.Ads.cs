namespace Tervani.CrossPromo;

// This half hands out ads, and passes their clicks and impressions on to the targets.
public sealed partial class CrossPromoService
{
    static readonly IReadOnlyList<Type> AdClasses =
    [
        typeof(EmbeddedSquare), typeof(Banner), typeof(Interstitial), typeof(Rewarded), typeof(MoreGames),
        typeof(InteractiveIcon),
    ];

    /// <summary>Whether the last request found no connection.</summary>
    public bool IsAppOffline => NetworkHandler.Offline;

    public bool IsFullscreenAdCurrentlyDisplayed => Array.Exists(
        controllers, controller => controller is IFullscreenAdController { IsCurrentlyDisplayingFullscreenAd: true });

    /// <exception cref="ArgumentException">It is none of the six classes of ads.</exception>
    public static AdUnit ConvertTypeToAdUnit(Type type) =>
        AdClasses.Index().FirstOrDefault(known => known.Item == type) is (var number, not null)
            ? (AdUnit)number
            : throw new ArgumentException($"Unsupported ad type: {type.Name}");

    public IAd? GetAd(AdUnit adUnit) => GetAd(adUnit, DefaultPlacementOf(adUnit));

    /// <summary>A new object for the ad whose turn it is, if one is ready. Its impression ends the turn.</summary>
    public IAd? GetAd(AdUnit adUnit, string? placement)
    {
        var controller = GetAdUnitController(adUnit);
        if (NetworkHandler.IsNetworkNotReachable) return controller.GetAdForPlacement(Offline);

        // The phone may have a network and still not reach the server. An ad that was promised must come then too.
        return controller.GetAdForPlacement(placement) ?? (IsAppOffline ? controller.GetAdForPlacement(Offline) : null);
    }

    public T? GetAd<T>() where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T))) as T;

    public T? GetAd<T>(string? placement) where T : class, IAd => GetAd(ConvertTypeToAdUnit(typeof(T)), placement) as T;

    /// <summary>Asks so many times; a place stays empty where there was no ad.</summary>
    public T?[] GetAdsInBulk<T>(int count) where T : class, IAd =>
        [.. Enumerable.Range(0, count).Select(_ => GetAd<T>())];

    public bool IsAdAvailable(AdUnit adUnit) => IsAdAvailable(adUnit, DefaultPlacementOf(adUnit));

    public bool IsAdAvailable(AdUnit adUnit, string? placement) => !string.IsNullOrEmpty(placement)
        && GetAdUnitController(adUnit).IsAdAvailableForPlacement(IsAppOffline ? Offline : placement);

    public bool IsAdAvailable<T>() where T : IAd => IsAdAvailable(ConvertTypeToAdUnit(typeof(T)));

    public bool IsAdAvailable<T>(string? placement) where T : IAd =>
        IsAdAvailable(ConvertTypeToAdUnit(typeof(T)), placement);

    /// <summary>Whether the player does not have the app yet.</summary>
    public bool CanShowAd(AdFilterArgs args) => AdFilter?.IsTargetAppNotInstalled(args) != false;

    public bool CanShowAd(AdData ad) =>
        ad.Entry.IgnoreWhitelist || CanShowAd(AdFilterArgs.Of(ad.InternalIdentifier, ad.Name));

    /// <summary>Reports a click and opens the promoted app; false if no target could.</summary>
    public Task<bool> ExecuteClickAsync(AdUnit adUnit, IAdInfo info) =>
        Click(target => target.ExecuteClick(adUnit, info));

    /// <summary>The same for one app of a split page.</summary>
    public Task<bool> ExecuteClickAsync(
        AdUnit adUnit, DisplayedAdInfo info, string? appId, List<string?>? eventEndpoints) =>
        Click(target => target.ExecuteClick(adUnit, info, appId, info.TrackingEvents?.ProcessUrls(eventEndpoints)));

    /// <summary>Reports an impression in the background. The queue moves at once, whatever comes of that.</summary>
    public void ExecuteImpression(AdUnit adUnit, IAdInfo info, bool doAdvanceQueue)
    {
        Report().Forget();

        async Task Report()
        {
            try
            {
                if (doAdvanceQueue) GetAdUnitController(adUnit).AdvanceQueue(info.PlacementIdentifier);
                foreach (var target in impressionTargets)
                    if (await target.ExecuteImpression(adUnit, info)) return;
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                Log.Warning($"[cp] Error when processing impression: {failure}.");
            }
        }
    }

    /// <summary>Reports an impression to addresses that a page has named.</summary>
    public void ExecuteImpression(IAdInfo adInfo, List<string?>? impressionEndpoints, bool processUrls = true) =>
        TryInTurn(impressionTargets, target => target.ExecuteImpression(adInfo, impressionEndpoints, processUrls),
            "[CP] Error when processing impression: {0}.").Forget();

    static async Task<bool> TryInTurn<T>(List<T> targets, Func<T, Task<bool>> attempt, string warning)
    {
        foreach (var target in targets)
        {
            try
            {
                if (await attempt(target)) return true;
            }
            catch (Exception failure) when (failure is not OperationCanceledException)
            {
                Log.WarningFormat(warning, failure);
            }
        }
        return false;
    }

    Task<bool> Click(Func<IClickTarget, Task<bool>> attempt) =>
        TryInTurn(clickTargets, attempt, "[CP] Click aborted with error: {0}");
}

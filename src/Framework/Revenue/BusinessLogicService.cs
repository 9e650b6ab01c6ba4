/*
 * Creates three revenue trackers from one config node and feeds them the events of the purchase,
 * attribution, ad and remote-value services. Initialize builds the trackers first, because the
 * Bind methods and SetConfiguration hand work to them, then applies settings and subscribes. A
 * service that Core does not return simply leaves its binding out. Each subscription made here
 * puts its undoing into the shared bindings scope, which Deinitialize disposes.
 */
using Tervani.Ads;
using Tervani.Attribution;
using Tervani.Remote;

namespace Tervani.Revenue;

/// <summary>Binds the signals of ads, attribution, remote values and purchases to three trackers.</summary>
[RequiredServices]
[InitializeAfterServices(typeof(IAttributionService), typeof(IFacebookService), typeof(IFirebaseRemoteConfigService),
    typeof(IAdvertisementsService), typeof(ITikTokAppEventsService), typeof(IPurchaseNotificationSource))]
public sealed class BusinessLogicService : CoreService, IBusinessLogicService
{
    /// <summary>
    /// Sent as the ad_type value of events. BasicAnalyticsTracking also compares against the
    /// rewarded one to decide on an extra event, so callers must pass these constants and not their
    /// own spelling.
    /// </summary>
    public const string RewardedAdType = "rewarded", InterstitialAdType = "interstitial";

    readonly Scope bindings = new();

    /// <summary>Null until the service has started, like the other two.</summary>
    public IapRevenueTracking? IapRevenueTracking { get; private set; }

    public AdImpressionTracking? AdImpressionTracking { get; private set; }
    public BasicAnalyticsTracking? AnalyticsTracking { get; private set; }

    public IPurchaseDataSource? PurchaseStatus => IapRevenueTracking;

    /// <summary>
    /// Also the handler of the ad service's AdImpression event, so custom and mediated impressions
    /// take the same path. Before Initialize the tracker is null and the impression is dropped
    /// without a word.
    /// </summary>
    public void TrackCustomAdImpression(IAdImpressionInfo impression) =>
        AdImpressionTracking?.TrackAdImpression(impression);

    public void TrackCustomPurchase(double revenue, string currency, string contentId) =>
        IapRevenueTracking?.TrackCustomPurchase(revenue, currency, contentId);

    protected override void Initialize()
    {
        var config = Core.Config.GetConfigNode<BusinessLogicConfigNode>(BusinessLogicConfigNode.ConfigKey);
        IapRevenueTracking = new IapRevenueTracking(config);
        AdImpressionTracking = new AdImpressionTracking(config);
        AnalyticsTracking = new BasicAnalyticsTracking(config);

        // Local settings apply at once. With importFirebaseConfig on, nothing is applied here
        // until the fetch or an update answers; meanwhile the trackers run on what their
        // constructors set.
        if (!config.importFirebaseConfig) SetConfiguration(config, null);
        else if (Core.GetService<IFirebaseRemoteConfigService>() is { } remote) BindRemoteValues(remote, config);
        if (Core.GetService<IPurchaseNotificationSource>() is { } shop) BindPurchases(shop, IapRevenueTracking);
        if (Core.GetService<IAttributionService>() is { } attribution) BindAttribution(attribution, AnalyticsTracking);
        if (Core.GetService<IAdvertisementsService>() is { } ads) BindAds(ads, AnalyticsTracking);
    }

    protected override void Deinitialize() => bindings.Dispose();

    void SetConfiguration(BusinessLogicConfigNode config, IReadOnlyDictionary<string, string>? remoteConfig)
    {
        IapRevenueTracking?.SetConfiguration(config, remoteConfig);
        AdImpressionTracking?.SetConfiguration(config, remoteConfig);
        AnalyticsTracking?.SetConfiguration(config, remoteConfig);
    }

    void BindRemoteValues(IFirebaseRemoteConfigService remote, BusinessLogicConfigNode config)
    {
        // Guards against a fetch that answers after Deinitialize: its callbacks can't be
        // unsubscribed like an event, so Apply checks this flag instead.
        var isBound = true;
        remote.RemoteConfigUpdated += Updated;
        bindings.Add(() => remote.RemoteConfigUpdated -= Updated).Add(() => isBound = false);
        // A failed fetch still configures the trackers, with null for the remote values, so each
        // of them falls back on its own defaults or on the config node.
        remote.FetchRemoteConfig(Apply, () => Apply(null));

        void Updated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> changedKeys) => Apply(values);

        void Apply(IReadOnlyDictionary<string, string>? values)
        {
            if (isBound) SetConfiguration(config, values);
        }
    }

    void BindPurchases(IPurchaseNotificationSource shop, IapRevenueTracking tracking)
    {
        shop.PurchaseUpdated += PurchaseUpdated;
        shop.SubscriptionUpdated += SubscriptionUpdated;
        bindings.Add(() => shop.PurchaseUpdated -= PurchaseUpdated)
            .Add(() => shop.SubscriptionUpdated -= SubscriptionUpdated);

        void PurchaseUpdated(PurchaseNotification purchase) =>
            TrackIf(PurchaseKind.NewItem, purchase, nameof(PurchaseUpdated));

        void SubscriptionUpdated(PurchaseNotification purchase) =>
            TrackIf(PurchaseKind.Renewal, purchase, nameof(SubscriptionUpdated));

        // Each signal lets through one kind only: a Renewal that arrives through PurchaseUpdated
        // is ignored there, and Other is tracked by neither. Failed purchases are dropped before
        // they reach the log or the tracker.
        void TrackIf(PurchaseKind wanted, PurchaseNotification purchase, string signal)
        {
            if (purchase.Kind != wanted || !purchase.HasSucceeded) return;
            this.Note($"{signal} {purchase.ItemId}, BaseCost => {purchase.Revenue}", signal);
            tracking.TrackPurchase(purchase);
        }
    }

    void BindAttribution(IAttributionService attribution, BasicAnalyticsTracking tracking)
    {
        // The attribution service starts earlier and may have its answer already, in which case
        // the events below would not tell of it. The present status is therefore replayed once
        // before subscribing; a status that is neither received nor failed marks the source as
        // unknown.
        if (attribution.ConversionDataStatus == ConversionStatus.Received)
            tracking.ConversionDataReceived(attribution.ConversionData);
        else if (attribution.ConversionDataStatus == ConversionStatus.Failed)
            tracking.ConversionDataFail("Error conversion status have status failed.");
        else
            tracking.ConversionDataPending();

        attribution.ConversionDataReceived += tracking.ConversionDataReceived;
        attribution.ConversionDataFailed += tracking.ConversionDataFail;
        // Removing works although these are new delegates, since delegates with the same target
        // and method count as equal. The tracker must therefore be the same instance as at
        // subscription.
        bindings.Add(() => attribution.ConversionDataReceived -= tracking.ConversionDataReceived)
            .Add(() => attribution.ConversionDataFailed -= tracking.ConversionDataFail);
    }

    void BindAds(IAdvertisementsService ads, BasicAnalyticsTracking tracking)
    {
        ads.AdImpression += TrackCustomAdImpression;
        bindings.Add(() => ads.AdImpression -= TrackCustomAdImpression);

        // The formats are followed differently: interstitials by their shows, rewarded ads by
        // shows and fills, banners by clicks. A null controller means that the format is skipped.
        if (ads.GetInterstitialController() is { } interstitials)
            new AdSignals<IInterstitialAdResult>(interstitials, tracking, bindings).FollowShows(InterstitialAdType);
        if (ads.GetRewardedController() is { } rewarded)
            new AdSignals<IRewardedAdResult>(rewarded, tracking, bindings).FollowShows(RewardedAdType)
                .FollowFills(RewardedAdType);
        if (ads.GetBannerController() is { } banners)
            new AdSignals<IBannerAdResult>(banners, tracking, bindings).FollowEveryClick();
    }
}

/*
 * Offers the attribution interface to the app and wires three controllers together. On Initialize
 * the id controller looks for the player's id; its callback initializes the kit through the
 * lifecycle controller and then asks for the start, which reports back through BeforeStart and
 * OnAttributionProviderStarted. Conversion and deep link events are forwarded to the data
 * controller, while the matching properties read AttributionState, so they keep their values over
 * a restart of the service. Events, purchases and ad revenue go directly to the kit.
 */
using Tervani.Analytics;
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.Attribution;

/// <summary>The attribution service: joins the controllers of its start and passes events to the vendor.</summary>
[RequiredServices(
    typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService),
    typeof(IFrameHostService))]
[InitializeAfterServices(typeof(IFirebaseService), typeof(IFirebaseMessagingService), typeof(IGameServicesService))]
public sealed class AppsFlyerService : CoreService, IAttributionService
{
    readonly AppsFlyerAttributionDataController data = new();
    readonly AppsFlyerCustomerUserIdController customerUserId = new();
    readonly AppsFlyerSdkLifecycleController lifecycle = new();

    public event Action<Dictionary<string, object?>>? ConversionDataReceived
    {
        add => data.ConversionDataReceived += value;
        remove => data.ConversionDataReceived -= value;
    }

    public event Action<string>? ConversionDataFailed
    {
        add => data.ConversionDataFailed += value;
        remove => data.ConversionDataFailed -= value;
    }

    public event Action<Dictionary<string, object?>?>? DeepLinkDataReceived
    {
        add => data.DeepLinkDataReceived += value;
        remove => data.DeepLinkDataReceived -= value;
    }

    public event Action<string>? DeepLinkDataFailed
    {
        add => data.DeepLinkDataFailed += value;
        remove => data.DeepLinkDataFailed -= value;
    }

    public event Action? AttributionProviderStarted;

    public ConversionStatus ConversionDataStatus => AttributionState.Current.ConversionDataStatus;

    public Dictionary<string, object?>? ConversionData => AttributionState.Current.ConversionData;

    public DeepLinkStatus DeepLinkDataStatus => AttributionState.Current.DeepLinkDataStatus;

    public Dictionary<string, object?>? DeepLinkData => AttributionState.Current.DeepLinkData;

    public bool IsAttributionProviderStarted => AttributionState.Current.IsStarted;

    public string UniqueDeviceId => Sdk.GetAppsFlyerId();

    static IAppsFlyerSdk Sdk => Phone.Sdk<IAppsFlyerSdk>();

    /// <summary>
    /// Looked up in the configuration at each use, not kept in a field.
    /// </summary>
    static AppsFlyerConfigNode Node => Core.Config.GetConfigNode<AppsFlyerConfigNode>(AppsFlyerConfigNode.ConfigKey);

    public void StartAttributionProvider() => lifecycle.StartAttributionProvider();

    /// <summary>
    /// The id is refused as soon as gathering for the start has begun, not only once the kit runs.
    /// </summary>
    public void SetCustomUserId(string? customUserId) =>
        customerUserId.SetCustomUserId(customUserId, IsAttributionProviderStarted || lifecycle.IsStartInProgress);

    public void SendEvent(string eventName, Dictionary<string, string>? parameters = null) =>
        Sdk.SendEvent(eventName, parameters);

    public void TrackPurchase(double revenue, string currency, string contentId)
    {
        if (!Node.ReportsPurchasesItself) SendEvent("af_purchase", Purchase(revenue, currency, contentId));
    }

    /// <summary>
    /// Sent whatever ReportsPurchasesItself says, unlike TrackPurchase. The source is added to a
    /// copy of the common purchase parameters.
    /// </summary>
    public void TrackCustomPurchase(double revenue, string currency, string contentId, string purchaseSource) =>
        SendEvent("af_custom_purchase",
            new(Purchase(revenue, currency, contentId)) { ["purchase_source"] = purchaseSource });

    public void LogAdRevenue(string monetizationNetwork, AdRevenueMediation mediation, double revenue,
        string revenueCurrency, Dictionary<string, string>? revenueParameters)
    {
        // A mediation without a counterpart in the kit gives null, and the revenue is then not
        // logged, only warned about.
        if (NetworkOf(mediation) is { } network)
            Sdk.LogAdRevenue(new(monetizationNetwork, network, revenueCurrency, revenue), revenueParameters);
        else
            this.Warn("AppsFlyer will not log ad revenue for mediation type other.");
    }

    public void SetAdditionalData(Dictionary<string, string>? additionalData)
    {
        // Null and an empty dictionary are treated alike: a warning, and no call to the kit. A
        // start for which no source gave a pair therefore goes on, with that warning in the log.
        if (additionalData is not { Count: > 0 })
        {
            this.Warn("Additional data is empty.");
            return;
        }
        this.Note($"Setting  '{additionalData.Count}' additional data parameters.");
        Sdk.SetAdditionalData(additionalData);
    }

    protected override void Initialize()
    {
        // The lifecycle controller has to be ready first, because the id callback can run inside
        // the next call, for instance when the player is already logged in or there is no game
        // service.
        lifecycle.Initialize(Node, data, BeforeStart, OnAttributionProviderStarted);
        customerUserId.Initialize(Node, id =>
        {
            // Only the call that really initializes the kit asks for the start. A null id counts
            // as an answer too, and the kit then starts without one.
            if (lifecycle.InitializeSdk(id)) StartAttributionProvider();
        });
    }

    protected override void Deinitialize()
    {
        // The id callback is dropped first, so that no id reaches the lifecycle controller once it
        // has been taken down.
        customerUserId.Deinitialize();
        lifecycle.Deinitialize();
    }

    /// <summary>
    /// The quantity is fixed at 1, so revenue stands for the whole purchase: 100 in USD becomes
    /// af_revenue 100, af_currency USD and af_quantity 1.
    /// </summary>
    static Dictionary<string, string> Purchase(double revenue, string currency, string contentId) => new()
    {
        ["af_currency"] = currency, ["af_revenue"] = $"{revenue}", ["af_quantity"] = "1", ["af_content_id"] = contentId,
    };

    /// <summary>
    /// Other, and any value without a line of its own, falls through to null, which LogAdRevenue
    /// takes as the sign not to log.
    /// </summary>
    static MediationNetwork? NetworkOf(AdRevenueMediation mediation) => mediation switch
    {
        AdRevenueMediation.OrinLevelPlay => MediationNetwork.IronSource,
        AdRevenueMediation.AppLovinMax => MediationNetwork.ApplovinMax,
        AdRevenueMediation.Custom => MediationNetwork.Custom,
        AdRevenueMediation.Direct => MediationNetwork.DirectMonetization,
        AdRevenueMediation.AdMob => MediationNetwork.GoogleAdMob,
        AdRevenueMediation.CloudX => MediationNetwork.CloudX,
        _ => null,
    };

    void BeforeStart(Dictionary<string, string> additionalData)
    {
        SetAdditionalData(additionalData);
        // The list pattern needs at least one character, so a null or empty link id leaves
        // invitations unattributed, as does the switch being off.
        if (Node is not { userInviteAttribution: true, oneLinkId: [_, ..] link }) return;
        this.Note(link, "SetUserInviteAttribution");
        Sdk.SetAppInviteOneLinkId(link);
    }

    void OnAttributionProviderStarted()
    {
        this.Note(operation: nameof(AttributionProviderStarted));
        AttributionProviderStarted?.Invoke();
    }
}

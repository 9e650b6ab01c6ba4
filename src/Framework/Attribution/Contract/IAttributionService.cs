namespace Tervani.Attribution;

public enum AdRevenueMediation { OrinLevelPlay, AppLovinMax, Custom, Direct, Other, AdMob, CloudX }

public enum ConversionStatus { Unspecified, Received, Failed }

public enum DeepLinkStatus { Unspecified, Found, NotFound, Error }

/// <summary>
/// Tells where an installation came from, and takes the events by which campaigns are judged. It starts when the
/// consents have been decided, whichever way; the ads wait for that.
/// </summary>
[ServiceIdentifyingType]
[ServiceInitializationConfiguration(FailCoreInitializationOnServiceInitializationFail = true)]
public interface IAttributionService : ICoreService
{
    event Action<Dictionary<string, object?>>? ConversionDataReceived;

    event Action<string>? ConversionDataFailed;

    event Action<Dictionary<string, object?>?>? DeepLinkDataReceived;

    event Action<string>? DeepLinkDataFailed;

    event Action? AttributionProviderStarted;

    ConversionStatus ConversionDataStatus { get; }

    bool IsAttributionProviderStarted { get; }

    /// <summary>The vendor's id of this installation.</summary>
    string UniqueDeviceId { get; }

    /// <summary>Whether the installation was organic, and if not, its source and campaign.</summary>
    Dictionary<string, object?>? ConversionData { get; }

    DeepLinkStatus DeepLinkDataStatus { get; }

    Dictionary<string, object?>? DeepLinkData { get; }

    /// <summary>Starts now, or as soon as it may. The service asks for this by itself.</summary>
    void StartAttributionProvider();

    /// <summary>Only where the configuration says that the app provides the player's id.</summary>
    void SetCustomUserId(string? customUserId);

    void SendEvent(string eventName, Dictionary<string, string>? parameters = null);

    /// <summary>Reports a purchase, unless the vendor's kit sees purchases by itself.</summary>
    void TrackPurchase(double revenue, string currency, string contentId);

    void TrackCustomPurchase(double revenue, string currency, string contentId, string purchaseSource);

    void LogAdRevenue(string monetizationNetwork, AdRevenueMediation mediation, double revenue, string revenueCurrency,
        Dictionary<string, string>? revenueParameters);

    void SetAdditionalData(Dictionary<string, string>? additionalData);
}

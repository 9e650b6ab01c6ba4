using System.Reflection;

namespace Tervani;

/// <summary>
/// The order in which types are found; a compiler promises none. It settles the start order of services wherever
/// their declarations leave a choice.
/// </summary>
static class DiscoveryOrder
{
    static readonly string[] Services =
    [
        "CrossPromoService", "TesterGUIService", "FpsCounterService", "TesterGUILauncherService",
        "AdvertisementsService", "WebConfiguratorService", "UploadConfigDiffService", "AppsFlyerService",
        "ConsentService", "BusinessLogicService", "FacebookService", "FirebaseRemoteConfigService",
        "ApplicationMetadataService", "GoogleMobileAdsService", "FirebaseService", "AndroidNativePermissionsService",
        "AndroidFirebaseCrashlyticsService", "AndroidAdvertisingIdService", "AndroidLevelPlayUserJourneyService",
        "IActivityService", "IFrameHostService", "ILoggerConfiguratorService", "IInputService", "IAssetsService",
    ];

    /// <summary>The services above come first; all else by its <see cref="OrderAttribute"/>, then as given.</summary>
    public static IEnumerable<Type> Sort(IEnumerable<Type> types) => types
        .OrderBy(type => Array.IndexOf(Services, type.Name) is >= 0 and var rank ? rank : Services.Length)
        .ThenBy(type => type.GetCustomAttribute<OrderAttribute>(inherit: false)?.Number ?? 0);
}

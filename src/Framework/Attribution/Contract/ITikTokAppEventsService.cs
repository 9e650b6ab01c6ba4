namespace Tervani.Attribution;

public enum TikTokStandardEventName
{
    ACHIEVE_LEVEL, ADD_PAYMENT_INFO, COMPLETE_TUTORIAL, CREATE_GROUP, CREATE_ROLE, GENERATE_LEAD, IN_APP_AD_CLICK,
    IN_APP_AD_IMPR, INSTALL_APP, JOIN_GROUP, LAUNCH_APP, LOGIN, RATE, REGISTRATION, SEARCH, SPEND_CREDITS, START_TRIAL,
    SUBSCRIBE, IMPRESSION_LEVEL_AD_REVENUE, UNLOCK_ACHIEVEMENT,
}

/// <summary>The settings of an <see cref="ITikTokAppEventsService"/>.</summary>
public readonly record struct TikTokConfigData(
    string AndroidAppId, string AndroidAccessToken, string AndroidTiktokAppId,
    string IosAppId, string IosAccessToken, string IosTiktokAppId, bool EnableDebugMode);

/// <summary>One more channel for revenue events. This game has none, so whatever is meant for it is skipped.</summary>
[ServiceIdentifyingType]
public interface ITikTokAppEventsService : ICoreService
{
    bool SdkInitialized { get; }

    void TrackCustomEvent(string eventName, string? eventId = null, Dictionary<string, string>? parameters = null);

    void TrackStandardEvent(TikTokStandardEventName eventName, string? eventId = null);
}

/*
 * Sends the everyday ad events, the player's origin and device traits to analytics, and clicks to
 * the channels switched on for them. The constructor reports a non-tablet and sets the click
 * channels from the config node, so clicks can be tracked before remote values arrive.
 * SetConfiguration replaces those channel lists and, given remote values, checks for a
 * high-performance device. The ConversionData methods turn the attribution answer into user
 * properties. History records events for the tester.
 */
using Tervani.Attribution;
using Tervani.Native;
using Tervani.Tester;

namespace Tervani.Revenue;

/// <summary>
/// Reports fills, displays, failures and clicks, where the player came from, and what device this is.
/// </summary>
public sealed class BasicAnalyticsTracking
{
    /// <summary>The stored name of the source that brought the player.</summary>
    public const string AdSourceKey = "TRV_ad_source";

    const string HighPerformanceDeviceEventName = "high_performance_device";
    const string AdNetworkProperty = "ad_network";
    const float TabletInches = 7;

    readonly RevenueChannels channels = new();
    List<Channel> mediationClickChannels = [], crossPromotionClickChannels = [];
    /// <summary>
    /// Kept between calls: remote values that lack the model list leave the earlier finding in
    /// force.
    /// </summary>
    bool isHighPerformanceDevice;

    public BasicAnalyticsTracking(BusinessLogicConfigNode config)
    {
        if (channels.Analytics is { } analytics && !IsTablet)
        {
            analytics.LogEventOnce("no_tablet");
            History.AddToHistory("firebase: no_tablet");
        }

        SetConfiguration(config, null);
    }

    public EventHistory History { get; } = new(nameof(BasicAnalyticsTracking));

    /// <summary>
    /// The screen's diagonal in inches, from its size in pixels: 2048 by 1536 has a diagonal of
    /// 2560, which at 320 dpi is 8 inches and so a tablet. If the density is unknown (zero or
    /// less), the device counts as no tablet, which also avoids a division by zero.
    /// </summary>
    static bool IsTablet =>
        Phone.Facts.Dpi is > 0 and var dpi && Phone.Facts.ScreenSize.Length() / dpi >= TabletInches;

    public void TrackAdFill(string adType)
    {
        channels.Analytics?.LogEvent("ad_fill", new() { ["ad_type"] = adType });
        History.AddToHistory(channels.Analytics is null ? "No firebase service." : $"ad_fill: {adType}");
    }

    /// <summary>
    /// A rewarded ad sends two events, the common "ad" and then "ad_video", which carries only the
    /// placement.
    /// </summary>
    public void TrackAdDisplay(string adType, string? placement)
    {
        TrackShow("ad", adType, placement);
        if (adType == BusinessLogicService.RewardedAdType)
            channels.Analytics?.LogEvent("ad_video", new() { ["ad_location"] = placement });
    }

    public void TrackAdFail(string adType, string? placement) => TrackShow("ad_fail", adType, placement);

    public void TrackAdClick(bool isCrossPromotion)
    {
        var eventName = isCrossPromotion ? "cp_click" : "mediation_click";
        // The two kinds of click have separate channel lists, and a channel gets a history entry
        // only if it took the event.
        foreach (var channel in isCrossPromotion ? crossPromotionClickChannels : mediationClickChannels)
            if (channels.Send(channel, eventName))
                History.AddToHistory($"{channel.ToString().ToLowerInvariant()}: {eventName}");
    }

    public void ConversionDataReceived(Dictionary<string, object?>? data)
    {
        if (data?.GetValueOrDefault("af_status") is { } status)
        {
            // A status of another type ends the whole method, so campaign and creative are not set
            // either. An absent status skips only the source.
            if (status is not string)
            {
                Log.Warning($"AppsFlyerProvider :: onConversionDataSuccess :: The status '{status}' is no text.");
                return;
            }

            // Only the exact text "Non-organic" looks at media_source. With media_source "X" the
            // source is "X"; without one, or with any other status, it is "organic".
            var paid = status is "Non-organic" ? data.GetValueOrDefault("media_source") : null;
            var source = paid?.ToString() ?? "organic";
            SetUserProperty(AdNetworkProperty, source);
            Preferences.SetString(AdSourceKey, source);
        }

        if (data?.GetValueOrDefault("campaign") is { } campaign) SetUserProperty("campaign", campaign);
        if (data?.GetValueOrDefault("af_ad") is { } creative) SetUserProperty("creative", creative);
    }

    /// <summary>
    /// Sets the user property to "unknown" but leaves the source stored under AdSourceKey, so an
    /// earlier answer survives a failed one.
    /// </summary>
    public void ConversionDataFail(string error)
    {
        this.Warn($"Fail to received conversion data with error => {error}");
        ConversionDataPending();
    }

    /// <summary>The source is not known yet, as at every start before the consents are.</summary>
    public void ConversionDataPending() => SetUserProperty(AdNetworkProperty, "unknown");

    public void SetConfiguration(BusinessLogicConfigNode config, IReadOnlyDictionary<string, string>? remote)
    {
        // With the import off, remote values are ignored even if given, which also skips the
        // device check below.
        if (!config.importFirebaseConfig) remote = null;
        mediationClickChannels = Switched("MEDIATION_CLICK_", remote, config.facebookMediationClickedEvents,
            config.mmpMediationClickedEvents, config.tiktokMediationClickedEvents);
        crossPromotionClickChannels = Switched("CP_CLICK_", remote, config.facebookCrossPromotionClickedEvents,
            config.mmpCrossPromotionClickedEvents, config.tikTokCrossPromotionClickedEvents);
        if (remote is not null) CheckHighPerformance(remote);
    }

    /// <summary>
    /// The channels that are on: as a remote value says, else as configured, in the order of the enum.
    /// </summary>
    static List<Channel> Switched(string prefix, IReadOnlyDictionary<string, string>? remote, params bool[] configured)
    {
        return [.. Enum.GetValues<Channel>().Where(IsOn)];

        bool IsOn(Channel channel)
        {
            var key = prefix + RevenueChannels.CodeOf(channel);
            // A remote key, once present, outranks the config: any value that does not say TRUE
            // turns the channel off even if it is configured on. The flags are indexed by the
            // enum's number, so callers must pass them in that order, and a new Channel member
            // needs a flag in both calls.
            return remote.Has(key) ? remote.Says(key, "TRUE") : configured[(int)channel];
        }
    }

    void CheckHighPerformance(IReadOnlyDictionary<string, string> remote)
    {
        // A case-sensitive search for the model's name anywhere in the text, so the list needs no
        // particular separator.
        if (remote.TryGetValue("HIGH_PERFORMANCE_DEVICES", out var models))
            isHighPerformanceDevice = models.Contains(Phone.Facts.Model);
        if (!isHighPerformanceDevice) return;

        channels.Analytics?.LogEventOnce(HighPerformanceDeviceEventName);
        // The defaults differ: Facebook and TikTok get the event unless the remote value says
        // FALSE, the attribution channel only if it says TRUE.
        if (!remote.Says("HIGH_PERFORMANCE_FACEBOOK_TRACKING", "FALSE"))
            channels.Send(Channel.Facebook, HighPerformanceDeviceEventName);
        if (!remote.Says("HIGH_PERFORMANCE_TIKTOK_TRACKING", "FALSE"))
            channels.Send(Channel.TikTok, HighPerformanceDeviceEventName);
        if (remote.Says("HIGH_PERFORMANCE_APPSFLYER_TRACKING", "TRUE"))
            channels.Send(Channel.Mmp, HighPerformanceDeviceEventName);
    }

    void TrackShow(string eventName, string adType, string? placement)
    {
        // Without analytics there is neither an event nor a history entry, unlike TrackAdFill,
        // which then notes that the service is absent.
        if (channels.Analytics is not { } analytics) return;
        analytics.LogEvent(eventName, new() { ["ad_type"] = adType, ["ad_location"] = placement });
        History.AddToHistory($"{eventName}: {adType} - {placement}");
    }

    void SetUserProperty(string name, object value) =>
        channels.Analytics?.SetUserPropertyString(name, value.ToString());
}

/*
 * Adds the revenue of each ad impression to a lifetime total and reports both the impression and
 * the milestones of that total. TrackAdImpression brings the work to the main thread; there
 * Forward sends the single impression to the analytics, attribution and social channels, while
 * Book raises the total and asks the threshold calculators what was reached. The calculators share
 * one LifetimeRevenue, so the total must rise before they are asked. SetConfiguration chooses who
 * hears of the separate dynamic threshold.
 */
using Tervani.Ads;
using Tervani.Tester;

namespace Tervani.Revenue;

/// <summary>
/// Passes each impression on to the channels, adds it to the player's total, and tells the thresholds.
/// </summary>
public sealed class AdImpressionTracking
{
    public const string LifetimeRevenueKey = "TRV_LIFETIME_REVENUE";

    const string Currency = "USD";
    const double UsualDynamicThreshold = 0.05;

    readonly RevenueChannels channels = new();
    readonly LifetimeRevenue lifetimeRevenue = new(LifetimeRevenueKey);
    readonly SourceFilter mmpSources = new("AF", "IsMmpWhitelisted"), facebookSources = new("FB", "IsFbWhitelisted");
    readonly ThresholdCalculator analyticsThresholds, mmpThresholds, facebookThresholds, tikTokThresholds;

    /// <summary>Those who are told when the total reaches the one threshold that a remote value sets.</summary>
    readonly HashSet<Channel> dynamicChannels = [];

    double dynamicAdRevenueThreshold = UsualDynamicThreshold;
    /// <summary>
    /// Set once the dynamic threshold is passed, so that its event is not sent for every later
    /// impression.
    /// </summary>
    bool dynamicAdRevenueReached;

    public AdImpressionTracking(BusinessLogicConfigNode config)
    {
        analyticsThresholds = new(lifetimeRevenue, config.firebaseAdRevenueThresholds);
        mmpThresholds = new(lifetimeRevenue, config.mmpAdRevenueThresholds);
        facebookThresholds = new(lifetimeRevenue, config.facebookAdRevenueThresholds);
        tikTokThresholds = new(lifetimeRevenue, config.tikTokAdRevenueThresholds);
        // A total that was past the threshold in an earlier session counts as reported. With 0.06
        // stored and a threshold of 0.05, this session sends no dynamic event.
        dynamicAdRevenueReached = IsOverDynamicThreshold;
    }

    public EventHistory History { get; } = new(nameof(AdImpressionTracking));

    bool IsOverDynamicThreshold => lifetimeRevenue.Revenue >= dynamicAdRevenueThreshold;

    /// <summary>From any thread; the channels and the stored total belong to the main one.</summary>
    public void TrackAdImpression(IAdImpressionInfo impression)
    {
        if (ThreadUtility.IsMainThread)
        {
            Book(impression.Revenue);
            Forward(impression);
            return;
        }

        ThreadUtility.ExecuteOnMainThread(() =>
        {
            Forward(impression);
            Book(impression.Revenue);
        });
    }

    /// <summary>A remote value can switch a channel's events on, but never off again.</summary>
    public void SetConfiguration(BusinessLogicConfigNode config, IReadOnlyDictionary<string, string>? remote)
    {
        if (!config.importFirebaseConfig)
        {
            // Local flags replace the whole set, whereas remote values further down only add to
            // it.
            dynamicChannels.Clear();
            if (config.useDynamicRevenueFb) dynamicChannels.Add(Channel.Facebook);
            if (config.useDynamicRevenueMmp) dynamicChannels.Add(Channel.Mmp);
            if (config.useDynamicRevenueTikTok) dynamicChannels.Add(Channel.TikTok);
            return;
        }

        facebookSources.Read(remote);
        mmpSources.Read(remote);
        if (remote.Says("AF_TRACKING_IMPRESSION", "TRUE")) mmpThresholds.EventsEnabled = true;

        dynamicChannels.UnionWith(Enum.GetValues<Channel>()
            .Where(channel => remote.Says($"AD_REVENUE_DYNAMIC_{RevenueChannels.CodeOf(channel)}", "TRUE")));
        if (remote is null || dynamicChannels.Count == 0) return;
        // Text that is no number gives 0.05; an absent key keeps the threshold in force.
        if (remote.TryGetValue("AD_REVENUE_DYNAMIC_THRESHOLD", out var text))
            dynamicAdRevenueThreshold = RemoteText.ToNumber(text) ?? UsualDynamicThreshold;
        // Judged anew against the new threshold. At a total of 0.30, a threshold of 0.50 arms the
        // event again, while one of 0.20 counts as reached and sends nothing.
        dynamicAdRevenueReached = IsOverDynamicThreshold;
    }

    /// <summary>
    /// Replaces the dot, so a threshold of 0.5 gives ad_revenue_over_0_5.
    /// </summary>
    static string OverName(float threshold) => $"ad_revenue_over_{threshold}".Replace('.', '_');

    /// <summary>
    /// Has two decimals, unlike OverName: 0.5 gives ad_revenue_0_50_usd. Thresholds that round to
    /// the same cent share a name.
    /// </summary>
    static string UsdName(float threshold) => $"ad_revenue_{threshold:0.00}_usd".Replace('.', '_');

    void Forward(IAdImpressionInfo impression)
    {
        var (_, kind, platform) = Mediations.Named(impression.Mediation);
        // A mediation without a platform name sends no ad_impression to analytics; attribution and
        // the social channel still get theirs.
        if (platform is not null)
            channels.Analytics?.LogEvent("ad_impression", new()
            {
                ["ad_platform"] = platform, ["ad_source"] = impression.AdNetwork, ["ad_format"] = impression.AdFormat,
                ["ad_unit_name"] = impression.Placement, ["currency"] = Currency, ["value"] = impression.Revenue,
            });
        channels.Attribution?.LogAdRevenue(
            impression.AdNetwork, kind, impression.Revenue, Currency, new() { ["ad_unit"] = impression.AdFormat });
        channels.Social?.LogEvent("AdImpression", (float)impression.Revenue, new() { ["fb_currency"] = Currency });

        // The social channel alone leaves no history entry.
        if (channels.Analytics is not null || channels.Attribution is not null)
            History.AddToHistory(
                $"ad impression :{impression.AdFormat} revenue {impression.Revenue} ({kind}/{impression.AdNetwork}) ");
    }

    /// <summary>
    /// Each channel has its own thresholds and rules: the attribution and Facebook events also
    /// depend on the source filter, those of analytics and TikTok do not. Attribution shares the
    /// name form of analytics, TikTok that of Facebook.
    /// </summary>
    void Book(double revenue)
    {
        lifetimeRevenue.Increase(revenue);
        analyticsThresholds.CalculateThreshold(TellAnalytics);
        mmpThresholds.CalculateThreshold(threshold =>
        {
            if (mmpSources.LetsPlayerPass()) Send(Channel.Mmp, OverName(threshold));
        });
        facebookThresholds.CalculateThreshold(threshold =>
        {
            if (facebookSources.LetsPlayerPass()) Send(Channel.Facebook, UsdName(threshold));
        });
        tikTokThresholds.CalculateThreshold(threshold => Send(Channel.TikTok, UsdName(threshold)));

        if (dynamicAdRevenueReached || dynamicChannels.Count == 0 || !IsOverDynamicThreshold) return;
        // Set before sending and whatever Send returns, so a channel that can't take the event
        // gets no second try at the next impression.
        dynamicAdRevenueReached = true;
        foreach (var channel in dynamicChannels)
            Send(channel, $"ad_revenue_dynamic_{RevenueChannels.CodeOf(channel).ToLowerInvariant()}");
    }

    void TellAnalytics(float threshold)
    {
        if (channels.Analytics is not { } analytics) return;
        History.AddToHistory($"firebase: ad_revenue_over_{threshold}");
        analytics.LogEventOnce(OverName(threshold));
    }

    void Send(Channel channel, string eventName)
    {
        // The history shows only what a channel really took.
        if (channels.Send(channel, eventName)) History.AddToHistory(eventName);
    }
}

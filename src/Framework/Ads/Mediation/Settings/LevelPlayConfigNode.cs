namespace Tervani.Ads;

/// <summary>The settings of the mediation.</summary>
public sealed class LevelPlayConfigNode : ConfigNode
{
    public const string ConfigKey = nameof(LevelPlayConfigNode);

    public string appKey = "invalid";

    /// <summary>The entry of the consent platform that stands for the mediation.</summary>
    public string serviceId = "mediation-consent";

    public bool enableTestSuite = true;
    public bool enableMediationLogs;

    /// <summary>Whether the kit starts with the providers, and not only for the first ad.</summary>
    public bool startMediationOnInitialization = true;

    public bool interstitialDynamicSegmentation, rewardedDynamicSegmentation;
    public AdUnitsConfiguration? adUnitsConfiguration = new();
    public AdUnitManagerConfiguration? adUnitManagerConfiguration = new();

    /// <summary>The highest threshold first.</summary>
    public List<DynamicSegment> dynamicSegments =
    [
        Segment("HighestValuable", 300, 300), Segment("HigherValuable", 130, 150), Segment("HighValuable", 70, 90),
        Segment("Valuable", 50, 60), Segment("LowValuable", 30, 30), Segment("LowerValuable", 20, 20),
        Segment("LowestValuable", 0, 0),
    ];

    // For the tools that build a phone's package; nothing that runs goes by them.
    public List<AdapterUseChoice> appleAdapters = [], androidAdapters = [];
    public string adMobAppId = "invalid", segmentName = "default";
    public bool shouldTrackNetworkState = true, automaticRewardedLoading = true;

    public override string Key => ConfigKey;

    internal static LevelPlayConfigNode Current => Core.Config.GetConfigNode<LevelPlayConfigNode>(ConfigKey);

    /// <summary>A format's ids. Where none is set, that is one empty id.</summary>
    /// <exception cref="ArgumentException">The mediation has no such format.</exception>
    public List<string> GetAdUnitIds<T>() where T : IAdResult
    {
        if (adUnitsConfiguration is null) Log.Error("[LevelPlay] no ad unit configuration");
        adUnitsConfiguration ??= new AdUnitsConfiguration();
        var ids = adUnitsConfiguration.IdsOf(AdUnitTypeUtility.FormatOf<T>()) ?? "";
        return [.. ids.Split(',', StringSplitOptions.TrimEntries)];
    }

    public override bool Validate()
    {
        dynamicSegments = [.. dynamicSegments.OrderByDescending(segment => segment.appleThreshold)];
        adUnitsConfiguration?.Validate();
        return base.Validate();
    }

    /// <summary>The last segment whose threshold is not below a price; null above the highest.</summary>
    internal DynamicSegment? SegmentFor(double ecpm)
    {
        var isAndroid = Platform.Current == Platform.Android;
        return dynamicSegments
            .TakeWhile(segment => (isAndroid ? segment.androidThreshold : segment.appleThreshold) >= ecpm)
            .LastOrDefault();
    }

    static DynamicSegment Segment(string name, double apple, double android) =>
        new() { segmentName = name, appleThreshold = apple, androidThreshold = android };
}

/// <summary>A class of players by what their ads earn, in US dollars for a thousand impressions.</summary>
public sealed class DynamicSegment
{
    public string segmentName = "";
    public double appleThreshold, androidThreshold;
}

/// <summary>Whether a network's adapter goes into a phone's package.</summary>
public sealed class AdapterUseChoice
{
    public string? adapterName;
    public bool use = true;
    public bool isRequired, isDefault;
}

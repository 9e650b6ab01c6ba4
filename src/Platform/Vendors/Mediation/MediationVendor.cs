/*
 * Stands in for the mediation kit: it gathers settings, answers the start, creates MarketAd
 * objects and serves them while they show. Setters only write into one dictionary, which goes into
 * the journal with the start and is read again later for the segment and the test suite. The ad
 * objects come back here for creatives, for the answer to a show and to count impressions. Those
 * counts and rotations belong to the vendor, so they span all of its ads.
 */
using Platform.Device;
using Platform.Pages;
using Tervani.Ads;

namespace Platform.Vendors;

/// <summary>Plays the mediation's kit. Its rows are "mediation.start", "mediation.load" and "mediation.show".</summary>
public sealed class MediationVendor : StandIn, ILevelPlaySdk
{
    /// <summary>Its entry in the <see cref="ConsentCatalogue"/>.</summary>
    internal const string ServiceId = "mediation-consent";

    readonly Rotation<Template> spots;
    readonly Rotation<BannerCreative> banners;
    readonly OrderedDictionary<string, object?> settings = [];
    readonly Dictionary<string, int> showsByPlacement = [];

    /// <summary>
    /// The rotations need the inherited Dice, which a field initializer cannot reach, so they are
    /// made in the constructor.
    /// </summary>
    public MediationVendor() : base("mediation") => (spots, banners) = (new(Dice), new(Dice));

    public event Action<LevelPlayConfiguration>? OnInitSuccess;
    public event Action<LevelPlayInitError>? OnInitFailed;

    public bool IsStarted { get; private set; }

    /// <summary>What it has been told, the privacy flags among it.</summary>
    public IReadOnlyDictionary<string, object?> Settings => settings;

    public void Init(string appKey, string? userId)
    {
        (settings["appKey"], settings["user"]) = (appKey, userId);
        // Begun before the start is answered, so that the worker has a lead on the first ad.
        AdMarket.ReadAhead();
        Answer("start", () =>
        {
            IsStarted = true;
            Report("session", "started", settings);
            // The ad-quality kit counts as started only if its own start has been answered by this
            // moment.
            OnInitSuccess?.Invoke(new LevelPlayConfiguration(World.Local<AdQualityVendor>().IsStarted));
        }, () => OnInitFailed?.Invoke(new LevelPlayInitError("The exchange cannot be reached.")));
    }

    public void SetAdaptersDebug(bool isEnabled) => settings["debug"] = isEnabled;

    public void SetMetaData(string key, string value) => settings[key] = value;

    public void SetSegment(LevelPlaySegment segment) => settings["segment"] = segment.SegmentName;

    public void SetCCPA(bool doNotSell) => settings["doNotSell"] = doNotSell;

    public void SetGDPRConsent(bool hasConsent) => settings["consent"] = hasConsent;

    public void SetCOPPA(bool isChildDirected) => settings["childDirected"] = isChildDirected;

    /// <summary>
    /// An ad may be created before the start, but its loads are refused until then. Without a
    /// configured floor, any bid will do.
    /// </summary>
    public ILevelPlaySdkAd CreateAd(LevelPlayAdFormat format, string adUnitId, LevelPlayAdConfig? config) =>
        new MarketAd(this, format, adUnitId, config?.BidFloor ?? 0);

    /// <summary>
    /// Shows are counted by placement alone, whatever the format. With a cap of 2, the third show
    /// is refused since 2 &gt;= 2; a cap of 0 refuses the first, and an unlisted placement is never
    /// capped.
    /// </summary>
    public bool IsPlacementCapped(LevelPlayAdFormat format, string placement) =>
        AdMarket.Current.Caps.TryGetValue(placement, out var cap)
        && showsByPlacement.GetValueOrDefault(placement) >= cap;

    /// <summary>Plays every spot in turn, until one is closed early.</summary>
    public void LaunchTestSuite()
    {
        // Looks at the setting as it is now, and only the exact text "enable" passes.
        if (settings.GetValueOrDefault("is_test_suite") is "enable") PlayFrom(0);
        else Log.Warning("The mediation's test suite was not enabled before its start.");

        static void PlayFrom(int index)
        {
            // Ends the chain after the last spot, or at once if there are none. As an open page
            // ends it too, the next spot plays only if IsOpen is already false when Closed is
            // raised.
            if (index >= AdMarket.Current.Spots.Length || AdPage.IsOpen) return;
            AdPage.Play(AdMarket.Current.Spots[index], isRewarded: false).Closed += wasWatched =>
            {
                if (wasWatched) PlayFrom(index + 1);
            };
        }
    }

    public void ValidateIntegration()
    {
        var adapters = LevelPlayAdapterVersionInfo.AdapterList;
        Log.Info($"Mediation: {(IsStarted ? "started" : "NOT STARTED")}.");
        foreach (var network in AdMarket.Current.Networks)
        {
            // The names in the market's list must equal the adapters' names exactly, or an adapter
            // is reported as missing.
            var version = adapters.Find(adapter => adapter.name == network)?.version;
            Log.Info($"Mediation: adapter of {network}: {version ?? "MISSING"}");
        }
    }

    internal Template NextSpot() => spots.Next(AdMarket.Current.Spots);

    internal BannerCreative NextBanner() => banners.Next(AdMarket.Current.Banners);

    /// <summary>Answers a request to show. A creative that never appears is given up when the patience ends.</summary>
    internal void AnswerShow(Action appear, Action<string> fail)
    {
        // Silence is handled apart from Answer so that the ad object still hears of a failure,
        // after 3 seconds unless the content sets another patience.
        if (ConductOf("show").Behaviour == Behaviour.Silent)
            After(AdMarket.Current.ShowPatience, () => fail("The ad did not appear"));
        else
            Answer("show", appear, () => fail("The creative is broken"));
    }

    internal void CountImpression(LevelPlayImpressionData data)
    {
        // An impression without a placement is journalled but counts toward no cap. Counting does
        // not depend on consent, so caps hold even when nothing may be recorded.
        if (data.Placement is { } placement)
            showsByPlacement[placement] = showsByPlacement.GetValueOrDefault(placement) + 1;
        Report("impression", data.MediationAdUnitName,
            [new("network", data.AdNetwork), new("placement", data.Placement), new("revenue", data.Revenue)]);
    }

    internal void Report(string kind, string subject, IEnumerable<KeyValuePair<string, object?>>? data = null)
    {
        // Asked anew for each row, so a changed answer takes effect with the next report.
        if (ConsentPlatform.Allows(ServiceId)) Record(kind, subject, data);
    }
}

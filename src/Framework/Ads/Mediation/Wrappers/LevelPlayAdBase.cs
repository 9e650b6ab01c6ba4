/*
 * Keeps one ad unit's flags in step with the kit's ad object. Load and Show get that object from
 * OpenAd, which creates it when there is none and has Attach subscribe the handlers. A handler
 * that changes flags does so before it invokes the matching callback, so callbacks see the new
 * state. DestroyAd unsubscribes and drops the object, after which the next Load or Show creates
 * another.
 */
namespace Tervani.Ads;

/// <summary>Owns one ad object of the kit, follows its reports and passes them on.</summary>
public abstract class LevelPlayAdBase(LevelPlayAdFormat format, string adUnitId, LevelPlayAdConfig? config)
    : ILevelPlayAd
{
    /// <summary>
    /// Taken once at construction; all later decisions of this wrapper go by this node.
    /// </summary>
    readonly LevelPlayConfigNode levelPlayConfig = LevelPlayConfigNode.Current;
    /// <summary>
    /// Runs from the wrapper's creation and not from a load, so the logged ages span all its loads.
    /// </summary>
    readonly TimeTracker msCreated = new();

    public string AdUnitId { get; } = adUnitId ?? throw new ArgumentNullException(nameof(adUnitId));
    /// <summary>
    /// Asks the kit at each read and does not go by WasLoaded; false while there is no kit object.
    /// </summary>
    public virtual bool IsReady => Ad?.IsAdReady() == true;
    public bool IsLoading { get; private set; }
    public bool WasLoaded { get; private set; }
    public bool WasShown { get; private set; }
    public bool IsShowing { get; private set; }
    public bool IsFailed { get; private set; }
    /// <summary>
    /// Not touched by the handlers here, which put the kit's figure into ExpectedRevenue.
    /// </summary>
    public double Revenue { get; set; }

    /// <summary>What the kit last said that the ad earns.</summary>
    public double ExpectedRevenue { get; private set; }

    public string? LastPlacement { get; private set; }
    /// <summary>
    /// Stays as it was after DestroyAd; null before the first report and after a change reported
    /// without info.
    /// </summary>
    public LevelPlayAdInfo? CurrentAdInfo { get; private set; }

    public Action<LevelPlayAdInfo>? OnAdLoaded { get; set; }
    public Action<LevelPlayAdError>? OnAdLoadFailed { get; set; }
    public Action<LevelPlayAdInfo>? OnAdDisplayed { get; set; }
    public Action<LevelPlayAdInfo, LevelPlayAdError>? OnAdDisplayFailed { get; set; }
    public Action<LevelPlayAdInfo>? OnAdClicked { get; set; }
    public Action<LevelPlayAdInfo>? OnAdClosed { get; set; }
    public Action<LevelPlayAdInfo?>? OnAdInfoChanged { get; set; }

    /// <summary>Made for the first load, and again for one that follows its destruction.</summary>
    protected ILevelPlaySdkAd? Ad { get; private set; }

    /// <summary>Ends when the kit's object is destroyed.</summary>
    protected Scope Attachments { get; } = new();

    protected string Prefix => $"[LevelPlayAd:{format}]";
    protected string Age => msCreated.ElapsedMs;

    public void Load()
    {
        if (IsLoading)
        {
            Log.Info($"{Prefix} id: '{AdUnitId}' ad is already loading, ignoring Load ({Age})");
            return;
        }

        Log.Info($"{Prefix} id: '{AdUnitId}' Start loading ad ({Age})");
        // The flags are set after this call, which works because the kit never reports inside a
        // call; an earlier report would be overwritten. WasLoaded is left as it was until the
        // outcome arrives.
        OpenAd().LoadAd();
        (IsFailed, IsLoading, WasShown) = (false, true, false);
    }

    /// <summary>
    /// Does not check IsReady; that is left to the caller.
    /// </summary>
    public void Show(string? placement)
    {
        Log.Info($"{Prefix} id: {AdUnitId} Show placement {placement} (after {Age})");
        LastPlacement = placement;
        OpenAd().ShowAd(placement);
    }

    public void DestroyAd()
    {
        // Unsubscribes first, so that nothing the kit raises while destroying its object reaches
        // the handlers.
        Attachments.Dispose();
        Ad?.DestroyAd();
        (Ad, IsLoading, WasLoaded, IsShowing) = (null, false, false, false);
    }

    /// <summary>
    /// An override calls the base and adds the removal of its own handlers to Attachments, or they
    /// would stay subscribed to a destroyed object.
    /// </summary>
    protected virtual void Attach(ILevelPlaySdkAd ad)
    {
        ad.OnAdLoaded += HandleAdLoaded;
        ad.OnAdLoadFailed += HandleAdLoadFailed;
        ad.OnAdDisplayed += HandleAdDisplayed;
        ad.OnAdDisplayFailed += HandleAdDisplayFailed;
        ad.OnAdClicked += HandleAdClicked;
        ad.OnAdClosed += HandleAdClosed;
        ad.OnAdInfoChanged += HandleAdInfoChanged;
        ad.OnImpressionDataReady += HandleAdImpressionDataReady;
        Attachments.Add(() =>
        {
            ad.OnAdLoaded -= HandleAdLoaded;
            ad.OnAdLoadFailed -= HandleAdLoadFailed;
            ad.OnAdDisplayed -= HandleAdDisplayed;
            ad.OnAdDisplayFailed -= HandleAdDisplayFailed;
            ad.OnAdClicked -= HandleAdClicked;
            ad.OnAdClosed -= HandleAdClosed;
            ad.OnAdInfoChanged -= HandleAdInfoChanged;
            ad.OnImpressionDataReady -= HandleAdImpressionDataReady;
        });
    }

    /// <summary>Whether a loaded ad's price shall sort the player into a segment.</summary>
    protected virtual bool SetsSegment(LevelPlayConfigNode settings, LevelPlayAdInfo info) => false;

    /// <summary>
    /// Needs nothing of the wrapper, so it is static: it passes the impression to the
    /// advertisements service, if there is one, with a missing revenue counted as 0.
    /// </summary>
    static void HandleAdImpressionDataReady(LevelPlayImpressionData data)
    {
        Log.Info($"[LevelPlay] Impression data ready {data.AdFormat} {data.AdNetwork} {data.SegmentName} "
            + $"revenue {data.Revenue}");
        Core.GetService<IAdvertisementsService>()?.AdImpression?.Invoke(new AdImpressionInfo(
            LevelPlayInitializer.MediationName, data.Placement, data.Revenue ?? 0, data.AdNetwork, data.AdFormat,
            data.InstanceName));
    }

    ILevelPlaySdkAd OpenAd()
    {
        // Ad is assigned while the argument is evaluated, so it is already set when Attach runs.
        if (Ad is null) Attach(Ad = LevelPlayInitializer.Sdk.CreateAd(format, AdUnitId, config));
        return Ad;
    }

    void SetDynamicSegment(double ecpm)
    {
        var tag = $"[{GetType().Name}:IS] :: {nameof(SetDynamicSegment)} ::";
        Log.Info($"{tag} eCPM => {ecpm}");
        // A price above the highest threshold has no segment, such as 350 against the default top
        // of 300; the kit is then told nothing.
        if (levelPlayConfig.SegmentFor(ecpm) is not { } segment) return;
        LevelPlayInitializer.Sdk.SetSegment(new LevelPlaySegment(segment.segmentName));
        Log.Info($"{tag} set new segment => {segment.segmentName}");
    }

    void HandleAdLoaded(LevelPlayAdInfo info)
    {
        // Revenue is for one impression and thresholds are for a thousand. With the default
        // segments 0.08 dollars becomes 80, which is HighValuable on Android (90 is the last
        // threshold not below it) and HigherValuable elsewhere (130). A missing price counts as 0.
        if (SetsSegment(levelPlayConfig, info)) SetDynamicSegment((info.Revenue ?? 0) * 1000);
        Log.Info($"{Prefix} id: {AdUnitId} Ad Loaded placement:{info.PlacementName} (after {Age})");
        (CurrentAdInfo, ExpectedRevenue) = (info, info.Revenue ?? 0);
        (WasLoaded, IsFailed, IsLoading) = (true, false, false);
        OnAdLoaded?.Invoke(info);
    }

    void HandleAdLoadFailed(LevelPlayAdError error)
    {
        // This error tells of a load already under way, so the flags stay and no callback runs;
        // IsLoading holds until that load's own outcome.
        if (error.ErrorMessage?.Contains("already called") == true)
        {
            Log.Info($"{Prefix} id: {AdUnitId} Ad was already loading  (after {Age})");
            return;
        }

        Log.Info($"{Prefix} id: {AdUnitId} Ad load failed {error.ErrorCode} {error.ErrorMessage} (after {Age})");
        (WasLoaded, IsFailed, IsLoading) = (false, true, false);
        OnAdLoadFailed?.Invoke(error);
    }

    void HandleAdDisplayed(LevelPlayAdInfo info)
    {
        Log.Info("[LevelPlay] Ad Displayed");
        Log.Info($"{Prefix} id: {AdUnitId} AdDisplayed {info.PlacementName} (after {Age})");
        (WasShown, IsShowing, ExpectedRevenue) = (true, true, info.Revenue ?? 0);
        OnAdDisplayed?.Invoke(info);
    }

    void HandleAdDisplayFailed(LevelPlayAdInfo info, LevelPlayAdError error)
    {
        Log.Info("[LevelPlay] Ad Display failed");
        (IsFailed, WasShown, IsShowing) = (true, false, false);
        OnAdDisplayFailed?.Invoke(info, error);
        Log.Error($"{Prefix} id: {AdUnitId} AdDisplayFailed {info.AdUnitId} after {Age}");
        // The callback has run by now. If it started a load itself, IsLoading makes the Load below
        // return at once; otherwise Load clears IsFailed. Without a configuration nothing is
        // reloaded.
        if (levelPlayConfig.adUnitManagerConfiguration?.reloadAdsOnFailed != true) return;

        Log.Info($"{Prefix} id: {AdUnitId} Reloading on fail after {Age}");
        Load();
    }

    void HandleAdClicked(LevelPlayAdInfo info) => OnAdClicked?.Invoke(info);

    void HandleAdClosed(LevelPlayAdInfo info)
    {
        Log.Info($"{Prefix} Ad Closed {info.AdUnitId}");
        // WasShown stays true until the next Load, so a used ad can still be told from a fresh
        // one.
        IsShowing = false;
        OnAdClosed?.Invoke(info);
    }

    /// <summary>
    /// Null info is accepted and sets the expected revenue to 0.
    /// </summary>
    void HandleAdInfoChanged(LevelPlayAdInfo? info)
    {
        Log.Info($"{Prefix} Ad Info changed {info}");
        (CurrentAdInfo, ExpectedRevenue) = (info, info?.Revenue ?? 0);
        OnAdInfoChanged?.Invoke(info);
    }
}

using Tervani.Analytics;
using Tervani.Remote;

namespace Tervani.Ads;

/// <summary>
/// Runs all ad units of one format. This half loads them side by side, and then keeps trading the weakest for one with
/// a bid floor.
/// </summary>
public sealed partial class AdUnitManager<T> where T : IAdResult
{
    readonly ILevelPlayProviderInternal<T> provider;
    readonly AdUnitManagerConfiguration config;
    readonly BidFloors floors;
    List<string> adUnitIds = [];
    List<ILevelPlayAd>? ads;
    TimeTracker elapsed = new();

    /// <summary>Whether a load with a floor is under way.</summary>
    bool isLoadAllInProgress;

    /// <summary>The last ad unit that loaded without naming a price.</summary>
    string? presumedAdUnitId;

    public AdUnitManager(
        ILevelPlayProviderInternal<T> provider, AdUnitManagerConfiguration config, List<string> adUnitIds)
        : this(provider, config)
    {
        this.adUnitIds = adUnitIds;
        Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(FetchRemoteConfiguration, null);
    }

    /// <summary>Runs wrappers that somebody else has made, and asks for no remote values.</summary>
    public AdUnitManager(
        ILevelPlayProviderInternal<T> provider, AdUnitManagerConfiguration config, List<ILevelPlayAd> wrappers)
        : this(provider, config) => ads = wrappers.ConvertAll(BindAdLoadEvents);

    AdUnitManager(ILevelPlayProviderInternal<T> provider, AdUnitManagerConfiguration config)
    {
        (this.provider, this.config) = (provider, config);
        floors = new BidFloors(Format, config, LogPrefix);
        PresumedRevenue = config.fixedRevenue;
    }

    /// <summary>Made when first asked for. A replacement stands last.</summary>
    public IReadOnlyList<ILevelPlayAd> Ads => Wrappers;

    public bool IsReady => Wrappers.Exists(ad => ad.IsReady);
    public int Count => Wrappers.Count;
    public int ReadyCount => Wrappers.Count(ad => ad.IsReady);

    /// <summary>Of equals the last, so that with two ready ads it is never also the lowest.</summary>
    public ILevelPlayAd? HighestRevenueAd => ReadyByRevenue.LastOrDefault();

    public ILevelPlayAd? LowestRevenueAd => ReadyByRevenue.FirstOrDefault();
    public double ExpectedRevenue => HighestRevenueAd?.Revenue ?? 0;

    /// <summary>What an ad is taken to earn whose network says zero.</summary>
    public double PresumedRevenue { get; set; }

    static LevelPlayAdFormat Format => AdUnitTypeUtility.FormatOf<T>();
    static string AdType => Format.ToString().ToUpperInvariant();
    static string LogPrefix => $"[LevelPlay:{Format}]";
    static IFirebaseService? Analytics => Core.GetService<IFirebaseService>();

    List<ILevelPlayAd> Wrappers => ads ??= adUnitIds.ConvertAll(id => NewWrapper(id));
    IEnumerable<ILevelPlayAd> ReadyByRevenue => Wrappers.Where(ad => ad.IsReady).OrderBy(ad => ad.Revenue);
    int LoadingCount => Wrappers.Count(ad => ad.IsLoading);

    /// <summary>Loads every ad unit that has no ad, as soon as the kit has started.</summary>
    public void LoadAll()
    {
        Note("LoadAll");
        if (Wrappers is [] or [{ AdUnitId: "" }, ..])
        {
            Log.Error($"{LogPrefix} No AdUnit IDs defined. {Format} is not going to work outside Editor");
            provider.SetStateInternal(AdState.PrepareFailed);
        }
        else if (!LevelPlayInitializer.LevelPlayInitialized)
        {
            Note("Postponing loading ads until initialization completes");
            LevelPlayInitializer.EnsureIronSourceIsInitialized(LoadAll);
        }
        else if (isLoadAllInProgress)
        {
            Note("LoadAll aborting, in progress already [Warning]");
        }
        else
        {
            Note("Starting LoadAll, resetting time tracker");
            DumpAdInfo(nameof(LoadAll));
            elapsed = new TimeTracker();
            foreach (var ad in Wrappers.Where(ad => config.reloadAdsDespiteReady || !ad.IsReady)) ad.Load();
        }
    }

    static void Note(string message) => Log.Info($"{LogPrefix} {message}");

    void FetchRemoteConfiguration(IReadOnlyDictionary<string, string> remote)
    {
        if (remote.TryGetValue($"{AdType}_ADUNIT_IDS", out var ids)) TakeRemoteIds(ids);
        floors.Configure(remote, AdType);
    }

    /// <summary>They replace the configured ids until the wrappers are made; later they join them.</summary>
    void TakeRemoteIds(string list)
    {
        var ids = list.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        Note(ids is []
            ? $"There aren't Ids for {AdType} in the remote config."
            : $"Try to add new Ad Unit Ids for {AdType} : {list}.");
        if (ads is null)
        {
            if (ids is not []) adUnitIds = [.. ids];
            return;
        }

        foreach (var id in ids.Where(id => !ads.Exists(ad => ad.AdUnitId == id)))
        {
            Note($"Added new Ad Unit Id for {AdType} : {id}.");
            ads.Add(NewWrapper(id));
        }
    }

    ILevelPlayAd NewWrapper(string id, LevelPlayAdConfig? floor = null) =>
        BindAdLoadEvents(WrapperCreator.GetWrapper<T>(id, floor));

    ILevelPlayAd BindAdLoadEvents(ILevelPlayAd ad)
    {
        ad.OnAdLoaded += HandleAdLoaded;
        ad.OnAdLoadFailed += HandleAdLoadFailed;
        return ad;
    }

    void HandleAdLoaded(LevelPlayAdInfo info)
    {
        Log.Info($"HandleAdLoaded  {LogPrefix} Ad Ready! '{info.AdUnitId}' after {elapsed} strategy is "
            + $"{config.loadStrategy} Revenue: {info.Revenue} Precision: {info.Precision}");
        if (info.Revenue is { } revenue && Wrappers.Find(ad => ad.AdUnitId == info.AdUnitId) is { } loaded)
            RecordRevenue(loaded, revenue);
        DumpAdInfo(nameof(HandleAdLoaded));

        if (config.loadStrategy == AdLoadStrategy.ReadyWhenFirst)
        {
            OnLoadFinished();
        }
        else if (LoadingCount == 0)
        {
            Note($"unsubscribing as there are no more ads loaded {elapsed}");
            OnLoadFinished();
        }

        if (LoadingCount == 0 && floors.NoteSuccess()) LoadAfter();
    }

    void RecordRevenue(ILevelPlayAd ad, double revenue)
    {
        if (revenue > 0)
        {
            if (presumedAdUnitId == ad.AdUnitId) presumedAdUnitId = null;
            ad.Revenue = revenue;
            return;
        }

        (presumedAdUnitId, ad.Revenue) = (ad.AdUnitId, PresumedRevenue);
        Analytics?.LogEvent($"ad_fixed_revenue_{AdType.ToLowerInvariant()}");
    }

    void HandleAdLoadFailed(LevelPlayAdError error)
    {
        var othersLoading = LoadingCount;
        if (floors.IsActive)
        {
            floors.NoteFailure();
            LoadAgain();
        }

        var isOver = othersLoading == 0 || (IsReady && config.loadStrategy == AdLoadStrategy.ReadyWhenFirst);
        var failure = $"{error.AdUnitId}' load failed code:{error.ErrorCode} error:{error.ErrorMessage}";
        Note((IsReady, isOver) switch
        {
            (true, true) => $"Add {failure} ' after {elapsed} but we already have a ready adg",
            (true, false) => $"Ad '{failure} after {elapsed} other {othersLoading} ads still loading",
            (false, true) => $" All ads failed loading after {elapsed}, no more ads loading, setting PrepareFailed",
            _ => $"Add load failed '{error.AdUnitId}' after {elapsed}, but we have more {LoadingCount} ads loading",
        });
        if (IsReady != isOver) DumpAdInfo(isOver ? "no ads loading" : nameof(HandleAdLoadFailed));
        if (isOver) OnLoadFinished();
    }

    void OnLoadFinished()
    {
        Note($"All ads finished loading, IsReady = {IsReady} ready ad count {Count} ({ReadyCount} ready, "
            + $"{LoadingCount} loading ) selected ad = {selectedAd?.AdUnitId ?? "null"} after {elapsed}");
        isLoadAllInProgress = false;
        DumpAdInfo(nameof(OnLoadFinished));
        var state = IsReady ? AdState.Ready : AdState.PrepareFailed;
        if (provider.State != state) provider.SetStateInternal(state);
    }

    /// <summary>Gives up the weakest ready ad for the chance of one better than the best.</summary>
    void LoadAfter()
    {
        if (LowestRevenueAd is not { } weakest || weakest == HighestRevenueAd) return;
        floors.NoteRaise();
        Replace(weakest);
    }

    void LoadAgain()
    {
        if (Count < 2) return;
        Note("LoadAgain ");

        // The ad on screen is neither ready nor loading either, but its show would never end if it were destroyed.
        var idle = Wrappers.Where(ad => !ad.IsReady && !ad.IsLoading && !(ad == selectedAd && isSelectedOnScreen));
        if (idle.MinBy(ad => ad.Revenue) is { } weakest) Replace(weakest);
    }

    /// <summary>A floor is fixed when an ad object is made, so a new floor takes a new wrapper.</summary>
    void Replace(ILevelPlayAd victim)
    {
        victim.OnAdLoaded -= HandleAdLoaded;
        victim.OnAdLoadFailed -= HandleAdLoadFailed;
        Wrappers.Remove(victim);
        victim.DestroyAd();

        var successor = NewWrapper(victim.AdUnitId, new LevelPlayAdConfig(floors.NextFloor(ExpectedRevenue)));
        Wrappers.Add(successor);
        successor.Load();
        isLoadAllInProgress = true;
    }

    void DumpAdInfo(string message) => Log.Info(() =>
        $"{LogPrefix} {Format} AD INFO STATUS DUMP (multiline): {message}" + string.Concat(Wrappers.Select((ad, i) =>
            $"\n[{i}] Ready: {ad.IsReady} '{ad.AdUnitId}' {(ad.IsLoading ? "LOADING " : "not loading")}  "
            + $"{(ad.Revenue > 0 ? $"Revenue:{ad.Revenue}" : "")} {(ad.WasShown ? "WAS SHOWN" : "")}")));
}

/*
 * Runs the life of the cross-promotion service: start, queue requests, periodic refresh and stop.
 * Initialize reads the configuration, creates the waterfall source, the ad filter and the targets,
 * then starts one controller per ad unit. PrepareQueues gives the source a way to reach those
 * controllers and asks for queues by name; it runs from Initialize if the configuration says so,
 * or else on demand, as when selector data is requested. Deinitialize stops the parts and clears
 * the state that Initialize set.
 */
using Tervani.Consent;

namespace Tervani.CrossPromo;

/// <summary>
/// The publisher's own little ad network. This half starts and stops it, and keeps the queues fresh.
/// </summary>
[RequiredServices(typeof(IAssetsService))]
[InitializeAfterServices(typeof(IConsentService), typeof(IAdvertisingIdService), typeof(IApplicationMetadataService))]
public sealed partial class CrossPromoService : CoreService, ISelectorDataSource
{
    public const string ZeroAdvertisingId = "00000000-0000-0000-0000-000000000000";

    const string Offline = CrossPromoConfigNode.OfflineQueueName;
    const string CannotStart = "Could not initialize Cross-Promotion service.";

    readonly MoreGamesController moreGamesController;

    /// <summary>In the order of <see cref="AdUnit"/>.</summary>
    readonly IAdUnitController[] controllers;

    /// <summary>
    /// Set by Initialize and cleared when a running service stops. While it is null there are no
    /// additional queues, and every default placement is null.
    /// </summary>
    CrossPromoConfigNode? configNode;
    List<IImpressionTarget> impressionTargets = [];
    List<IClickTarget> clickTargets = [];
    Routine? refreshLoop;
    bool areQueuesPrepared;

    /// <summary>
    /// A controller's position must equal the number of its AdUnit, because GetAdUnitController
    /// uses that number as the index. ConvertTypeToAdUnit relies on the same order in AdClasses, so
    /// a new ad unit needs its place in both lists.
    /// </summary>
    public CrossPromoService() => controllers =
    [
        new EmbeddedSquareController(this), new BannerController(this), new InterstitialController(this),
        new RewardedController(this), moreGamesController = new MoreGamesController(this),
        new InteractiveIconsController(this),
    ];

    /// <summary>False if it has not started, or its settings were of no use.</summary>
    public new bool IsInitialized { get; private set; }

    public IWaterfallsSource? WaterfallsSource { get; private set; }

    /// <summary>
    /// If no filter was found this stays null, and CanShowAd then lets the ad through, since null
    /// differs from false.
    /// </summary>
    public IAdFilter? AdFilter { get; private set; }

    public AssetsDownloadManager AssetsDownloadManager { get; } = new();

    /// <summary>The last advertising identifier that the device has given.</summary>
    public string CachedAdvertisingId { get; private set; } = ZeroAdvertisingId;

    IEnumerable<string> AdditionalQueues => (configNode?.additionalQueues ?? []).Distinct();

    public IAdUnitController GetAdUnitController(AdUnit adUnit) =>
        Enum.IsDefined(adUnit) ? controllers[(int)adUnit] : throw new ArgumentOutOfRangeException(nameof(adUnit));

    /// <summary>Null while the service is not running.</summary>
    public AdUnitConfiguration? GetAdUnitConfiguration(AdUnit adUnit) => configNode?[adUnit];

    /// <summary>Asks the server for all queues, the first time it is called.</summary>
    public void PrepareQueues()
    {
        if (!IsInitialized || areQueuesPrepared || WaterfallsSource is not { IsInitialized: false } source) return;
        Log.Info("[CP] Queues preparation has been requested...");
        // Set before the calls below, so that a call to PrepareQueues from within them returns at
        // once.
        areQueuesPrepared = true;
        source.Initialize(GetAdUnitController);
        RequestQueues(AdditionalQueues);
        if (source is IMoreGamesWaterfallSource moreGames) moreGames.AttachMoreGamesController(moreGamesController);
        else Log.Info("[CP] current waterfallSource does not support MoreGames.");
        StartWaterfallsRefreshLoop();
    }

    public Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, CancellationToken token, TimeSpan? timeout = null) =>
        GetPatternSelectorDataAsync(adUnit, DefaultPlacementOf(adUnit), token, timeout);

    public async Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null)
    {
        if (WaterfallsSource is null)
        {
            Log.Error("[CP] Waterfall source is not initialized.");
            return null;
        }

        // Or the selector would wait out its time for queues that only its own choice of a house ad can ask for.
        PrepareQueues();
        var data = await WaterfallsSource.GetPatternSelectorDataAsync(adUnit, queueName, token, timeout);
        if (data is null)
            Log.Warning(
                $"[CP] Waterfall source returned null selector data for ad unit {adUnit} and queue {queueName}.");
        return data;
    }

    /// <summary>Asks the device anew. All zeros until it has given one.</summary>
    public async Task<string> GetAdvertisingId()
    {
        if (Core.GetService<IAdvertisingIdService>() is not { } device)
            Log.Info("[CP] Advertisement service was not available.");
        else if (await device.GetAdvertisingIdInfoAsync() is { IsUsable: true, Id: { } id })
            CachedAdvertisingId = id;
        // Without the device service, or when its answer is unusable, the identifier from an
        // earlier call is returned again.
        return CachedAdvertisingId;
    }

    protected override void Initialize()
    {
        configNode = CrossPromoConfigNode.Current;
        AssetsDownloadManager.MaximumActiveDownloads = configNode.maximumConcurrentDownloads;
        // Without a source nothing further is started: IsInitialized stays false, so PrepareQueues
        // does nothing and Deinitialize returns early.
        if (!CreateSource(configNode.waterfallsSource)) return;

        AdFilter = ReflectionUtility.CreateAll<IAdFilter>().FirstOrDefault();
        if (AdFilter is null) Log.Error("Could not find IAdFilter type in cross promotion service.");
        impressionTargets = StartTargets<IImpressionTarget>();
        AdFilter?.Initialize();
        clickTargets = StartTargets<IClickTarget>();
        if (clickTargets.Count == 0)
            Log.Error($"The platform {Platform.CurrentPlatformName} does not have a proper implementation of "
                + "IClickTarget!");

        moreGamesController.SetClickTarget(clickTargets.FirstOrDefault());
        foreach (var controller in controllers) controller.Initialize();
        // Must come before PrepareQueues, which returns at once while this is false.
        IsInitialized = true;
        Log.Info(configNode.prepareQueuesOnInit ? "[CP] Initialized." : "[CP] Initialized without queues.");
        if (configNode.prepareQueuesOnInit) PrepareQueues();
    }

    protected override void Deinitialize()
    {
        // The loop is stopped first, so that no refresh asks a source that has been shut down.
        refreshLoop?.Stop();
        WaterfallsSource?.Deinitialize();
        if (!IsInitialized) return;

        foreach (var target in impressionTargets.Concat<ITarget>(clickTargets)) target.Deinitialize();
        (impressionTargets, clickTargets) = ([], []);
        foreach (var controller in controllers) controller.Deinitialize();
        AdFilter?.Deinitialize();
        AssetsDownloadManager.StopAllDownloads();
        (configNode, IsInitialized, areQueuesPrepared) = (null, false, false);
    }

    /// <summary>
    /// Creates and starts the targets, highest priority first; equal priorities keep the order in
    /// which CreateAll gave them. ToList fixes the set, so that the objects initialized here are
    /// the very ones returned.
    /// </summary>
    static List<T> StartTargets<T>() where T : ITarget
    {
        var targets = ReflectionUtility.CreateAll<T>().OrderByDescending(target => target.Priority).ToList();
        targets.ForEach(target => target.Initialize());
        return targets;
    }

    string? DefaultPlacementOf(AdUnit adUnit) => GetAdUnitConfiguration(adUnit)?.defaultPlacementIdentifier;

    bool CreateSource(string? typeName)
    {
        if ((WaterfallsSource = ReflectionUtility.CreateAs<IWaterfallsSource>(typeName)) is not null) return true;
        Log.Error(string.IsNullOrEmpty(typeName)
            ? $"{CannotStart} The waterfall source is not set!"
            : $"{CannotStart} The waterfall source instance type is not assignable to IWaterfallsSource!");
        return false;
    }

    /// <summary>Asks for some queues, and then for the one that is kept on disk.</summary>
    void RequestQueues(IEnumerable<string?> names)
    {
        foreach (var name in names) WaterfallsSource!.PrepareQueueByName(name, cache: false);
        // GetAd and IsAdAvailable turn to this queue when there is no connection, so each round of
        // requests includes it.
        WaterfallsSource!.PrepareQueueByName(Offline, cache: true);
    }

    void StartWaterfallsRefreshLoop()
    {
        // Hours become seconds: 2 gives 7200. With zero or less no loop starts, and the queues are
        // not renewed after PrepareQueues.
        var seconds = configNode!.waterfallsRefreshDelayHours * 3600;
        if (seconds <= 0) Log.Info("[CP] Waterfall refresh loop is disabled.");
        else if ((refreshLoop = Core.GetService<IFrameHostService>()?.StartRoutine(RefreshEvery(seconds))) is null)
            Log.Warning("[CP] Waterfall refresh loop could not start. Host service is missing.");
    }

    IEnumerator<Wait> RefreshEvery(float seconds)
    {
        // Waits before the first refresh, because PrepareQueues has just made its own requests.
        // The loop has no end of its own; Deinitialize stops it.
        while (true)
        {
            yield return Wait.RealSeconds(seconds);
            RefreshWaterfalls();
        }
    }

    /// <summary>
    /// Joins the additional queues with the default placements, each name once. With additional
    /// queues a and b and defaults b, null and c, it asks for a, b and c. The offline name is
    /// dropped here because RequestQueues adds it itself, with caching.
    /// </summary>
    void RefreshWaterfalls() => RequestQueues(AdditionalQueues
        .Union(Enum.GetValues<AdUnit>().Select(DefaultPlacementOf))
        .Where(name => name is not (null or "" or Offline)));
}

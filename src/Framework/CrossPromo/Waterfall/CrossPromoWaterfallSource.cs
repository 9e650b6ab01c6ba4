/*
 * Gathers queue names in pendingQueues and releases them once the advertising identifier is
 * settled. Initialize either follows the consent service, whose changes reach
 * ProcessConsentStatus, or goes straight to fetching the identifier if a service is lacking. Both
 * ways lead to QueryServiceForAds, which sends the waiting names through PrepareQueueByName, the
 * same entry that callers use. Deinitialize sets configNode to null, by which work still under way
 * can tell that it has been stopped.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>
/// Asks the publisher's server for queues. This half decides when: until the player has decided about the advertising
/// identifier, only the offline queue is asked for, and without one.
/// </summary>
public sealed partial class CrossPromoWaterfallSource : IWaterfallsSource, IMoreGamesWaterfallSource
{
    public const string LogPreamble = "[CPWaterfallSource]";

    const string Tag = LogPreamble, DefaultQueueName = "default";

    readonly Scope untilStopped = new();
    /// <summary>
    /// PrepareQueueByName does not send a name that is in here, whether it was deferred or, like
    /// the default queue, waits for the identifier.
    /// </summary>
    readonly List<string> pendingQueues = [];
    Func<AdUnit, IAdUnitController?>? getAdController;
    CrossPromoWaterfallSourceConfigNode? configNode;
    MoreGamesWaterfallSource? moreGamesWaterfallSource;
    /// <summary>
    /// Null equals no status, so the first one after Initialize is processed, even Unknown.
    /// </summary>
    ConsentStatus? lastConsentStatus;
    string advertisingId = CrossPromoService.ZeroAdvertisingId;
    string? appId;
    bool shouldDeferNonOfflineQueueRequests = true;

    public bool IsInitialized { get; private set; }

    /// <summary>
    /// A missing config does not count as all off, since null does not match the empty list
    /// pattern; names asked for before Initialize are thus deferred, not dropped.
    /// </summary>
    bool AreAllUnitsOff => configNode?.GetSupportedAdUnits() is [];

    public void Initialize(Func<AdUnit, IAdUnitController?> getAdController)
    {
        (this.getAdController, moreGamesWaterfallSource, lastConsentStatus) = (getAdController, new(), null);
        configNode = CrossPromoWaterfallSourceConfigNode.Current;
        appId = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier;
        if (string.IsNullOrEmpty(appId)) appId = Phone.Facts.PackageId;

        if (Core.GetService<IConsentService>() is { } consents
            && Core.GetService<IAdvertisingIdService>() is { } device)
        {
            device.GetAdvertisingIdInfoAsync().Forget();
            Follow(consents);
            return;
        }
        Log.Warning($"{Tag} Consent Service implementation is not available in project. App might be liable for "
            + "using IDFA w/o consent.");
        // Without both services no status is followed that could lift the deferral, so it is
        // lifted here.
        shouldDeferNonOfflineQueueRequests = false;
        GetIdfaAndRequestAds().Forget();
    }

    public void Deinitialize()
    {
        // Unsubscribes from the consent service first, so that no status change starts new queries
        // while the rest is taken down.
        untilStopped.Dispose();
        foreach (var handler in running) handler.CancelRequests();
        (getAdController, configNode, shouldDeferNonOfflineQueueRequests) = (null, null, true);
        lastResponses.Clear();
        requestedQueues.Clear();
        pendingQueues.Clear();
    }

    public void PrepareQueueByName(string? queueName, bool cache)
    {
        if (string.IsNullOrEmpty(queueName)) return;
        if (queueName != CrossPromoConfigNode.OfflineQueueName)
        {
            if (AreAllUnitsOff || pendingQueues.Contains(queueName)) return;
            if (shouldDeferNonOfflineQueueRequests)
            {
                pendingQueues.Add(queueName);
                Log.Info(
                    $"{Tag} Deferring queue {queueName} request until advertising identifier consent is resolved.");
                return;
            }
        }
        if (GetQuery(queueName) is { } query) QueryForAdUnitsQueue(query, queueName, cache).Forget();
    }

    public void AttachMoreGamesController(IMoreGamesController controller) =>
        moreGamesWaterfallSource?.AttachController(controller);

    /// <summary>This platform's stores want no signature, so it is an empty one.</summary>
    public Task<IAdSignature?> GetSkAdNetworkSignatureAsync(string promotedAppId, AdUnit adUnit, ushort fidelityType) =>
        Task.FromResult<IAdSignature?>(new SignResponse());

    void Follow(IConsentService consents)
    {
        consents.ConsentChanged += OnChanged;
        untilStopped.Add(() => consents.ConsentChanged -= OnChanged);
        // The status that already holds may raise no event, so it is processed once by hand.
        OnChanged(ConsentType.AdvertisingIdentifier);

        void OnChanged(ConsentType type)
        {
            if (type == ConsentType.AdvertisingIdentifier)
                ProcessConsentStatus(consents.GetConsents(type).FirstOrDefault().Status);
        }
    }

    void ProcessConsentStatus(ConsentStatus status)
    {
        // The event can come without a change of status, and going on would send the queues again.
        if (status == lastConsentStatus)
        {
            Log.Info($"{Tag} consent status not actually changed");
            return;
        }

        (lastConsentStatus, shouldDeferNonOfflineQueueRequests) = (status, status == ConsentStatus.Unknown);
        Log.Info($"{Tag} Processing consent status change, new status is {status}.");
        if (status == ConsentStatus.Granted)
        {
            GetIdfaAndRequestAds().Forget();
        }
        else if (status == ConsentStatus.Unknown)
        {
            Log.Info(
                $"{Tag} Ads will not be initialized yet. Waiting for advertising identifier consent resolution...");
        }
        else
        {
            if (status == ConsentStatus.Unavailable)
                Log.Warning($"{Tag} Advertising identifier consent is unavailable. Ads will be initialized without "
                    + "advertising identifier.");
            // An identifier fetched under an earlier Granted must not go into the queries that
            // follow.
            advertisingId = CrossPromoService.ZeroAdvertisingId;
            // The deferral has to be lifted by now, or PrepareQueueByName would put the names
            // straight back into pendingQueues.
            QueryServiceForAds();
        }
    }

    async Task GetIdfaAndRequestAds()
    {
        try
        {
            // It is asked for when the identifier has come; whoever wants it meanwhile must not have it sent twice.
            if (!pendingQueues.Contains(DefaultQueueName)) pendingQueues.Add(DefaultQueueName);
            advertisingId = await Core.GetService<CrossPromoService>()!.GetAdvertisingId();
            // Deinitialize may have run during the wait, and then nothing is to be sent.
            if (configNode is not null) QueryServiceForAds();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"{Tag} Error fetching Advertising Identifier. {failure}.");
        }
    }

    void QueryServiceForAds()
    {
        Log.Info($"{Tag} Querying service for ads ");
        if (string.IsNullOrEmpty(appId))
        {
            Log.Warning($"{Tag} App Id is not set . Won't query service for ads.");
            return;
        }

        // Union drops duplicates and adds the default queue if it is missing: [shop] becomes
        // [shop, default], and an empty list [default]. ToList takes the names out now, since
        // Union is lazy and its source is cleared next.
        var due = pendingQueues.Union([DefaultQueueName]).ToList();
        // Cleared before the loop, because PrepareQueueByName ignores a name that is still waiting
        // here.
        pendingQueues.Clear();
        foreach (var name in due) PrepareQueueByName(name, cache: false);
        if (configNode?.queryForMoreGames == true) moreGamesWaterfallSource?.QueryForMoreGames(appId, advertisingId);
    }
}

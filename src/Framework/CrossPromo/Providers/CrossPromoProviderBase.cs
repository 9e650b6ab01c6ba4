/*
 * Fetches ads of one unit from the CrossPromoService and turns their events into states and a
 * result. Prepare takes an ad if one is available, or else starts a background wait that polls
 * until there is one; Show cancels that wait, fetches anew and shows. Both go through
 * GetAndSubscribeAd, which replaces CurrentAd, clears the old result and attaches the handlers.
 * The handlers write the result before they call SetState, so that whoever reacts to the new state
 * finds it filled in. Deinitialize makes IsReady false and ends the wait, and Initialize allows
 * Prepare again.
 */
using Tervani.Ads;

namespace Tervani.CrossPromo.Providers;

/// <summary>Offers one unit's house ads to the ad service, as one more source beside the mediation.</summary>
public abstract class CrossPromoProviderBase<T>(AdUnit adUnit) : StateEventBase, IAdUnitProvider<T>, ICrossPromoProvider
    where T : class, IAdResult
{
    public const string OfflineFillIdentifier = CrossPromoConfigNode.OfflineQueueName;

    const int RetryDelay = 500;

    readonly Dictionary<string, string> trackingParams = [];
    readonly Scope subscription = new();
    /// <summary>
    /// Set while WaitForAdReady runs, which keeps a second Prepare from starting another wait. Show
    /// and Deinitialize cancel it.
    /// </summary>
    CancellationTokenSource? waiting;
    T? currentResult;
    string? currentPlacement;

    /// <summary>A selection that was under way when the framework stopped may still ask for an ad.</summary>
    bool isStopped;

    public T CurrentResult
    {
        get
        {
            if (currentResult is null) Log.Info($"[{LogPrefix}] Creating result");
            // Made on first use, so that the handlers have a result to fill in after currentResult
            // was cleared.
            return currentResult ??= CreateResult(currentPlacement);
        }
    }

    public bool IsReady
    {
        get
        {
            if (isStopped) return false;
            if (Service is { } service)
                return string.IsNullOrEmpty(currentPlacement)
                    ? service.IsAdAvailable(adUnit)
                    : service.IsAdAvailable(adUnit, currentPlacement);
            Log.Error("[Advertisements:CrossPromoProvider] No Cross-Promotion service found.");
            return false;
        }
    }

    public double ExpectedRevenue => 0;

    public bool IsOfflineFill
    {
        get
        {
            // Without an ad the comparison is with null, which gives false.
            if (CurrentAd is not MoreGames)
                return CurrentAd?.DisplayedAdInfo.PlacementIdentifier == OfflineFillIdentifier;
            Log.Info($"[{LogPrefix}:{nameof(IsOfflineFill)}] CrossPromo trying to check offlineFill for invalid ad "
                + $"type {nameof(MoreGames)} currentPlacement= {currentPlacement}");
            return false;
        }
    }

    protected IAd? CurrentAd { get; private set; }

    protected string LogPrefix => GetType().Name;

    static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    /// <summary>
    /// Reads the field, since CurrentResult would create a result just by being asked.
    /// </summary>
    bool IsAdOnScreen => CurrentAd is not null && currentResult is { WasSuccess: true };

    public void Initialize() => isStopped = false;

    public void Deinitialize()
    {
        isStopped = true;
        waiting?.Cancel();
    }

    public void AddTrackingParameter(string key, string value) => trackingParams[key] = value;

    public void Prepare(string placement)
    {
        if (isStopped) return;
        if (Service is not { } service)
        {
            Log.Error($"[{LogPrefix}:Prepare] No cross promo service sound, aborting");
            return;
        }

        service.PrepareQueues();
        if (State == AdState.PreInitialization) SetState(AdState.Preparing);
        Log.Info($"[{LogPrefix}:Prepare] placement : {placement}");
        if (IsAnother(placement)) Log.Info($"[{LogPrefix}:Prepare] CrossPromo Placement changed");
        currentPlacement = placement;

        // A wait that is cancelled but not yet cleaned up does not count, so a new one can start
        // beside it. A wait still running follows the new placement, because IsReady reads
        // currentPlacement at each poll.
        if (IsReady) TakeAd();
        else if (waiting is not { IsCancellationRequested: false }) WaitForAdReady().Forget();
        else Log.Info($"{Tag(nameof(Prepare))} Wait for Ad task was not null (still waiting).");
    }

    public void Show(string? placement) => Show(placement, null);

    public virtual void Show(string? placement, string? customData)
    {
        if (IsAnother(placement))
            Log.Info($"[{LogPrefix}:Show] CrossPromo Placement changed : was {currentPlacement} new {placement}");
        Log.Info($"[{LogPrefix}:Show] CrossPromo showing ad");
        (currentPlacement, currentResult) = (placement, null);
        waiting?.Cancel();
        // Fetches anew even if Prepare took an ad. The placement must be set by now, since the
        // service is asked for an ad by it.
        if (GetAndSubscribeAd() is not { } ad)
        {
            Log.Error($"{Tag(nameof(Show))} No ad to show");
            SetState(AdState.ShowFailed);
            return;
        }

        // State and parameters come before ad.Show, in case it raises Shown or ShowFailed while it
        // runs: their handlers set the later state, which must not be overwritten.
        SetState(AdState.WillShow);
        foreach (var (key, value) in trackingParams) ad.AddTrackingParam(key, value);
        // Parameters serve one ad; a Show that finds none leaves them for the next.
        trackingParams.Clear();
        ad.Show();
    }

    protected abstract T CreateResult(string? placement);

    protected virtual void OnAdShownHandler()
    {
        CurrentResult.WasSuccess = true;
        Log.Info($"{Tag(nameof(OnAdShownHandler))} ");
        SetState(AdState.Showing);
    }

    protected virtual void OnHiddenHandler()
    {
        CurrentResult.WasSuccess = true;
        subscription.Dispose();
        // Makes IsAdOnScreen false, so that the next TakeAd fetches a new ad.
        CurrentAd = null;
        SetState(AdState.Finished);
    }

    void OnClickedHandler()
    {
        CurrentResult.WasClicked = true;
        SetState(AdState.Clicked);
    }

    void OnFailedToShowHandler()
    {
        Log.Info($"{Tag(nameof(OnFailedToShowHandler))} ");
        (CurrentResult.WasSuccess, CurrentResult.ErrorDescription) = (false, $"[{LogPrefix}] Failed to show Ad");
        subscription.Dispose();
        // Comes after the result is filled in and before it is dropped, so that whoever reacts to
        // ShowFailed can still read the error.
        SetState(AdState.ShowFailed);
        currentResult = null;
    }

    string Tag(string operation) => $"[{LogPrefix}:{LogPrefix}:{operation}]";

    bool IsAnother(string? placement) => !string.IsNullOrEmpty(currentPlacement) && currentPlacement != placement;

    /// <summary>A banner on screen is kept, since it is the one that a hide must reach.</summary>
    void TakeAd() =>
        SetState(IsAdOnScreen || GetAndSubscribeAd() is not null ? AdState.Ready : AdState.PrepareFailed);

    IAd? GetAndSubscribeAd()
    {
        // Detaches the earlier ad first, so that its late events cannot change the state or result
        // of the new one. The same scope is filled again below.
        subscription.Dispose();
        var ad = CurrentAd = Service?.GetAd(adUnit, currentPlacement);
        currentResult = null;
        Log.Info($"[{LogPrefix}] Getting and subscribing ad. New ad exists ? {ad is not null}");
        if (ad is null) return null;

        ad.Shown += OnAdShownHandler;
        ad.ShowFailed += OnFailedToShowHandler;
        ad.Clicked += OnClickedHandler;
        ad.Hidden += OnHiddenHandler;
        subscription.Add(() => ad.Shown -= OnAdShownHandler).Add(() => ad.ShowFailed -= OnFailedToShowHandler)
            .Add(() => ad.Clicked -= OnClickedHandler).Add(() => ad.Hidden -= OnHiddenHandler);
        return ad;
    }

    async Task WaitForAdReady()
    {
        const string operation = nameof(WaitForAdReady);
        Log.Info($"{Tag("StartWaitTask")} Starting task.");
        // Ends with the world as well as through Show or Deinitialize.
        using var wait = waiting = CancellationTokenSource.CreateLinkedTokenSource(World.Current.Lifetime);
        try
        {
            if (!Core.IsInitialized) await Wait.Until(() => Core.IsInitialized, wait.Token);
            Log.Info($"[{LogPrefix}:{operation}] Starting wait for ad, state is {State}, isReady={IsReady}");
            SetState(AdState.Preparing);
            // Polls every 0.5 seconds, so the log lines come after about 1 and 2 seconds.
            for (var waits = 1; !IsReady; waits++)
            {
                await Wait.RealSeconds(RetryDelay / 1000f, wait.Token);
                if (waits is 2 or 4) Log.Info($"[{LogPrefix}:{operation}] Waiting for ad.");
            }

            Log.Info(IsAdOnScreen
                ? $"[{LogPrefix}:{operation}] Ad already set, skipping subscription refresh."
                : $"[{LogPrefix}:{LogPrefix}] {operation} completed, ad is ready. isReady= True");
            TakeAd();
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"[{LogPrefix}:StartWaitTask] exception: {failure}");
        }
        finally
        {
            // A newer wait may have taken the field by now, and must stay there for Cancel to
            // reach it. Clearing the field here, before this wait is disposed, keeps Cancel off a
            // disposed source.
            if (waiting == wait) waiting = null;
        }
    }
}

/*
 * Drives one ad format between its callers and the preparation that the base class runs. Prepare
 * passes its guards and starts PrepareInternal through RunPreparation; the outcome, like each
 * state of the followed provider, comes back through StateChangedHandler. That method hands
 * Finished to HandleFinish and sends the rest through React, which updates the show flags and
 * raises events. A failure may lead through DelayedPrepareCall back to Prepare, while Ready sets
 * the waiting time back to its start.
 */
namespace Tervani.Ads;

/// <summary>
/// The controller of one format. This half prepares, tries again after ever longer waits, and turns the provider's
/// states into events.
/// </summary>
public abstract partial class AdUnitController<T> : AdUnitControllerBase<T>, IAdUnitController<T> where T : IAdResult
{
    public const string DefaultPlacement = AdvertisementsService.DefaultPlacement;

    const int FirstRetryMs = 1_000, RetryCeilingMs = 240_000;

    /// <summary>
    /// Doubled after a wait only while the result stays within the ceiling: 1,000, 2,000, 4,000 and
    /// so on to 128,000 ms, where it stays, as 256,000 would exceed 240,000.
    /// </summary>
    int retryDelayInterval = FirstRetryMs;
    Action<bool>? prepareResultCallback;

    /// <summary>What has to wait until the ad on screen has ended.</summary>
    Action? executeOnFinished;

    public event Action? Ready;
    public event Action? PrepareFailed;
    public event Action? WillShow;
    public event Action? Showing;
    public event Action? ShowFailed;
    public event Action? Clicked;
    public event Action<T>? Finished;

    /// <summary>Called when a preparation begins with no ad on screen.</summary>
    public Action? Preparing { get; set; }

    /// <summary>For debugging: whether each state that is passed on is logged.</summary>
    public bool LogStateEvents { get; set; }

    public bool IsShowing => isCurrentlyShowing;

    /// <summary>Cheap enough for every frame.</summary>
    public virtual bool IsReady
    {
        get
        {
            if (CurrentProvider is { IsReady: true } || providers.Exists(provider => provider.IsReady)) return true;
            if (Log.CanDisplayLog(FilteredLogger.Severity.Info))
                Log.Info($"[{Name}] isReady returning false, as no provider is ready "
                    + $"(current provider: {NameOf(CurrentProvider)})");
            return false;
        }
    }

    public bool IsProviderReady(Type providerType, bool includeDerivedTypes) =>
        AdvertisementsExtensions.IsProviderReady(this, providerType, includeDerivedTypes);

    public void Prepare() => Prepare(DefaultPlacement);

    public void Prepare(Action<bool>? callback) => Prepare(callback, DefaultPlacement);

    public void Prepare(Action<bool>? callback, string placement)
    {
        // Callbacks add up and the next outcome calls them together, so one that joins a running
        // preparation gets that run's result. Adding null changes nothing.
        prepareResultCallback += callback;
        if (CurrentProvider is { IsReady: true }) SendPrepareCallback(true);
        else Prepare(placement);
    }

    public virtual void Prepare(string placement)
    {
        if (IsShowUnderWay)
        {
            Log.Info($"{Tag(nameof(Prepare))} Prepare was called while showing or pending, is not allowed");
            return;
        }

        currentPlacement = placement;
        // A failed task counts as completed too, so an exception in one preparation does not block
        // the next.
        if (prepareTask.IsCompleted) RunPreparation(placement).Forget();
        else Log.Info($"{Tag(nameof(Prepare))} Prepare() was already running, doing nothing");
    }

    protected override void StateChangedHandler(AdState newState)
    {
        if (DebugProviderStateChanges && newState is AdState.WillShow or AdState.Showing or AdState.Finished)
            Log.Info($"{Tag()} StateChangedHandler newState={newState} provider={NameOf(CurrentProvider)} "
                + $"hash={(object?)CurrentProvider?.GetHashCode() ?? "null"} showPending={isShowPending} "
                + $"isShowing={isCurrentlyShowing}");

        // Finished ends here: HandleFinish takes over, with a default result when there is no
        // current provider, and this method does not raise StateChanged for it.
        if (newState == AdState.Finished)
        {
            showCompletionHandled = true;
            HandleFinish(CurrentProvider is { } provider ? provider.CurrentResult : default);
            return;
        }

        // The flags change before StateChanged goes out, so a listener that reads IsShowing on
        // Showing already gets true.
        React(newState);
        StateChanged?.Invoke(newState);
        if (LogStateEvents) Log.Info($"{Tag()} Received controller state: {newState}.");
    }

    void React(AdState state)
    {
        switch (state)
        {
            case AdState.Preparing when !isCurrentlyShowing:
                Preparing?.Invoke();
                break;
            case AdState.PrepareFailed:
                OnPrepareFailed();
                break;
            case AdState.Ready:
                retryDelayInterval = FirstRetryMs;
                // Removing before adding keeps a single entry however often Ready comes during a
                // show: null becomes one OnReady, and one OnReady becomes null and then one again.
                // The prepare callbacks wait with it, as OnReady is what calls them.
                if (isCurrentlyShowing) executeOnFinished = executeOnFinished - OnReady + OnReady;
                else OnReady();
                break;
            case AdState.WillShow:
                isShowPending = false;
                break;
            case AdState.Showing:
                (isCurrentlyShowing, isShowPending) = (true, false);
                Showing?.Invoke();
                break;
            case AdState.ShowFailed:
                HandleShowFailed(ProviderFailed);
                break;
            case AdState.Clicked:
                Clicked?.Invoke();
                break;
        }
    }

    void OnReady()
    {
        SendPrepareCallback(true);
        Ready?.Invoke();
    }

    void OnPrepareFailed()
    {
        PrepareFailed?.Invoke();
        SendPrepareCallback(false);
        // With no providers a retry would fail the same way, and once this preparation is
        // cancelled its failure no longer matters.
        if (retryPrepareOnFailed && !PrepareToken.IsCancellationRequested && providers.Count > 0)
            DelayedPrepareCall(currentPlacement).Forget();
    }

    /// <summary>
    /// The field is emptied before the call, so a registered callback runs once, and one that
    /// registers another from inside leaves it for the next outcome.
    /// </summary>
    void SendPrepareCallback(bool result)
    {
        (var waiting, prepareResultCallback) = (prepareResultCallback, null);
        waiting?.Invoke(result);
        AvailabilityChanged?.Invoke(result);
    }

    async Task RunPreparation(string placement)
    {
        try { await (prepareTask = PrepareInternal(placement, immediate: false)); }
        catch (Exception failure)
        {
            Log.Error($"{Tag()}: Exception while preparing:{failure.Message}. Stack:{failure.StackTrace}");
        }
    }

    async Task DelayedPrepareCall(string placement)
    {
        // A newer preparation cancels this token, so an old retry cannot start beside it.
        if (!await AdWaits.Delay(retryDelayInterval, PrepareToken)) return;

        var waited = retryDelayInterval;
        if (waited * 2 <= RetryCeilingMs) retryDelayInterval *= 2;
        Log.Info($"{Tag()} Retrying prepare after {waited} ms"
            + (retryDelayInterval > waited ? $", increasing time to {retryDelayInterval}" : "."));
        // Goes through the guards again: if a show or a preparation is under way by now, this
        // retry is dropped.
        try { Prepare(placement); }
        catch (Exception failure) { Log.Error($"[{Advertisements}:{nameof(DelayedPrepareCall)}] Exception {failure}"); }
    }

    // Nothing here calls what follows.

    public bool IsProviderReady<TProvider>(bool includeDerivedTypes) =>
        IsProviderReady(typeof(TProvider), includeDerivedTypes);
}

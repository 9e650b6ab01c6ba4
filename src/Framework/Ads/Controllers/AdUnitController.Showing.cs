/*
 * Takes a show from request to result. Show records the request and starts ShowAsync, which waits
 * for a pending preparation or makes an immediate one, and ShowInternal then hands over to
 * CurrentProvider. After that the provider's state changes drive the end: HandleFinish, directly
 * or through HandleShowFailed, detaches the provider and informs the selector, the listeners and
 * the callbacks. RunDelayedExecutions follows in later frames and may prepare the next ad.
 */
namespace Tervani.Ads;

// This half shows: one ad at a time, after a bounded wait, and with exactly one result.
public abstract partial class AdUnitController<T>
{
    const string ProviderFailed = "Show Failed";

    Action<T>? finishedCallback;
    Task showTask = Task.CompletedTask;
    /// <summary>
    /// The provider that HandleShowProviderStateChanged is attached to; null outside a show.
    /// </summary>
    IAdUnitProvider<T>? showProvider;
    /// <summary>
    /// Set when a show fails or finishes and reset when the next one attaches, so late or repeated
    /// states of the provider are ignored.
    /// </summary>
    bool showCompletionHandled;
    int showIgnoredCount;

    protected string? CurrentCustomData { get; private set; }

    /// <summary>Without it, a show waits for its preparation however long that takes.</summary>
    protected virtual bool UseImmediateShowPrepareTimeout => true;

    /// <summary>
    /// A configured 0 or negative number becomes 1 ms. int.MaxValue is about 24.8 days.
    /// </summary>
    int ShowWaitMs => UseImmediateShowPrepareTimeout ? Math.Max(1, ConfigNode.timeoutShowPrepareAfterMs) : int.MaxValue;

    public void Show() => Show(DefaultPlacement);

    public void Show(string placement) => Show(placement, null);

    public void Show(Action<T>? callback) => Show(callback, DefaultPlacement);

    public void Show(Action<T>? callback, string placement) => Show(callback, placement, null);

    public void Show(Action<T>? callback, string placement, string? customData)
    {
        Log.Info($"{Tag()} Received Show with callback");
        // Added before the request starts, since a show can fail before Show returns, and its
        // result empties this list.
        finishedCallback += callback;
        Show(placement, customData);
    }

    public void Show(string placement, string? customData)
    {
        // Checked before the assignment, so a refused request cannot overwrite the placement and
        // custom data of the running show.
        if (RefusesShow(nameof(Show))) return;
        (currentPlacement, CurrentCustomData) = (placement, customData);
        if (showTask.IsCompleted) RunShow(placement).Forget();
        else Log.Error($"[{Advertisements}] Show called while another Show was running. This error can be ignored.");
    }

    /// <summary>
    /// Ends when the request has reached a provider, has failed or was dropped; not when the ad closes.
    /// </summary>
    protected virtual async Task ShowAsync(string placement)
    {
        if (RefusesShow(nameof(ShowAsync))) return;
        // Stays true after the hand-over to the provider, until the show finishes, fails or is
        // dropped.
        isShowPending = true;
        try
        {
            await WaitForPendingPrepareBeforeImmediateShow();
            // A ready provider skips the selection. False means that the show has already failed
            // or was dropped, so ShowInternal must not run for it.
            if (CurrentProvider is not { IsReady: true } && !await PrepareImmediately(placement)) return;
        }
        catch (Exception failure)
        {
            Log.Error($"{Tag(nameof(Show))}: Exception while preparing {failure.Message}. Stack {failure.StackTrace}");
        }

        // Also reached after an exception above: without a provider it reports a failure, so the
        // callbacks still get a result.
        ShowInternal(placement);
    }

    protected virtual void ShowInternal(string placement)
    {
        var tag = Tag(nameof(ShowInternal));
        if (CurrentProvider is not { } provider)
        {
            Log.Info($"{tag} Current provider is null (returned from selector {currentSelector?.GetType().Name}), "
                + "cannot show.");
            HandleShowFailed("No provider available");
            return;
        }

        try
        {
            Log.Info(provider.IsReady
                ? $"{tag} Calling Show() using provider '{NameOf(provider)}'."
                : $"{tag} Warning: Calling Show() when provider '{NameOf(provider)}' is not ready. "
                    + "Please check .IsReady or use Prepare callback before calling Show().");
            // Attached before provider.Show, which may report its end within the call. A WillShow
            // listener that throws lands in the catch, and the show fails before the provider is
            // asked.
            AttachShowStateHandler(provider);
            isCurrentlyShowing = true;
            WillShow?.Invoke();
            provider.Show(placement, CurrentCustomData);
        }
        catch (Exception failure)
        {
            Log.Error($"{tag} Exception while showing {failure.Message}. Stack {failure.StackTrace}");
            HandleShowFailed($"Exception while showing: {failure.Message}");
        }
    }

    protected override void HandleShowFailed(string reason)
    {
        (showCompletionHandled, isCurrentlyShowing, isShowPending) = (true, false, false);
        CallEach(ShowFailed, listener => listener());
        // The provider's own result is reused if there is one, which keeps what it recorded, such
        // as a click.
        if (CurrentProvider is { CurrentResult: { } result } provider)
        {
            result.WasSuccess = false;
            result.ErrorDescription += $"{reason} Provider was: {NameOf(provider)}";
            HandleFinish(result);
            return;
        }

        Log.Info($"{Tag()} Show failed with reason: {reason}");
        HandleFinish(GetFailedResult(reason));
    }

    protected override void HandleFinish(T? result)
    {
        // Kept in a local because DetachShowStateHandler clears the field, while the lines below
        // still need to know who showed.
        var shown = showProvider;
        (isCurrentlyShowing, isShowPending) = (false, false);
        result ??= GetDefaultResult();
        result.ProviderType = (shown ?? CurrentProvider)?.GetType() ?? result.ProviderType;
        Log.Info($"{Tag()} Finished state reached with result :{result}");

        Unfollow(shown);
        DetachShowStateHandler();
        // A different provider that became current in the meantime is kept. This comes before the
        // listeners run, so they do not find the used one.
        if (CurrentProvider == shown) CurrentProvider = null;
        currentSelector?.OnFinished(result);
        EmitFinished(result);
        RunDelayedExecutions().Forget();
    }

    /// <summary>
    /// Tells the listeners and then the callbacks, which hear this result and no other, whoever throws.
    /// </summary>
    protected void EmitFinished(T result)
    {
        (var callbacks, finishedCallback) = (finishedCallback, null);
        // The field is already empty here, so a callback that a listener adds now waits for the
        // next result.
        CallEach(Finished + callbacks, listener => listener(result));
    }

    /// <summary>Has the service tell everybody of this format's shows: for a format that fills the screen.</summary>
    protected void AnnounceAsFullscreen()
    {
        // Each call subscribes again, so call it once per controller. Finished also follows a show
        // that failed before WillShow, so a hidden event can come without a shown one.
        WillShow += () => Core.GetService<AdvertisementsService>()?.RaiseEvent<FullscreenAdShownEvent>();
        Finished += _ => Core.GetService<AdvertisementsService>()?.RaiseEvent<FullscreenAdHiddenEvent>();
    }

    /// <summary>True, with a line in the log, while another show is under way.</summary>
    private protected bool RefusesShow(string operation)
    {
        if (IsShowUnderWay)
            Log.Info($"{Tag(operation)} {operation} was called while showing or pending, ignoring "
                + $"(count={++showIgnoredCount}).");
        return IsShowUnderWay;
    }

    async Task RunShow(string placement)
    {
        try { await (showTask = ShowAsync(placement)); }
        catch (Exception failure) { Log.Error($"[{Advertisements}] Exception when calling Show {failure}"); }
    }

    async Task WaitForPendingPrepareBeforeImmediateShow()
    {
        var pending = prepareTask;
        if (pending.IsCompleted) return;

        Log.Info($"{Tag(nameof(ShowAsync))} Waiting for pending prepare before immediate show.");
        if (await pending.EndsWithin(ShowWaitMs))
        {
            // Already completed; awaiting it rethrows its exception, which EndsWithin leaves in
            // the task, into the catch of ShowAsync.
            await pending;
            return;
        }

        Log.Info($"{Tag(nameof(ShowAsync))} Pending prepare timed out after {ShowWaitMs}ms; "
            + "switching to immediate show selection.");
        // Stops the slow preparation before an immediate one starts. That one gets a full wait of
        // its own, so with a setting of 3000 a show can wait about 6000 ms in all.
        cancelTokenSource?.Cancel();
    }

    /// <summary>False if the show is over: it has failed, or was dropped because the controller stopped.</summary>
    async Task<bool> PrepareImmediately(string placement)
    {
        var preparation = prepareTask = PrepareInternal(placement, immediate: true);
        var token = PrepareToken;
        var isInTime = await preparation.EndsWithin(ShowWaitMs, token);
        if (isInTime) await preparation;
        // The assignment yields false as well: the request is dropped, and no result is sent on
        // this path.
        if (token.IsCancellationRequested) return isShowPending = false;
        if (isInTime) return true;

        Log.Info($"{Tag(nameof(ShowAsync))} Immediate prepare timed out after {ShowWaitMs}ms.");
        cancelTokenSource?.Cancel();
        // Cleared first, so that HandleShowFailed makes a fresh failed result instead of using one
        // from the provider that was too slow.
        CurrentProvider = null;
        HandleShowFailed($"Show prepare timed out after {ShowWaitMs}ms");
        return false;
    }

    void AttachShowStateHandler(IAdUnitProvider<T> provider)
    {
        // Leaves at most one provider attached, and the same one never twice.
        DetachShowStateHandler();
        (showProvider, showCompletionHandled) = (provider, false);
        provider.StateChanged += HandleShowProviderStateChanged;
    }

    void DetachShowStateHandler()
    {
        showProvider?.StateChanged -= HandleShowProviderStateChanged;
        showProvider = null;
    }

    /// <summary>Ends the show where the general handler no longer follows the provider that shows.</summary>
    void HandleShowProviderStateChanged(AdState state)
    {
        if (showCompletionHandled || showProvider is null) return;
        if (state == AdState.ShowFailed) HandleShowFailed(ProviderFailed);
        if (state != AdState.Finished) return;
        // Set before HandleFinish, so a second Finished that comes while listeners run does not
        // end the show twice.
        showCompletionHandled = true;
        HandleFinish(showProvider.CurrentResult);
    }

    async Task RunDelayedExecutions()
    {
        // Deferred work runs a frame later, outside the provider's state change. The second wait
        // below lets that work go ahead of the next preparation, which is skipped if the work
        // throws.
        await Wait.NextFrame(World.Current.Lifetime);
        (var deferred, executeOnFinished) = (executeOnFinished, null);
        try { deferred?.Invoke(); }
        catch (Exception failure)
        {
            Log.Error($"{Tag(nameof(RunDelayedExecutions))} Exception while executing delayed events {failure}");
            return;
        }

        await Wait.NextFrame(World.Current.Lifetime);
        if (prepareOnFinished && !PrepareToken.IsCancellationRequested) await DelayedPrepareCall(currentPlacement);
    }

    void CallEach<TListener>(TListener? listeners, Action<TListener> call) where TListener : Delegate
    {
        // Calls listeners one by one, so one that throws does not keep the result from the rest. A
        // null delegate gives an empty loop.
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(listener); }
            catch (Exception failure) { Log.Error($"{Tag()} Exception while invoking finish callbacks: {failure}"); }
        }
    }
}

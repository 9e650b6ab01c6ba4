/*
 * Chooses a provider for one ad format and listens to it. Initialize has to come first, as it
 * supplies the providers and the selector. PrepareInternal then cancels the preparation before it,
 * and SelectProviderWithReadiness offers the candidates to the selector, follows its choice and
 * waits for it, going on without those that fail. What survives becomes CurrentProvider, and the
 * outcome goes to StateChangedHandler, the same method that hears the provider's own states.
 * Callers store the running preparation in prepareTask to keep a second from starting beside it.
 */
namespace Tervani.Ads;

/// <summary>
/// Owns a format's providers and its selector, and runs a preparation: it asks the selector until a provider is ready.
/// A newer preparation cancels the older, which then changes nothing when it ends.
/// </summary>
public abstract class AdUnitControllerBase<T> : IAdState where T : IAdResult
{
    protected const string Advertisements = "Advertisements";

    protected List<IAdUnitProvider<T>> providers = [];
    protected ISelector<T>? currentSelector;
    protected string currentPlacement = AdvertisementsService.DefaultPlacement;
    /// <summary>
    /// Completed from the start, so that the first check of IsCompleted lets a preparation through.
    /// </summary>
    protected Task prepareTask = Task.CompletedTask;
    protected CancellationTokenSource? cancelTokenSource;
    protected bool prepareOnFinished, retryPrepareOnFailed;
    protected bool isCurrentlyShowing, isShowPending;

    /// <summary>
    /// A provider stands here once for each preparation that follows it, but is listened to only once.
    /// </summary>
    readonly List<IAdUnitProvider<T>> followed = [];

    bool prepareOnInitialize;
    int prepareGeneration;

    public IReadOnlyList<IAdUnitProvider<T>> Providers => providers;
    public Action<bool>? AvailabilityChanged { get; set; }
    public Action<AdState>? StateChanged { get; set; }

    /// <summary>A controller has no state of its own.</summary>
    public AdState State => CurrentProvider?.State ?? AdState.Default;

    public IAdUnitProvider<T>? CurrentProvider
    {
        get;
        protected set
        {
            if (DebugProviderStateChanges && value != field)
                Log.Info($"[{Name}] Changing current provider to "
                    + (value is null ? "null" : $"{NameOf(value)} isReady={value.IsReady}"));
            field = value;
        }
    }

    protected static AdvertisementsConfigNode ConfigNode => AdvertisementsExtensions.ConfigNode;
    protected static bool DebugProviderStateChanges => ConfigNode.debugProviderStateChanges;

    protected string Name => GetType().Name;

    /// <summary>Whether an ad is on screen, be it one that its provider was told to show by somebody else.</summary>
    protected bool IsOnScreen => isCurrentlyShowing || State is AdState.WillShow or AdState.Showing;

    protected bool IsShowUnderWay => IsOnScreen || isShowPending;

    /// <summary>Cancelled when a newer preparation begins, and when the controller stops.</summary>
    protected CancellationToken PrepareToken => cancelTokenSource?.Token ?? CancellationToken.None;

    public void Initialize()
    {
        var unit = ConfigNode.GetConfigForAdUnit<T>();
        (prepareOnInitialize, prepareOnFinished, retryPrepareOnFailed) =
            (unit.autoPrepare, unit.AutoPrepareOnFinished, unit.autoRetryOnPrepareFailed);
        Initialize(ProviderDiscovery<T>.GetProviders(ConfigNode, Name),
            Core.GetService<AdvertisementsService>()?.GetSelector<T>());
    }

    public void Initialize(List<IAdUnitProvider<T>> suppliedProviders, ISelector<T>? selector)
    {
        (providers, currentSelector) = (suppliedProviders, selector);
        if (selector is null) Log.Error($"{Tag(nameof(Initialize))} Selector returned from service was null.");
        else if (prepareOnInitialize) DelayedPrepare("initialPlacement").Forget();
    }

    public virtual void Deinitialize()
    {
        foreach (var provider in providers) provider.Deinitialize();
        // Emptied before the cancellation, so whatever runs on because of it finds no providers to
        // prepare or retry.
        providers = [];
        cancelTokenSource?.Cancel();
        prepareOnFinished = false;
    }

    protected static string NameOf(object? thing) => thing?.GetType().Name ?? "null";

    protected static Task<bool> EnsureProviderReady(
        IAdUnitProvider<T>? provider, string placement, CancellationToken token) =>
        provider.PrepareOrTimeout(placement, token);

    /// <summary>A new result of this format, for the current placement.</summary>
    protected abstract T GetDefaultResult();

    /// <summary>Hears the followed provider's states, and the course of each preparation.</summary>
    protected abstract void StateChangedHandler(AdState newState);

    protected abstract void HandleFinish(T? result);

    protected abstract void HandleShowFailed(string reason);

    protected T GetFailedResult(string reason)
    {
        var result = GetDefaultResult();
        (result.WasSuccess, result.ErrorDescription) = (false, reason);
        return result;
    }

    /// <summary>How a log line begins.</summary>
    protected string Tag(string? operation = null) =>
        operation is null ? $"[{Advertisements}:{Name}]" : $"[{Advertisements}:{Name}:{operation}]";

    /// <param name="immediate">Whether a show waits for it; only a failure is reported then.</param>
    protected async Task PrepareInternal(string placement, bool immediate)
    {
        // Refused before anything is touched, so a call that is turned away does not cancel the
        // running preparation.
        if (!MayPrepare(immediate)) return;

        var elapsed = new TimeTracker();
        currentPlacement = placement;
        cancelTokenSource?.Cancel();
        var generation = ++prepareGeneration;
        var token = (cancelTokenSource = new CancellationTokenSource()).Token;
        // One following is given back here; CurrentProvider itself stays until the outcome is
        // known, so State still speaks for the old provider.
        Unfollow(CurrentProvider);
        // Preparing is announced only from one of these states; with no provider yet, State is
        // Default and qualifies.
        if (!immediate && State is AdState.PreInitialization or AdState.Finished or AdState.Default)
            StateChangedHandler(AdState.Preparing);

        var chosen = await SelectProviderWithReadiness(placement, immediate, token);
        // Things may have changed during the wait. If this run holds 1 and a newer one has raised
        // the field to 2, the result is dropped. The token also covers a cancellation with no
        // successor, as by Deinitialize.
        if (token.IsCancellationRequested || generation != prepareGeneration)
        {
            Unfollow(chosen);
            Log.Info($"{Tag(nameof(PrepareInternal))} Ignoring stale prepare result from provider {NameOf(chosen)}.");
            return;
        }

        // Set before the report, because the handlers read CurrentProvider. Null is stored too,
        // when no candidate got ready.
        CurrentProvider = chosen;
        if (chosen is null || !immediate) ReportOutcome(chosen, elapsed);
    }

    protected void Unfollow(IAdUnitProvider<T>? provider)
    {
        // The conditions run in order, and Remove gives back one entry. Say an older and a newer
        // preparation both follow a provider, so it is listed twice: the older one's Unfollow
        // leaves one entry and returns, and only the next reaches the unsubscription.
        if (provider is null || !followed.Remove(provider) || followed.Contains(provider)) return;
        TraceSubscription(nameof(PrepareInternal), "Detaching StateChanged from", provider);
        provider.StateChanged -= StateChangedHandler;
    }

    void Follow(IAdUnitProvider<T> provider)
    {
        // The check has to come before Add, or the provider would already be found in the list and
        // never be listened to.
        if (!followed.Contains(provider)) provider.StateChanged += StateChangedHandler;
        followed.Add(provider);
        TraceSubscription(nameof(SelectProviderWithReadiness), "Attached StateChanged to", provider);
    }

    void TraceSubscription(string operation, string deed, IAdUnitProvider<T> provider)
    {
        if (DebugProviderStateChanges)
            Log.Info($"{Tag(operation)} {deed} provider {NameOf(provider)} hash={provider.GetHashCode()} "
                + $"subscribers={provider.StateChanged?.GetInvocationList().Length ?? 0}");
    }

    async Task DelayedPrepare(string placement)
    {
        if (IsShowUnderWay || !prepareTask.IsCompleted) return;
        try { await (prepareTask = PrepareInternal(placement, immediate: false)); }
        catch (Exception failure) { Log.Error($"[{Advertisements}:{nameof(DelayedPrepare)}] Exception {failure})."); }
    }

    bool MayPrepare(bool immediate)
    {
        // A show that waits for an immediate preparation is itself what is pending, so
        // isShowPending must not refuse that one.
        if (immediate ? IsOnScreen : IsShowUnderWay)
        {
            Log.Info($"{Tag(nameof(PrepareInternal))} PrepareInternal called while ad is showing or pending, "
                + $"skipping provider switch (provider={NameOf(CurrentProvider)}).");
            return false;
        }

        if (providers.Count > 0) return true;
        Log.Info($"{Tag(nameof(PrepareInternal))} No providers were found.");
        StateChangedHandler(AdState.PrepareFailed);
        return false;
    }

    async Task<IAdUnitProvider<T>?> SelectProviderWithReadiness(
        string placement, bool immediate, CancellationToken token)
    {
        // A copy, because failed candidates are removed from it: with A, B and C, a failure of A
        // leaves B and C for the next question, while providers keeps all three.
        var candidates = providers.ToList();
        while (candidates.Count > 0 && !token.IsCancellationRequested)
        {
            var chosen = await AskSelector(candidates, placement, immediate, token);
            if (chosen is null || token.IsCancellationRequested) return null;

            // Followed before the wait, so that the states of loading itself are heard.
            Follow(chosen);
            if (await EnsureProviderReady(chosen, placement, token)) return chosen;
            Unfollow(chosen);
            candidates.Remove(chosen);
        }

        return null;
    }

    async Task<IAdUnitProvider<T>?> AskSelector(
        List<IAdUnitProvider<T>> candidates, string placement, bool immediate, CancellationToken token)
    {
        var selector = currentSelector ?? throw new InvalidOperationException($"{Name} has no selector.");
        // A cancelled question gives null silently; any other exception, a cancellation from
        // elsewhere included, is logged and gives null as well. A missing selector throws outside
        // this block and reaches the caller.
        try { return await selector.SelectProvider(candidates, placement, immediate, token); }
        catch (OperationCanceledException) when (token.IsCancellationRequested) { }
        catch (Exception failure)
        {
            Log.Error($"{Tag()} SelectProvider on {NameOf(selector)} threw an exception {failure}");
        }

        return null;
    }

    void ReportOutcome(IAdUnitProvider<T>? chosen, TimeTracker elapsed)
    {
        if (chosen is { IsReady: true })
        {
            StateChangedHandler(AdState.Ready);
            return;
        }

        Log.Info(chosen is null
            ? $"{Tag(nameof(PrepareInternal))} Selector {NameOf(currentSelector)} returned null after {elapsed}."
            : $"{Tag(nameof(PrepareInternal))} Provider {NameOf(chosen)} failed to get ready after {elapsed}.");
        // A provider whose state is PrepareFailed is taken to have told the handler so while it
        // was followed; a second report could schedule a second retry. With chosen null the
        // comparison is true, so the failure is reported.
        if (chosen?.State != AdState.PrepareFailed) StateChangedHandler(AdState.PrepareFailed);
    }
}

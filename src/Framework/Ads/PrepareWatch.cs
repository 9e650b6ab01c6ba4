/*
 * Asks a provider to prepare and turns its state events into one awaited answer. Run subscribes,
 * calls Prepare and waits on the promise, which OnProviderStateChanged fulfils at the first state
 * that settles the matter. A timeout or cancellation can end the wait without it. The promise and
 * the clock belong to the instance, so each wait needs a new one.
 */
using static Tervani.Ads.AdvertisementsExtensions;

namespace Tervani.Ads;

/// <summary>One wait for one provider to become ready.</summary>
sealed class PrepareWatch<T>(IAdUnitProvider<T> provider, CancellationToken token) where T : IAdResult
{
    const string Operation = "PrepareOrTimeout";

    readonly TimeTracker elapsed = new();
    readonly Promise outcome = new();

    string ProviderName => provider.GetType().Name;
    string Subject => $"{typeof(T).Name}, provider: {ProviderName}";

    public async Task<bool> Run(string placement, long timeoutMs)
    {
        Log.Info($"[Advertisements : {Operation}] Calling Prepare on {ProviderName} with timeout={timeoutMs} "
            + TimeSinceStartup);
        // Subscribed before Prepare, so that a provider that answers during the call is heard.
        provider.StateChanged += OnProviderStateChanged;
        try
        {
            provider.Prepare(placement);
            await AdWaits.Until(outcome, timeoutMs, token);
            if (!provider.IsReady) ExplainFailure(timeoutMs);
        }
        catch (Exception failure)
        {
            // A failure is logged and not passed on; the caller just gets the provider's
            // readiness.
            Log.Error($"[Advertisements:{Operation}] Exception: {failure.Message}. StackTrace: {failure.StackTrace}");
        }
        finally
        {
            // Does no harm if the handler has already removed itself.
            provider.StateChanged -= OnProviderStateChanged;
        }

        // Readiness decides, not how the wait ended: a provider that is ready after a timeout
        // still counts.
        return provider.IsReady;
    }

    void ExplainFailure(long timeoutMs)
    {
        // Says nothing if the promise was fulfilled, since the handler has then logged the reason.
        if (token.IsCancellationRequested)
            Log.Info($"[Advertisements : {Operation}] Cancellation requested  {Subject} {TimeSinceStartup}");
        else if (!outcome.IsFulfilled)
            Log.Info($"[Advertisements:{Operation}] Prepare TIMEOUT {timeoutMs}ms passed for {Subject} "
                + $"{TimeSinceStartup} IsReady=false (took {elapsed})");
    }

    void OnProviderStateChanged(AdState state)
    {
        // These two states settle nothing, so the wait goes on.
        if (state is AdState.Preparing or AdState.Default) return;
        provider.StateChanged -= OnProviderStateChanged;
        outcome.Fulfil();
        Log.Info(Describe(state));
    }

    string Describe(AdState state)
    {
        if (token.IsCancellationRequested)
            return $"[Advertisements:{nameof(OnProviderStateChanged)}] Cancellation requested {Subject}";

        var after = $"after {elapsed} {TimeSinceStartup}";
        // Readiness is matched first, so a ready provider is a success whatever the state.
        return $"[Advertisements:{Operation}] Prepare " + (provider.IsReady, state) switch
        {
            (true, _) => $"SUCCESS for {Subject} is ready {after}",
            (_, AdState.PrepareFailed) => $"FAILED for {ProviderName}, state:{state} {after}.",
            _ => $"FAILED - didn't result with provider {ProviderName}  being ready, state:{state}, "
                + $"returning null {after}.",
        };
    }
}

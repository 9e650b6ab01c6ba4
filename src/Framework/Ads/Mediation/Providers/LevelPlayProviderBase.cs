/*
 * Takes one ad format from request to result. Prepare waits for the kit to be initialized and then
 * has the ad unit manager load, while Show makes a fresh result and hands the placement to the
 * manager. The On... methods take the reports on the ad, write them into the current result and,
 * except for a reward, move the state. Initialize has to run before anything that touches the
 * manager, which is null until then.
 */
namespace Tervani.Ads;

/// <summary>Any provider of this mediation.</summary>
public interface ILevelPlayAdUnitProvider;

/// <summary>The mediation as a provider of one format: turns its manager's reports into states and a result.</summary>
public abstract class LevelPlayProviderBase<T>
    : StateEventBase, IAdUnitProvider<T>, IMediationProvider, ILevelPlayAdUnitProvider, ILevelPlayProviderInternal<T>
    where T : class, IAdResult
{
    /// <summary>
    /// The placement last given to Prepare, null included; OrCached falls back on it when a show
    /// names none.
    /// </summary>
    protected string? currentPlacement;

    /// <summary>
    /// Null until the first ShowLoaded and replaced at each show, so a late report is written into
    /// the newest result.
    /// </summary>
    T? currentResult;

    /// <summary>There from <see cref="Initialize"/> on.</summary>
    public AdUnitManager<T> AdUnitManager { get; private set; } = null!;

    /// <summary>Before the first show, a new one that nobody keeps.</summary>
    public T CurrentResult => currentResult ?? CreateResult("_");

    public bool IsReady => AdUnitManager.IsReady;
    public double ExpectedRevenue => AdUnitManager.ExpectedRevenue;

    protected static string LogPrefix => $"[LevelPlay:{AdUnitTypeUtility.FormatOf<T>()}]";

    public void Initialize()
    {
        var config = LevelPlayConfigNode.Current;
        AdUnitManager = new(this, config.adUnitManagerConfiguration ?? new(), config.GetAdUnitIds<T>());
        if (config.startMediationOnInitialization)
            LevelPlayInitializer.EnsureIronSourceIsInitialized(() => Note("LevelPlay initialized"));
    }

    public virtual void Deinitialize() { }

    public void Prepare(string? placement)
    {
        Note($"Prepare() called for placement: {placement} (current state: {State})");
        // Stored before the early return, so even a skipped Prepare changes the placement that a
        // later show falls back on.
        currentPlacement = placement;
        // A ready ad is kept and not loaded again. In PreInitialization the call goes on
        // regardless, so that the state moves to Preparing.
        if (IsReady && State != AdState.PreInitialization)
        {
            Note($"Prepare skipped - already ready or preparing (IsReady: {IsReady}, State: {State})");
            return;
        }

        // Set before the kit is waited for, so the wait already counts as preparing.
        SetState(AdState.Preparing);
        if (!LevelPlayInitializer.LevelPlayInitialized) Note("LevelPlay not initialized, waiting for initialization");
        LevelPlayInitializer.EnsureIronSourceIsInitialized(StartLoading);
    }

    public void Show(string? placement) => Show(placement, null);

    /// <summary>With no ad on hand the show fails at once, and one is loaded for the next.</summary>
    public virtual void Show(string? placement, string? customData)
    {
        // Resolved before Prepare is called, because Prepare overwrites the cached placement and
        // an empty argument would wipe it.
        placement = OrCached(placement);
        if (!IsReady)
        {
            Note("Not ready, calling Prepare() first");
            Prepare(placement);
        }

        ShowLoaded(placement);
    }

    public void SetStateInternal(AdState state)
    {
        Note($"SetStateInternal {state} (was {State})");
        SetState(state);
    }

    /// <summary>
    /// The writes to CurrentResult last only once ShowLoaded has stored a result; before that, each
    /// read of the property makes a new object.
    /// </summary>
    public void OnAdShown(LevelPlayAdInfo info)
    {
        Note($"OnAdShown() - adInfo: {info.AdUnitId}, revenue: {info.Revenue}");
        CurrentResult.WasSuccess = true;
        Note("Set WasSuccess = true on result");
        SetAdInto(info);
        // A repeated report, or a state already set through SetStateInternal, does not set Showing
        // again.
        if (State != AdState.Showing) Become(AdState.Showing);
    }

    /// <summary>
    /// Either argument may be null: without an error the description becomes "Unknown error", and
    /// without info the result keeps what it had.
    /// </summary>
    public void OnAdShowFailed(LevelPlayAdInfo? info, LevelPlayAdError? error)
    {
        Log.Error($"{LogPrefix} OnAdShowFailed() - " + (info is null || error is null
            ? "error or adInfo is null"
            : $"adInfo: {info.AdUnitId}, error code: {error.ErrorCode}, description: {error.ErrorMessage}"));
        (CurrentResult.WasSuccess, CurrentResult.ErrorDescription) = (false, error?.ErrorMessage ?? "Unknown error");
        Note("Set WasSuccess = false and ErrorDescription on result");
        SetAdInto(info);
        // Comes after the result is filled, so that whoever reacts to the state can read the error
        // from it.
        Become(AdState.ShowFailed);
    }

    public void OnAdClicked(LevelPlayAdInfo info)
    {
        Note($"OnAdClicked() '{info.AdUnitId}'");
        CurrentResult.WasClicked = true;
        Note("Set WasClicked = true on result");
        SetState(AdState.Clicked);
    }

    public void OnAdClosed(LevelPlayAdInfo info)
    {
        Note($"OnAdClosed() '{info.AdUnitId}', Setting state to Finished");
        SetAdInto(info);
        SetState(AdState.Finished);
    }

    /// <summary>
    /// Marks the result and leaves the state alone; the cast makes this do nothing for a result
    /// that is not a rewarded one.
    /// </summary>
    public void OnAdRewarded(LevelPlayAdInfo info, LevelPlayReward reward)
    {
        Note($"OnAdRewarded() - adInfo: {info.AdUnitId}, revenue: {info.Revenue} reward {reward.Name}:{reward.Amount}");
        (CurrentResult as IRewardedAdResult)?.WasRewarded = true;
    }

    public void SetAdInto(LevelPlayAdInfo? info)
    {
        if (info is not null && CurrentResult is ILevelPlayResult result) result.AdInfo = info;
    }

    protected static void Note(string message) => Log.Info($"{LogPrefix} {message}");

    protected abstract T CreateResult(string? placement);

    protected string? OrCached(string? placement)
    {
        if (!string.IsNullOrEmpty(placement)) return placement;
        Note($"Using cached placement: {currentPlacement}");
        return currentPlacement;
    }

    protected void ShowLoaded(string? placement)
    {
        Note($"Show() called for placement: {placement} (current state: {State})");
        // Made before the manager is called, so that a report during the call lands in this show's
        // result and not in the previous one.
        currentResult = CreateResult(placement);
        AdUnitManager.Show(placement);
    }

    void Become(AdState state)
    {
        Note($"Setting state to {state}");
        SetState(state);
    }

    /// <summary>
    /// Handed to the initializer by Prepare; sets Preparing again, as the state may have changed
    /// during the wait.
    /// </summary>
    void StartLoading()
    {
        Note("StartLoading() called");
        SetState(AdState.Preparing);
        AdUnitManager.LoadAll();
    }
}

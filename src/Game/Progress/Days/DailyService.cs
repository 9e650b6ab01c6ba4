using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>A service that can say nothing until it has found out what day it is.</summary>
public abstract class DailyService<T> : PersistentSingleton<T> where T : DailyService<T>
{
    bool isInitializing;

    public bool IsInitialized { get; private set; }

    private protected EstimatedClock Time { get; } = new();

    public DateTime GetNextResetUtc() => DailyResetClock.GetNextResetUtc(Time.UtcNow);

    public int GetSecondsUntilNextReset() => DailyResetClock.GetSecondsUntilNextReset(Time.UtcNow);

    /// <summary>Finds out the day, once. While that is under way, further calls return at once.</summary>
    public async Task InitializeAsync()
    {
        if (IsInitialized || isInitializing)
            return;
        isInitializing = true;
        try
        {
            await CatchUpAsync();
            IsInitialized = true;
        }
        finally
        {
            isInitializing = false;
        }
        OnInitialized();
        Announce();
    }

    /// <summary>Finds out the day anew.</summary>
    public async Task RefreshServerTimeAsync(bool notifyStateChanged)
    {
        await InitializeAsync();
        await CatchUpAsync();
        if (notifyStateChanged)
            Announce();
    }

    protected override void OnStart()
    {
        if (!IsInstance)
            return;
        DebugConsoleOptions.WatchDaySkips(WhileAlive, () => SkipDayAsync().Forget());
        InitializeAsync().Forget();

        async Task SkipDayAsync()
        {
            await InitializeAsync();
            await DebugAdvanceOneDayAsync();
        }
    }

    /// <summary>Sets the clock, brings the saved state to its day, and saves.</summary>
    private protected abstract Task CatchUpAsync();

    /// <summary>Tells the screens that the state has changed.</summary>
    private protected abstract void Announce();

    /// <summary>Makes it as if a day had passed.</summary>
    private protected abstract Task DebugAdvanceOneDayAsync();

    private protected virtual void OnInitialized() { }

    // Nothing here calls what follows.

    /// <summary>The present, as far as this service can tell without asking.</summary>
    public DateTime CurrentEstimatedUtcNow => Time.UtcNow;
}

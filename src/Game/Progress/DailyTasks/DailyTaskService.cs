using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// The day's tasks. The first start of the program on a new day draws them; so do a flight's beginning and their
/// screen, unless a reward of the old ones waits to be claimed. A video replaces them.
/// </summary>
public sealed partial class DailyTaskService : DailyService<DailyTaskService>
{
    /// <summary>Whether draws and payments are logged.</summary>
    [Authored] bool verboseLogs;

    /// <summary>What is drawn from.</summary>
    [Authored] public DailyTaskPoolSO Pool { get; init; } = null!;

    public DailyTaskState State => SaveGameBridge.GetDailyTaskState();

    public int RefreshesRemainingToday =>
        IsInitialized ? Math.Max(0, Pool.DailyRefreshesAllowed - State.RefreshesUsedToday) : 0;

    public bool CanRefreshToday => RefreshesRemainingToday > 0;

    /// <summary>Draws today's tasks if midnight has passed, unless a reward of the old ones waits.</summary>
    public Task CatchUpWithTodayAsync() =>
        IsInitialized && !CanClaim ? RefreshServerTimeAsync(notifyStateChanged: true) : Task.CompletedTask;

    /// <summary>Notes that the player has seen today's tasks.</summary>
    public void MarkPanelOpened()
    {
        if (!IsInitialized || State.HasOpenedPanelToday)
            return;
        State.HasOpenedPanelToday = true;
        SaveGameBridge.Persist();
        Announce();
    }

    /// <summary>Asks for the video that brings other tasks; false when today's have been used up.</summary>
    public bool RequestRefreshTasksWithRewardedAd()
    {
        if (!CanRefreshToday)
            return false;
        AddManager.Instance.ShowRewarded(Consts.RewardedNames.DailyTasksRefresh);
        return true;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (IsInstance)
            EventManager.Subscribe<RewardedAdSuccess>(OnRewardedAdSuccess, WhileAlive);
    }

    private protected override async Task CatchUpAsync()
    {
        var answer = await ServerTimeManager.Instance.GetUtcNowAsync();

        // The last one is being carried forward. Back at it, today's tasks would give way to yesterday's.
        if (answer is null && IsInitialized) return;
        State.LastKnownServerUnix = Time.SyncOrRecall(answer, State.LastKnownServerUnix);
        var hasRolled = NormalizeStateForToday();
        SaveGameBridge.Persist();
        if (hasRolled && IsInitialized)
            Announce();
    }

    private protected override void Announce() => EventManager.Trigger(new DailyTasksStateChanged(State));

    private protected override void OnInitialized() => Tell($"Initialized. day={State.RolledDayNumber} "
        + $"tasks={State.Tasks.Count} bonusClaimed={State.AllTasksBonusClaimed}");

    private protected override async Task DebugAdvanceOneDayAsync()
    {
        State.RolledDayNumber--;
        await RefreshServerTimeAsync(notifyStateChanged: false);
        Tell($"DEBUG advanced one day. day={State.RolledDayNumber} tasks={State.Tasks.Count}");
    }

    void Tell(string line)
    {
        if (verboseLogs)
            Log.Info($"[DailyTasks] {line}");
    }

    /// <summary>Begins a new day unless the tasks are today's; true when it did.</summary>
    bool NormalizeStateForToday()
    {
        if (State.RolledDayNumber == Time.DayNumber && State.Tasks.Count > 0)
            return false;
        (State.AllTasksBonusClaimed, State.HasOpenedPanelToday, State.RefreshesUsedToday) = (false, false, 0);
        State.SeenTaskIdsToday.Clear();
        PickAndAssignTasks();
        return true;
    }

    void PickAndAssignTasks()
    {
        State.RolledDayNumber = Time.DayNumber;
        State.Tasks = Pool.Draw(State.SeenTaskIdsToday).ConvertAll(drawn => new DailyTaskInstance
        {
            TaskId = drawn.TaskId, TaskType = drawn.TaskType, TargetCount = drawn.TargetCount,
            RewardType = drawn.RewardType, RewardAmount = drawn.RewardAmount,
        });
        State.SeenTaskIdsToday = [.. State.SeenTaskIdsToday.Union(State.Tasks.Select(task => task.TaskId))];
        Tell($"Picked {State.Tasks.Count} tasks for day {Time.DayNumber}. seenToday={State.SeenTaskIdsToday.Count}");
        EventManager.Trigger(new DailyTasksRolled(State));
    }

    void OnRewardedAdSuccess(RewardedAdSuccess ad)
    {
        if (ad.RewardedName != Consts.RewardedNames.DailyTasksRefresh || !CanRefreshToday)
            return;

        // After midnight the draw would stamp the new day on yesterday's bonus, and today's could never be had.
        NormalizeStateForToday();
        State.RefreshesUsedToday++;
        PickAndAssignTasks();
        SaveGameBridge.Persist();
        Tell($"Rewarded refresh consumed. used={State.RefreshesUsedToday}/{Pool.DailyRefreshesAllowed}");
        Announce();
    }
}

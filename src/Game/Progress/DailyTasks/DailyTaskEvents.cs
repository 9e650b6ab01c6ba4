namespace Sunmerra.Progress;

/// <summary>How the claim of a daily task went. A task that exists is described also when it failed.</summary>
public sealed record DailyTaskClaimResult(
    string TaskId = "", DailyTaskType TaskType = default, DailyTaskRewardType RewardType = default,
    int RewardAmount = 0, string FailureReason = "")
{
    public bool Success => FailureReason.Length == 0;
}

/// <summary>How the claim of the bonus for all tasks went.</summary>
public sealed record DailyAllTasksBonusResult(
    DailyTaskRewardType RewardType = default, int RewardAmount = 0, string FailureReason = "")
{
    public bool Success => FailureReason.Length == 0;
}

/// <summary>Tasks were drawn, for a new day or for a video.</summary>
public readonly record struct DailyTasksRolled(DailyTaskState State);

/// <summary>Anything about the daily tasks has changed; it follows the event that says what.</summary>
public readonly record struct DailyTasksStateChanged(DailyTaskState State);

/// <summary>A daily task has come nearer to its goal.</summary>
public readonly record struct DailyTaskProgressChanged(int Index, DailyTaskInstance Task, int Delta);

/// <summary>A daily task has reached its goal.</summary>
public readonly record struct DailyTaskCompleted(int Index, DailyTaskInstance Task);

/// <summary>A daily task has been paid.</summary>
public readonly record struct DailyTaskClaimed(int Index, DailyTaskInstance Task, DailyTaskClaimResult Result);

/// <summary>The bonus for all of a day's tasks has been paid.</summary>
public readonly record struct DailyAllTasksBonusClaimed(DailyAllTasksBonusResult Result);

using Sunmerra.Core;

namespace Sunmerra.Progress;

// What happens within a day: progress, claims and the bonus.
public sealed partial class DailyTaskService
{
    public bool AreAllTasksClaimed => State.Tasks.Count > 0 && State.Tasks.TrueForAll(task => task.Claimed);

    public bool CanClaimAllBonus =>
        IsInitialized && Pool.AllTasksBonusAmount > 0 && !State.AllTasksBonusClaimed && AreAllTasksClaimed;

    /// <summary>Whether a reward waits to be claimed. New tasks would take its place.</summary>
    public bool CanClaim => CanClaimAllBonus || State.Tasks.Exists(task => task.CanClaim);

    /// <summary>Counts deeds for every open task of their type. It reaches the file with the next save.</summary>
    public void IncrementProgress(DailyTaskType type, int amount)
    {
        var hasChanged = false;
        foreach (var (index, task) in State.Tasks.Index())
        {
            var delta = Math.Min(amount, task.TargetCount - task.CurrentProgress);
            if (task.TaskType != type || task.Claimed || delta < 1)
                continue;
            task.CurrentProgress += delta;
            hasChanged = true;
            EventManager.Trigger(new DailyTaskProgressChanged(index, task, delta));
            if (task.IsCompleted)
                EventManager.Trigger(new DailyTaskCompleted(index, task));
        }
        if (hasChanged)
            Announce();
    }

    /// <summary>Pays a completed task, once.</summary>
    public DailyTaskClaimResult ClaimTask(int index)
    {
        if (!IsInitialized || State.Tasks.ElementAtOrDefault(index) is not { } task)
            return new(FailureReason: "Service not ready or invalid task index.");

        var result = new DailyTaskClaimResult(task.TaskId, task.TaskType, task.RewardType, task.RewardAmount);
        if (!task.CanClaim)
            return result with { FailureReason = task.Claimed ? "Task already claimed." : "Task not completed yet." };

        task.Claimed = true;
        GrantReward(task.RewardType, task.RewardAmount, $"DailyTask:{task.TaskId}");
        EventManager.Trigger(new DailyTaskClaimed(index, task, result));
        Announce();
        return result;
    }

    /// <summary>Pays the bonus for having claimed every task, once a day.</summary>
    public DailyAllTasksBonusResult ClaimAllTasksBonus()
    {
        if (!IsInitialized)
            return new(FailureReason: "Service not ready.");
        if (State.AllTasksBonusClaimed)
            return new(FailureReason: "Bonus already claimed today.");
        if (!CanClaimAllBonus)
            return new(FailureReason: "Not all tasks completed and claimed.");

        var result = new DailyAllTasksBonusResult(Pool.AllTasksBonusRewardType, Pool.AllTasksBonusAmount);
        State.AllTasksBonusClaimed = true;
        GrantReward(result.RewardType, result.RewardAmount, "DailyTasks:AllCompletedBonus");
        EventManager.Trigger(new DailyAllTasksBonusClaimed(result));
        Announce();
        return result;
    }

    /// <summary>The claim is marked before this, so the write that holds the reward holds the mark too.</summary>
    void GrantReward(DailyTaskRewardType type, int amount, string reason)
    {
        using var oneWrite = SaveManager.Instance.AsOneWrite();
        if (type == DailyTaskRewardType.HardCurrency)
            DataManager.Instance.GemUpdated(amount);
        else
            DataManager.Instance.MoneyUpdated(amount);
        SaveGameBridge.Persist();
        Tell($"Granted +{amount} {type} ({reason}).");
    }
}

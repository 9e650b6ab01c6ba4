using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>The ways in which a record ends, and who hears of it. Endings nest: one may bring others about.</summary>
sealed class TaskEndings(FlowQueue queue, QuestReports quests, Action startNextBatch)
{
    /// <summary>Reports a record that never started.</summary>
    public void ReportSkipped(RuntimeTask record, TaskSkipReason reason)
    {
        Report(record.TaskData, TaskOutcome.Skipped, reason);
        quests.ReportSkipped(record.TaskData, reason);
    }

    /// <summary>Ends a started record, once, and starts what comes after it.</summary>
    public void Complete(RuntimeTask record, TaskOutcome outcome, TaskSkipReason reason)
    {
        if (record.Completed) return;
        record.Completed = true;
        (outcome, reason) = record.ForcedEnd ?? (outcome, reason);
        queue.Finish(record);

        var task = record.TaskData;
        foreach (var tooLate in queue.ActiveOptional.FindAll(other => other.TaskData.FinishConditionTask == task))
            Force(tooLate, failed: true, TaskSkipReason.Timeout);

        ITaskList.Current?.CompleteTask(task.TaskName, failed: outcome == TaskOutcome.Failed);
        if (outcome == TaskOutcome.Completed && task.HasRunOnceKey)
            DataManager.InstanceIfExists?.MarkTutorialCompleted(task.RunOnceCompletionKey);
        Report(task, outcome, reason);
        quests.ReportEnded(task);
        TaskCompletionLookResolver.TryApply(task, outcome, reason);
        startNextBatch();
    }

    /// <summary>Lets the kind tidy the scene, cancels the body and ends the record with the given outcome.</summary>
    public void Force(RuntimeTask record, bool failed, TaskSkipReason reason)
    {
        if (record.Completed) return;
        var outcome = failed ? TaskOutcome.Failed : TaskOutcome.Completed;
        record.ForcedEnd ??= (outcome, reason);
        record.TaskData.ForceComplete();
        record.Cts?.Cancel();
        Complete(record, outcome, reason);
    }

    /// <summary>Ends the chain of the first started record that belongs to one.</summary>
    public void EndChain(bool failed, TaskSkipReason reason)
    {
        if (queue.Started().Find(record => record.GroupId.Length > 0) is not { GroupId: var chain }) return;

        var remaining = queue.Pending.FindAll(record => record.GroupId == chain);
        queue.Pending.RemoveAll(remaining.Contains);
        foreach (var record in remaining) ReportSkipped(record, TaskSkipReason.ParentChainSkip);
        Log.Info($"SkipOrComplete: Skipping {remaining.Count} remaining tasks in group {chain}");

        foreach (var record in queue.Started().FindAll(record => record.GroupId == chain))
            Force(record, failed, reason);
    }

    static void Report(BaseTaskSo task, TaskOutcome outcome, TaskSkipReason reason)
    {
        FlowBooks.Score(task, outcome, reason);
        EventManager.Trigger(Consts.EventNames.TaskComplete, new TaskComplete(task.TaskName, outcome, reason));
        TaskManager.Instance.NotifyFlightTaskCompleted(task, outcome);
    }
}

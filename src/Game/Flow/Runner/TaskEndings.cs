using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>The ways in which a record ends, and who hears of it. Endings nest: one may bring others about.</summary>
sealed class TaskEndings(FlowQueue queue, QuestReports quests, Action startNextBatch, CancellationToken lifetime)
{
    const float SecondsLeftToPreRoll = 1, SecondsToReadOfALoss = 2;

    int gatherings;
    bool isBatchOwed;
    float quietUntil;

    /// <summary>Seconds for which the player still reads how the last main task was lost.</summary>
    public float QuietSeconds => quietUntil - Clock.Time;

    /// <summary>Until this is disposed, endings start no batch; then they start one between them.</summary>
    public Scope Together()
    {
        var scope = new Scope();
        gatherings++;
        scope.Add(() =>
        {
            gatherings--;
            if (isBatchOwed) MoveOn();
        });
        return scope;
    }

    /// <summary>Reports a record that will never start as if it had been done.</summary>
    public void ReportPassedOver(RuntimeTask record, TaskSkipReason reason)
    {
        var task = record.TaskData;
        FailThoseDueBy(task);
        ITaskList.Current?.CompleteTask(task.TaskName, failed: false);
        Report(task, TaskOutcome.Completed, reason);
        quests.ReportEnded(task);
    }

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
        FailThoseDueBy(task);
        ITaskList.Current?.CompleteTask(task.TaskName, failed: outcome == TaskOutcome.Failed);
        if (outcome == TaskOutcome.Failed) TellOfLoss(task);
        if (outcome == TaskOutcome.Completed && task.HasRunOnceKey)
            SaveGameBridge.MarkTutorialCompleted(task.RunOnceCompletionKey);
        Report(task, outcome, reason);
        quests.ReportEnded(task);
        if (quests.Scene == ESceneType.GameLevel && AddManager.Instance.NotifyTaskCompleted(task.Name))
        {
            MoveOnAfterPreRoll().Forget();
            return;
        }

        TaskCompletionLookResolver.TryApply(task, outcome, reason);
        MoveOn();
    }

    /// <summary>
    /// Lets the kind tidy the scene, cancels the body and ends the record with the given outcome. One that ends by
    /// itself is only hurried, and has that outcome then.
    /// </summary>
    public void Force(RuntimeTask record, bool failed, TaskSkipReason reason)
    {
        if (record.Completed) return;
        var outcome = failed ? TaskOutcome.Failed : TaskOutcome.Completed;
        record.ForcedEnd ??= (outcome, reason);
        record.TaskData.Guard(failed ? record.TaskData.ForceFail : record.TaskData.ForceComplete);
        if (record.TaskData.EndsByItself) return;
        Cancel(record, outcome, reason);
    }

    /// <summary>Cancels the body and ends the record, without any tidying of the scene.</summary>
    public void Cancel(RuntimeTask record, TaskOutcome outcome, TaskSkipReason reason)
    {
        record.ForcedEnd ??= (outcome, reason);
        record.Cts?.Cancel();
        Complete(record, outcome, reason);
    }

    /// <summary>Skips what is left of a chain, and forces what has started.</summary>
    public void EndChain(string chain, bool failed, TaskSkipReason reason)
    {
        if (chain == "") return;
        var skipped = SkipPendingSteps(chain, TaskSkipReason.ParentChainSkip);
        Log.Info($"SkipOrComplete: Skipping {skipped} remaining tasks in group {chain}");

        foreach (var record in queue.Started().FindAll(record => record.GroupId == chain))
            Force(record, failed, reason);
    }

    /// <summary>Gives a chain up: its pending steps are skipped, and its started ones fail or are skipped.</summary>
    public void DropChain(string chain, TaskOutcome outcome, TaskSkipReason reason)
    {
        using var together = Together();
        SkipPendingSteps(chain, reason);
        foreach (var record in queue.Started().FindAll(record => record.GroupId == chain))
        {
            if (outcome == TaskOutcome.Failed) Force(record, failed: true, reason);
            else Cancel(record, outcome, reason);
        }
    }

    int SkipPendingSteps(string chain, TaskSkipReason reason)
    {
        var remaining = queue.Pending.FindAll(record => record.GroupId == chain);
        queue.Pending.RemoveAll(remaining.Contains);
        foreach (var record in remaining) ReportSkipped(record, reason);
        return remaining.Count;
    }

    void FailThoseDueBy(BaseTaskSo task)
    {
        foreach (var tooLate in queue.ActiveOptional.FindAll(other => other.TaskData.FinishConditionTask == task))
            Force(tooLate, failed: true, TaskSkipReason.Timeout);
    }

    void TellOfLoss(BaseTaskSo task)
    {
        if (task.LostDescription == "") return;
        ITaskList.Current?.UpdateTaskDescription(task.TaskName, task.LostDescription);
        if (!task.IsOptional) quietUntil = Clock.Time + SecondsToReadOfALoss;
    }

    void MoveOn()
    {
        isBatchOwed = gatherings > 0;
        if (!isBatchOwed) startNextBatch();
    }

    async Task MoveOnAfterPreRoll()
    {
        await Wait.Seconds(SecondsLeftToPreRoll, lifetime);
        MoveOn();
    }

    static void Report(BaseTaskSo task, TaskOutcome outcome, TaskSkipReason reason)
    {
        FlowBooks.Score(task, outcome, reason);
        EventManager.Trigger(new TaskComplete(task.TaskName, outcome, reason));
        TaskManager.Instance.NotifyFlightTaskCompleted(task, outcome);
    }
}

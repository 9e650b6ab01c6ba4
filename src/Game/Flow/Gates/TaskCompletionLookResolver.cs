using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>Turns the player's view to the next piece of work, where a task asks for it.</summary>
public static class TaskCompletionLookResolver
{
    /// <summary>
    /// Acts only when the player has really done the task: not after a skip, a failure or a forced end.
    /// </summary>
    public static void TryApply(BaseTaskSo task, TaskOutcome outcome, TaskSkipReason reason)
    {
        if (outcome != TaskOutcome.Completed || reason != TaskSkipReason.None || !task.LookAtOnComplete) return;
        if (TaskTypes.Find(task.LookAtObjectTypeName) is not { } type) return;
        ITaskStage.Current?.TurnPlayerTo(type, task.LookAtDuration, task.LookAtHeightOffset);
    }
}

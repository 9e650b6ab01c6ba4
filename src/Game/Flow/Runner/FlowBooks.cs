using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Flow;

/// <summary>What a flow writes into the flight's books: satisfaction, progress and duration.</summary>
static class FlowBooks
{
    /// <summary>
    /// Clears the books for a new flow and keeps the summary's progress up to date while the scope lasts.
    /// </summary>
    public static void Open(TaskFlowSO flow, bool applyAirportTickets, Scope scope)
    {
        var manager = TaskManager.Instance;
        var summary = FlightEndSummaryTracker.Instance;
        manager.FlightProgressChanged += summary.SetFlightTaskProgress;
        scope.Add(() => manager.FlightProgressChanged -= summary.SetFlightTaskProgress);

        var data = DataManager.Instance;
        FlightScore.Current.Reset();
        summary.ResetForNewFlight();
        data.RegisterTaskFlowPotentialSatisfactionTypes(flow);
        if (applyAirportTickets) FlightScore.Current.ScoreTickets();

        // The bar may be hidden just now, and then it has not named its bounds itself.
        var bar = World.All<IFlightProgressBar>(includeInactive: true)
            .Find(info => info is { ProgressStartTask: not null, ProgressEndTask: not null });
        if (bar is not null) manager.ConfigureFlightProgressBounds(bar.ProgressStartTask, bar.ProgressEndTask);
        manager.ResetFlightProgress();
        var levels = LevelManager.Instance.Database;
        if (flow != levels.CharacterRoomTasks && flow != levels.GateTasks)
            manager.InitializeFlightProgressRange(flow.Tasks);
    }

    /// <summary>
    /// Scores a task's outcome. Only a task that the player could have done and didn't costs anything.
    /// </summary>
    public static void Score(BaseTaskSo task, TaskOutcome outcome, TaskSkipReason reason)
    {
        if (!task.TryGetSatisfactionType(out var type) || IsScoredByInteractions(type)) return;

        if (outcome == TaskOutcome.Completed)
            FlightScore.Current.AddMany(type, 1);
        else if (reason is TaskSkipReason.None or TaskSkipReason.Timeout or TaskSkipReason.ForceComplete)
            FlightScore.Current.Miss(type, 1);
    }

    /// <summary>The flow has drained.</summary>
    public static void Close()
    {
        FlightEndSummaryTracker.Instance.SetFlightTaskProgress(1);
        DataManager.Instance.EndLastFlightDurationTimer();
    }

    static bool IsScoredByInteractions(SatisfactionType type) =>
        type is Greeting or Farewell or CollectTrash or ExtinguishFire or TurbulenceFirstAid or GiveVomitBag
            or PilotFirstAidKit or SatisfactionType.DutyFree
        || Extra.All.Any(extra => extra.Score == type);
}

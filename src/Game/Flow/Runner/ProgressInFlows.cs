using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>What the player's progress means for a flow of tasks, and what a flow means for the score.</summary>
public static class ProgressInFlows
{
    extension(DataManager data)
    {
        /// <summary>Whether the briefing offers to double the budget.</summary>
        public bool IsX2ContentMoneyRewardedUnlocked =>
            FlightContentTaskGate.IsX2ContentMoneyRewardedUnlocked(data.SceneLevel);

        /// <summary>Whether a task belongs to content that the player has not reached yet.</summary>
        public bool ShouldSkipInFlightContentTask(BaseTaskSo task) =>
            !data.IsCelebrityFlight && FlightContentTaskGate.ShouldSkipForLevel(task, data.SceneLevel);

        /// <summary>The last page of the briefing that the player may see.</summary>
        public int GetLastUnlockedBriefingPageIndex(int maxPageIndex) => data.IsCelebrityFlight
            ? maxPageIndex
            : FlightContentTaskGate.GetLastUnlockedBriefingPageIndex(data.SceneLevel, maxPageIndex);

        /// <summary>Tells the ledger what a flight's flow can score, and sizes the satisfaction bar by it.</summary>
        public void RegisterTaskFlowPotentialSatisfactionTypes(TaskFlowSO? flow)
        {
            var authored = LevelManager.Instance.ActiveLevel?.MaxSatisfactionPotential ?? 0;
            var score = FlightScore.Current;
            if (flow is null) score.PlanNothing();
            else score.Plan(flow.GetPotentialSatisfactionTypes(), flow.Tasks.SelectMany(ScoredIn), authored);
        }

        /// <summary>Notes that a task has started, so that its result has become possible.</summary>
        public void RegisterActivatedPotentialFromTask(BaseTaskSo task, bool includeSelf, bool includeInnerGroupTasks)
        {
            if (includeSelf && task.TryGetSatisfactionType(out var type)) FlightScore.Current.MakePossible(type);
            if (!includeInnerGroupTasks || task is not TaskGroupSO group) return;
            foreach (var inner in group.InnerTasks.OfType<BaseTaskSo>())
                data.RegisterActivatedPotentialFromTask(inner, includeSelf: true, includeInnerGroupTasks: true);
        }
    }

    static IEnumerable<SatisfactionType> ScoredIn(BaseTaskSo? task)
    {
        if (task is TaskGroupSO group) return group.InnerTasks.SelectMany(ScoredIn);
        return task is not null && task.TryGetSatisfactionType(out var type) ? [type] : [];
    }
}

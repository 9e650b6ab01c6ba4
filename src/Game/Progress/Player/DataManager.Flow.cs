using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Progress;

// What the player's progress means for a flow of tasks, and what a flow means for the ledger.
public sealed partial class DataManager
{
    /// <summary>Whether the briefing offers to double the budget.</summary>
    public bool IsX2ContentMoneyRewardedUnlocked => FlightContentTaskGate.IsX2ContentMoneyRewardedUnlocked(SceneLevel);

    /// <summary>Whether a task belongs to content that the player has not reached yet.</summary>
    public bool ShouldSkipInFlightContentTask(BaseTaskSo task) =>
        !IsCelebrityFlight && FlightContentTaskGate.ShouldSkipForLevel(task, SceneLevel);

    /// <summary>The last page of the briefing that the player may see.</summary>
    public int GetLastUnlockedBriefingPageIndex(int maxPageIndex) => IsCelebrityFlight
        ? maxPageIndex
        : FlightContentTaskGate.GetLastUnlockedBriefingPageIndex(SceneLevel, maxPageIndex);

    /// <summary>Tells the ledger what a flight's flow can score, and sizes the satisfaction bar by it.</summary>
    public void RegisterTaskFlowPotentialSatisfactionTypes(TaskFlowSO? flow)
    {
        if (flow is null)
        {
            ledger.SetPotentialTypes([]);
            HudSatisfactionEstimatedMax = 0;
            return;
        }

        RegisterPotential(flow.GetPotentialSatisfactionTypes(), flow.Tasks.SelectMany(TypesOfSingleTasks));
    }

    /// <summary>Notes that a task has started, so that its result has become possible.</summary>
    public void RegisterActivatedPotentialFromTask(BaseTaskSo task, bool includeSelf, bool includeInnerGroupTasks)
    {
        if (includeSelf && task.TryGetSatisfactionType(out var type))
            RegisterActivatedPotential(type);

        if (includeInnerGroupTasks && task is TaskGroupSO group)
        {
            foreach (var inner in group.InnerTasks.OfType<BaseTaskSo>())
                RegisterActivatedPotentialFromTask(inner, includeSelf: true, includeInnerGroupTasks: true);
        }
    }

    static IEnumerable<SatisfactionType> TypesOfSingleTasks(BaseTaskSo? task)
    {
        if (task is TaskGroupSO group)
            return group.InnerTasks.SelectMany(TypesOfSingleTasks);
        return task is not null && task.TryGetSatisfactionType(out var type) ? [type] : [];
    }
}

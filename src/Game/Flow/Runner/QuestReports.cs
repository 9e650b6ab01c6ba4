using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>Reports ended tasks as quests: numbered in a flight, unnumbered in the room, and not elsewhere.</summary>
sealed class QuestReports
{
    /// <summary>The skips after which the player is as far as if the task had been done.</summary>
    static readonly TaskSkipReason[] CountAsDone =
    [
        TaskSkipReason.ForceComplete, TaskSkipReason.SkillRequirement, TaskSkipReason.ParentChainSkip,
        TaskSkipReason.ContentNotPurchased, TaskSkipReason.AdSkip, TaskSkipReason.SpecialRequestAdOnlyPath,
    ];

    int number;

    /// <summary>The kind of scene whose flow is run.</summary>
    public ESceneType Scene { get; set; }

    public void ReportEnded(BaseTaskSo task)
    {
        if (task.TaskName.Length == 0) return;
        if (Scene == ESceneType.GameLevel)
            AnalyticsService.LogQuestComplete(DataManager.Instance.SceneLevel, ++number, task.TaskName);
        else if (Scene == ESceneType.CharacterRoom)
            AnalyticsService.LogQuestCompleteUnordered(task.TaskName);
    }

    /// <summary>For a task that never started; of a group, each step is reported.</summary>
    public void ReportSkipped(BaseTaskSo task, TaskSkipReason reason)
    {
        if (!CountAsDone.Contains(reason)) return;
        foreach (var step in TaskGroupSO.Unfold([task]).Where(step => step is not TaskGroupSO)) ReportEnded(step);
    }
}

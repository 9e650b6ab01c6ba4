using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>How many of today's tasks are claimed, on their panel and on their tile.</summary>
public sealed class DailyTaskTally : Component
{
    /// <summary>Shown while a task can be claimed, or today's have not been looked at.</summary>
    [Authored] SceneObject? notification;

    [Child] Label tallyText = null!;
    [Child] Bar tallyFill = null!;

    protected override void OnEnable()
    {
        EventManager.Subscribe<DailyTasksStateChanged>(_ => Refresh(), WhileEnabled);
        EventManager.Subscribe<UiUnlockStateChanged>(_ => Refresh(), WhileEnabled);
        Refresh();
    }

    void Refresh()
    {
        var state = DailyTaskService.Instance.State;
        var (claimed, count) = (state.Tasks.Count(task => task.Claimed), state.Tasks.Count);
        tallyText.Text = $"{claimed}/{count}";
        tallyFill.Value = (float)claimed / Math.Max(1, count);
        notification?.SetActive(DataManager.Instance.IsDailyTasksUnlocked
            && (!state.HasOpenedPanelToday || state.Tasks.Exists(task => task.CanClaim)));
    }
}

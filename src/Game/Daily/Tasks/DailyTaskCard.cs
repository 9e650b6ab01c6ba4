using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>One of today's tasks: how far it has come, what it pays, and the way to either.</summary>
public sealed class DailyTaskCard : Component
{
    [Child(".")] Element card = null!;
    [Child] Element iconTile = null!;
    [Child] Image iconImage = null!;
    [Child] Label titleText = null!;
    [Child] Label progressText = null!;
    [Child] Bar progressFill = null!;
    [Child] Label rewardAmountText = null!;
    [Child] SceneObject unclaimedRoot = null!;
    [Child] SceneObject claimedBadge = null!;
    [Child] Button goButton = null!;
    [Child] Button claimButton = null!;

    int index = -1;

    /// <summary>The player wants to go and do it.</summary>
    public Action? OnGoPressed { get; set; }

    static DailyTaskService Service => DailyTaskService.Instance;

    public void Bind(int taskIndex, DailyTaskInstance task)
    {
        index = taskIndex;
        var definition = Service.Pool.Tasks.Find(known => known.TaskId == task.TaskId);
        titleText.Text = definition is { DisplayName: not "" } ? definition.DisplayName : $"{task.TaskType}";
        iconImage.Sprite = definition?.GetIcon(task.IsCompleted) ?? iconImage.Sprite;
        iconTile.SetClass("three-stars", task.IsCompleted);
        progressText.Text = $"{task.CurrentProgress}/{task.TargetCount}";
        progressFill.Value = (float)task.CurrentProgress / task.TargetCount;
        rewardAmountText.Text = $"+{task.RewardAmount}";
        rewardAmountText.Icon = Service.Pool.GetRewardIcon(task.RewardType);

        card.SetClass("claimed-prize", task.Claimed);
        unclaimedRoot.SetActive(!task.Claimed);
        claimedBadge.SetActive(task.Claimed);
        goButton.Object.SetActive(!task.IsCompleted);
        claimButton.Object.SetActive(task.CanClaim);
    }

    protected override void OnCreate()
    {
        goButton.Clicked.Add(() => OnGoPressed?.Invoke());
        claimButton.Clicked.Add(Claim);
    }

    void Claim()
    {
        if (Service.ClaimTask(index).Success)
            ESoundType.Purchase.Play();
    }
}

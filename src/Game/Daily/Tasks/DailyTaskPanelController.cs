using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The tablet's screen of today's tasks and of the bonus for all of them.</summary>
public sealed class DailyTaskPanelController : Component
{
    /// <summary>One task.</summary>
    [Authored] Template cardTemplate = null!;

    /// <summary>The tick that stands for a task beside the bonus.</summary>
    [Authored] Template tickTemplate = null!;

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SceneObject cardList = null!;
    [Child] SceneObject tickList = null!;
    [Child] ResetCountdown resetClock = null!;
    [Child] Label dailyBonusAmountText = null!;
    [Child] SceneObject completeAllToClaimArea = null!;
    [Child] SceneObject alreadyClaimedArea = null!;
    [Child] Button chestButton = null!;
    [Child] Button refreshButton = null!;
    [Child] SceneObject rule = null!, claimFirst = null!;

    readonly List<DailyTaskCard> cards = [];
    readonly List<Image> ticks = [];

    static DailyTaskService Service => DailyTaskService.Instance;

    public void Open()
    {
        IGuidedTour.ReportDeed(TourKeys.DailyTasksButton);
        panelAnimator.OpenInFront();
    }

    public void Close() => panelAnimator.Close();

    protected override void OnCreate()
    {
        resetClock.SecondsLeft = Service.GetSecondsUntilNextReset;
        chestButton.Clicked.Add(ClaimBonus);
        refreshButton.Clicked.Add(() =>
        {
            // Tasks drawn for a day that is over would be gone at the next look.
            CatchUp().Forget();
            Service.RequestRefreshTasksWithRewardedAd();
        });
    }

    protected override void OnEnable()
    {
        EventManager.Subscribe<DailyTasksStateChanged>(_ => Refresh(), WhileEnabled);
        Refresh();
        CatchUp().Forget();
    }

    /// <summary>Midnight may have passed since the game began, and have brought tasks that count as seen now too.</summary>
    static async Task CatchUp()
    {
        Service.MarkPanelOpened();
        await Service.CatchUpWithTodayAsync();
        Service.MarkPanelOpened();
    }

    static void ClaimBonus()
    {
        if (Service.ClaimAllTasksBonus().Success)
            ESoundType.MissionCompleted1.Play();
    }

    void Refresh()
    {
        var (state, pool) = (Service.State, Service.Pool);
        cards.ShowEach(state.Tasks.Index(), cardTemplate, cardList, (card, task) =>
        {
            card.Bind(task.Index, task.Item);
            card.OnGoPressed = Close;
        });
        ticks.ShowEach(state.Tasks, tickTemplate, tickList, (tick, task) => tick.SetClass("unticked", !task.Claimed));

        dailyBonusAmountText.Text = $"+{pool.AllTasksBonusAmount}";
        dailyBonusAmountText.Icon = pool.GetRewardIcon(pool.AllTasksBonusRewardType);
        alreadyClaimedArea.SetActive(state.AllTasksBonusClaimed);
        chestButton.Object.SetActive(Service.CanClaimAllBonus);
        completeAllToClaimArea.SetActive(!state.AllTasksBonusClaimed && !Service.CanClaimAllBonus);

        refreshButton.Interactable = Service.CanRefreshToday && !Service.CanClaim;
        claimFirst.SetActive(Service.CanRefreshToday && Service.CanClaim);
        rule.SetActive(!claimFirst.IsActiveSelf);
    }
}

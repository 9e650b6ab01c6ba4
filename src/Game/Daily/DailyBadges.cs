using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>The marks on the tablet's tiles that say where today still has something to give.</summary>
public sealed class DailyBadges : Component
{
    /// <summary>On the wheel's tile.</summary>
    [Authored] SceneObject wheelNotification = null!;

    /// <summary>On the shop's tile.</summary>
    [Authored] SceneObject shopNotification = null!;

    /// <summary>On the daily reward's tile.</summary>
    [Authored] SceneObject dailyRewardNotification = null!;

    // Midnight is no event, so it keeps looking.
    protected override void OnEnable()
    {
        DailyWheelSystem.Instance.OnAvailabilityChanged.Listen(WhileEnabled, Refresh);
        EventManager.Subscribe<DailyRewardStateChanged>(_ => Refresh(), WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.StoreClosed, Refresh, WhileEnabled);
        Run(Ticking.EverySecond(Refresh));
    }

    void Refresh()
    {
        var wheel = DailyWheelSystem.Instance;
        wheelNotification.SetActive(wheel.IsAvailable);
        shopNotification.SetActive(wheel.IsAvailable || AdLadderRules.HasStepsLeft(wheel.Time.DayNumber));
        dailyRewardNotification.SetActive(
            DataManager.Instance.IsDailyRewardUnlocked && DailyRewardService.Instance.CanClaimToday());
    }
}

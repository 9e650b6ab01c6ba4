/*
 * Turns the tablet's four notification marks on or off from the current progress data. Refresh
 * keeps no state and works out all four afresh, so the three change sources hooked up in OnStart
 * can call it in any order.
 */
using Sunmerra.Progress;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Hub;

/// <summary>The marks on the tablet's tiles that say where something is waiting.</summary>
public sealed class TabletBadges : Component
{
    [Child] SceneObject jobsNotificationBadge = null!;
    [Child] SceneObject skillsNotificationBadge = null!;
    [Child] SceneObject mailNotificationBadge = null!;
    [Child] SceneObject mapNotificationBadge = null!;

    /// <summary>Shows each badge whose tile is unlocked and has something to offer.</summary>
    public void Refresh()
    {
        var player = DataManager.Instance;
        // The unlock test comes first, so a locked tile stays unmarked and its search for an offer
        // is skipped.
        jobsNotificationBadge.SetActive(player.IsJobsUnlocked && player.HasAnyApplyableJob());
        skillsNotificationBadge.SetActive(player.IsSkillsUnlocked && SkillManager.Instance.HasAnyAffordableSkill());
        mailNotificationBadge.SetActive(player.IsMailUnlocked && MailManager.Instance.HasUnreadMails());
        mapNotificationBadge.SetActive(
            SaveGameBridge.IsUiUnlock(UiUnlocks.MapRouteUnlocked) && WorldMapCollectionService.HasAnyClaimableRegion());
    }

    protected override void OnStart()
    {
        // The subscriptions are bound to WhileAlive, so no matching removal is written here.
        CareerChanges.Watch(WhileAlive, Refresh);
        MailManager.Instance.Watch(WhileAlive, Refresh);
        WorldMapCollectionService.StateChanged.Listen(WhileAlive, Refresh);
    }
}

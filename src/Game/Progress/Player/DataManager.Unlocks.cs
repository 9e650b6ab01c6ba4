using Sunmerra.Core;
using Keys = Sunmerra.Core.Consts.PlayerPrefKeys.UiUnlocks;

namespace Sunmerra.Progress;

// The saved switches by which the hub shows its features one by one.
public sealed partial class DataManager
{
    public bool IsJobsUnlocked => IsUiUnlocked(Keys.JobsUnlocked);

    public bool IsMailUnlocked => IsUiUnlocked(Keys.MailUnlocked);

    public bool IsSkillsUnlocked => IsUiUnlocked(Keys.SkillsUnlocked);

    public bool IsMapUnlocked => IsUiUnlocked(Keys.MapUnlocked);

    public bool IsMoneyUiUnlocked => IsUiUnlocked(Keys.MoneyUiUnlocked);

    public bool IsDailyTasksUnlocked => IsUiUnlocked(Keys.DailyTasksUnlocked);

    public bool IsDailyRewardUnlocked => IsUiUnlocked(Keys.DailyRewardUnlocked);

    public bool IsOffersPanelUnlocked => IsUiUnlocked(Keys.OffersPanelUnlocked);

    /// <summary>False for an unknown key.</summary>
    public bool IsUiUnlocked(string unlockKey) => SaveGameBridge.IsUiUnlock(unlockKey);

    /// <summary>Only a real change is saved and announced; an unknown key changes nothing.</summary>
    public void SetUiUnlock(string unlockKey, bool unlocked)
    {
        if (IsUiUnlocked(unlockKey) == unlocked)
            return;
        SaveGameBridge.SetUiUnlock(unlockKey, unlocked);
        if (IsUiUnlocked(unlockKey) == unlocked)
            EventManager.Trigger(new UiUnlockStateChanged(unlockKey, unlocked));
    }
}

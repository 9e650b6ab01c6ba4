using Sunmerra.Core;
using Keys = Sunmerra.Core.Consts.PlayerPrefKeys.UiUnlocks;

namespace Sunmerra.Progress;

// The saved switches by which the hub shows its features one by one.
public sealed partial class DataManager
{
    public bool IsJobsUnlocked => SaveGameBridge.IsUiUnlock(Keys.JobsUnlocked);

    public bool IsMailUnlocked => SaveGameBridge.IsUiUnlock(Keys.MailUnlocked);

    public bool IsSkillsUnlocked => SaveGameBridge.IsUiUnlock(Keys.SkillsUnlocked);

    public bool IsDailyTasksUnlocked => SaveGameBridge.IsUiUnlock(Keys.DailyTasksUnlocked);

    public bool IsDailyRewardUnlocked => SaveGameBridge.IsUiUnlock(Keys.DailyRewardUnlocked);

    /// <summary>Only a real change is saved and announced; an unknown key changes nothing.</summary>
    public void SetUiUnlock(string unlockKey, bool unlocked)
    {
        if (SaveGameBridge.IsUiUnlock(unlockKey) == unlocked)
            return;
        SaveGameBridge.SetUiUnlock(unlockKey, unlocked);
        if (SaveGameBridge.IsUiUnlock(unlockKey) == unlocked)
            EventManager.Trigger(new UiUnlockStateChanged(unlockKey, unlocked));
    }

    // Nothing here calls what follows.

    public bool IsMapUnlocked => SaveGameBridge.IsUiUnlock(Keys.MapUnlocked);

    public bool IsMoneyUiUnlocked => SaveGameBridge.IsUiUnlock(Keys.MoneyUiUnlocked);

    public bool IsOffersPanelUnlocked => SaveGameBridge.IsUiUnlock(Keys.OffersPanelUnlocked);
}

/*
 * Copies settings, progress, tutorials and daily state from Preferences into a SaveData in memory;
 * nothing here writes that record to disk. Apply runs one helper per area, and they share only the
 * record passed to them. A read falls back either to the value already in the record or to a
 * literal, so the record must still hold its defaults when Apply begins. A changed key name raises
 * no error: the fallback is simply taken.
 */
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Sunmerra.Progress;

/// <summary>Carries what older builds kept in the stored settings over into a first save. It only reads them.</summary>
public static class SaveDataPlayerPrefsSeed
{
    /// <summary>Fills a newly made record; where a key is missing, the record's own default stays.</summary>
    public static void Apply(SaveData data)
    {
        data.LastSavedUtcTicks = Clock.UtcNow.Ticks;
        ApplySettings(data);
        ApplyProgress(data);
        ApplyAirlineCareer(data);
        ApplyTutorials(data);
        // Each key serves twice, as the name of the stored setting and as the selector of the
        // record's field, so a key added to UiUnlockFields is read here as well.
        foreach (var key in UiUnlockFields.Keys)
            UiUnlockFields.Set(data, key, Preferences.GetInt(key, 0));
        ApplyDailySystems(data);

        data.ProfilePhotoLatestPath = Preferences.GetString("ProfilePhotoLatestPath", "");
        data.ProfilePhotoPreviousPath = Preferences.GetString("ProfilePhotoPreviousPath", "");
        data.ServerTimeLastSeenUtc = Preferences.GetString("ServerTime.LastSeenUtc", "");
        data.MailDataJson = Preferences.GetString("Mail_Data", "");
    }

    static void ApplySettings(SaveData data)
    {
        // The record's own value is the fallback: without a stored key SensitivityX stays 0.5,
        // where a literal 0 would stop the look control.
        data.SensitivityX = Preferences.GetFloat(Settings.SensitivityX, data.SensitivityX);
        data.SensitivityY = Preferences.GetFloat(Settings.SensitivityY, data.SensitivityY);
        data.MoveSpeed = Preferences.GetFloat(Settings.MoveSpeed, data.MoveSpeed);
        data.MusicVolume = Preferences.GetFloat(Settings.MusicVolume, data.MusicVolume);
        data.SfxVolume = Preferences.GetFloat(Settings.SFXVolume, data.SfxVolume);
        data.SoundsEnabled = Preferences.GetInt(Settings.SoundsEnabled, data.SoundsEnabled);
        data.VibrationEnabled = Preferences.GetInt(Settings.VibrationEnabled, data.VibrationEnabled);
        data.JoystickEnabled = Preferences.GetInt(Settings.JoystickEnabled, data.JoystickEnabled);
        data.ResetPlayerPrefsMarker = Preferences.GetInt(Settings.ResetPlayerPrefs, 0);
    }

    static void ApplyProgress(SaveData data)
    {
        data.Level = Preferences.GetInt(PlayerDatas.Level, 0);
        data.Xp = Preferences.GetInt(PlayerDatas.XP, 0);
        data.Money = Preferences.GetFloat(PlayerDatas.Money, 0);
        data.Gem = Preferences.GetInt(PlayerDatas.Gem, 0);
        data.AirlineCompany =
            Preferences.GetInt(PlayerDatas.AirlineCompany, (int)AirlineCompanies.NortheasternAirlines);
        // Flights count from 1, so the fallback is the record's 1 and not 0.
        data.SceneLevel = Preferences.GetInt(PlayerDatas.SceneLevel, data.SceneLevel);
        data.SafetyBriefingTimelineIndex = Preferences.GetInt(PlayerDatas.SafetyBriefingTimelineIndex, 0);
        data.PlayerName = SaveGameBridge.TidyName(Preferences.GetString(PlayerDatas.PlayerName, ""));
        data.WelcomeMailSent = Preferences.GetInt(PlayerDatas.WelcomeMailSent, 0);
    }

    /// <summary>
    /// Replaces the list with one entry per airline. The key is the enum member's name followed by
    /// a suffix, so renaming a member loses its stored state. Only exactly 1 counts as true; a
    /// stored 2 gives false.
    /// </summary>
    static void ApplyAirlineCareer(SaveData data) => data.AirlineCareer =
    [
        .. Enum.GetValues<AirlineCompanies>().Select(airline => new AirlineCareerEntry
        {
            Airline = (int)airline,
            Deleted = Preferences.GetInt(airline + PlayerDatas.Deleted, 0) == 1,
            Applied = Preferences.GetInt(airline + PlayerDatas.Applied, 0) == 1,
        }),
    ];

    static void ApplyTutorials(SaveData data)
    {
        data.MovementTutorialCompleted = Preferences.GetInt(Tutorials.MovementTutorial, 0);
        data.SafetyBriefingQteHandCompleted = Preferences.GetInt(Tutorials.SafetyBriefingQteHand, 0);
        data.PlaythroughCount = Preferences.GetInt(Tutorials.PlaythroughCount, 0);
        // The setting's key doubles as the tutorial's id. The id is appended, so a second run on
        // the same record would list it twice.
        if (data.MovementTutorialCompleted == 1)
            data.CompletedTutorialIds.Add(Tutorials.MovementTutorial);
        if (data.SafetyBriefingQteHandCompleted == 1)
            data.CompletedTutorialIds.Add(Tutorials.SafetyBriefingQteHand);
    }

    static void ApplyDailySystems(SaveData data)
    {
        data.DailyReward = LoadJson<DailyRewardState>(DailyRewards.State);
        data.VipOutfitActiveId = Preferences.GetString(DailyRewards.VipOutfitActiveId, "");
        data.DailyTasks = LoadJson<DailyTaskState>(DailyTasks.State);
        // Keeps -1 for a missing key, so that "never" is not mistaken for day 0.
        data.AdLadderDayStamp = Preferences.GetInt(AdLadder.DayStamp, data.AdLadderDayStamp);
        data.AdLadderWatchedCount = Preferences.GetInt(AdLadder.WatchedCount, 0);
        data.DailyWheelLastSpinDay = Preferences.GetString("DailyWheel_LastSpinDayV2", "");
        data.DailyWheelNoAdsUntilUtcTicks =
            Preferences.GetString("DailyWheel_NoAdsUntilUtcTicks", data.DailyWheelNoAdsUntilUtcTicks);
    }

    /// <summary>
    /// A null from SaveJson.Read becomes a new T, so the daily states are never null and start from
    /// their own defaults, such as LastClaimDayNumber -1.
    /// </summary>
    static T LoadJson<T>(string key) where T : class, new() =>
        SaveJson.Read<T>(Preferences.GetString(key, "")) ?? new T();
}

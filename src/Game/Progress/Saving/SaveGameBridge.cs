namespace Sunmerra.Progress;

/// <summary>
/// Typed access to the live saved record. What changes the record also saves it. While no record is loaded,
/// readers get neutral answers and writers do nothing.
/// </summary>
public static partial class SaveGameBridge
{
    const int LookSettingsWereReset = 3;

    /// <summary>Whether a record is loaded.</summary>
    public static bool IsReady => Data is not null;

    /// <summary>The live record, for callers that change several fields and then call <see cref="Persist"/>.</summary>
    public static SaveData? Data => SaveManager.InstanceIfExists?.Data;

    /// <summary>Stamps the record and has it written.</summary>
    public static void Persist()
    {
        if (SaveManager.InstanceIfExists is not { } manager)
        {
            Log.Warning("The progress is not saved, for there is no SaveManager.");
            return;
        }

        manager.Data.LastSavedUtcTicks = Clock.UtcNow.Ticks;
        manager.Save();
    }

    /// <summary>Resets the look sensitivities of older builds, whose scale was another, once per save.</summary>
    public static void ApplyLegacySettingsMigrationIfNeeded()
    {
        if (Data is not { ResetPlayerPrefsMarker: < LookSettingsWereReset } data)
            return;

        data.SensitivityX = data.SensitivityY = SaveData.DefaultSensitivity;
        data.ResetPlayerPrefsMarker = LookSettingsWereReset;
        Persist();
    }

    /// <summary>The player's name.</summary>
    public static string GetPlayerName() => TidyName(Data?.PlayerName);

    /// <summary>Stores a name, trimmed; a blank one becomes the default.</summary>
    public static void SetPlayerName(string? name) => Change(data => data.PlayerName = TidyName(name));

    /// <summary>Level-end screens reached so far.</summary>
    public static int GetPlaythroughCount() => Math.Max(0, Data?.PlaythroughCount ?? 0);

    /// <summary>Stores the count, at least 0, and returns it.</summary>
    public static int SetPlaythroughCount(int value)
    {
        Change(data => data.PlaythroughCount = Math.Max(0, value));
        return Data?.PlaythroughCount ?? value;
    }

    /// <summary>Whether a part of the hub's menu is open; false for an unknown key.</summary>
    public static bool IsUiUnlock(string key) => Data is { } data && UiUnlockFields.Get(data, key) == 1;

    /// <summary>Opens or closes a part of the hub's menu.</summary>
    public static void SetUiUnlock(string key, bool unlocked) =>
        Change(data => UiUnlockFields.Set(data, key, Flag(unlocked)));

    /// <summary>Whether an interstitial has ever been shown.</summary>
    public static bool IsInterstitialShownOnce() => Data?.InterstitialShownOnce == 1;

    /// <summary>Stores whether an interstitial has ever been shown.</summary>
    public static void SetInterstitialShownOnce(bool shown) => Change(data => data.InterstitialShownOnce = Flag(shown));

    /// <summary>Whether the delay before the first interstitial is over.</summary>
    public static bool IsInterstitialInitialDelayElapsed() => Data?.InterstitialInitialDelayElapsed == 1;

    /// <summary>Stores whether the delay before the first interstitial is over.</summary>
    public static void SetInterstitialInitialDelayElapsed(bool elapsed) =>
        Change(data => data.InterstitialInitialDelayElapsed = Flag(elapsed));

    /// <summary>Whether the record holds a state of the daily reward.</summary>
    public static bool HasDailyRewardState() => IsReady;

    /// <summary>The live state of the daily reward; change it, then call <see cref="Persist"/>.</summary>
    public static DailyRewardState GetDailyRewardState() => Data?.DailyReward ?? new();

    /// <summary>The live state of the daily tasks; change it, then call <see cref="Persist"/>.</summary>
    public static DailyTaskState GetDailyTaskState() => Data?.DailyTasks ?? new();

    /// <summary>A name as it is stored: trimmed, and the default in place of a blank.</summary>
    internal static string TidyName(string? name)
    {
        const int MostLetters = 200;
        if (string.IsNullOrWhiteSpace(name)) return SaveData.DefaultPlayerName;
        var trimmed = name.Trim();
        return trimmed.Length <= MostLetters ? trimmed : string.Concat(trimmed.EnumerateRunes().Take(MostLetters));
    }

    static int Flag(bool isSet) => isSet ? 1 : 0;

    static void Change(Action<SaveData> change)
    {
        if (Data is not { } data)
            return;

        change(data);
        Persist();
    }

    static void AddOnce<T>(List<T>? list, T entry)
    {
        if (list is null || list.Contains(entry))
            return;

        list.Add(entry);
        Persist();
    }

    // Nothing here calls what follows.

    /// <summary>Replaces the state of the daily reward; null starts it anew.</summary>
    public static void SetDailyRewardState(DailyRewardState? state) =>
        Change(data => data.DailyReward = state ?? new());

    /// <summary>Replaces the state of the daily tasks; null starts it anew.</summary>
    public static void SetDailyTaskState(DailyTaskState? state) => Change(data => data.DailyTasks = state ?? new());
}

using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>Turns the player's flight number into the level in play.</summary>
[Order(-90)]
public sealed class LevelManager : PersistentSingleton<LevelManager>
{
    /// <summary>Raised when a level has been applied to the scene that was already there.</summary>
    public event Action<LevelSO>? LevelApplied;

    /// <summary>All levels.</summary>
    [Authored] public LevelDatabaseSO Database { get; init; } = null!;

    /// <summary>A level chosen by hand; it holds over the flight number until the player is back in the hub.</summary>
    public LevelSO? PendingLevel { get; set; }

    /// <summary>Whether the greeting point shows its list of suspects: only until the first flight is routed.</summary>
    public bool SuspectMode { get; set; } = true;

    /// <summary>The level of a celebrity flight.</summary>
    public LevelSO? CelebrityLevel => Database.CelebrityFlightLevel;

    /// <summary>Whether the celebrity level takes the place of the one that is due.</summary>
    public bool IsCelebrityFlightActive =>
        CelebrityLevel is not null && DataManager.InstanceIfExists?.IsCelebrityFlight == true;

    /// <summary>The index of the level that is due.</summary>
    public int CurrentLevelIndex => Database.GetProgressionIndex(DataManager.InstanceIfExists?.SceneLevel ?? 1);

    /// <summary>The level that is due.</summary>
    public LevelSO? CurrentLevel => GetLevel(CurrentLevelIndex);

    /// <summary>The level in play: the celebrities', else the one chosen by hand, else the one that is due.</summary>
    public LevelSO? ActiveLevel => IsCelebrityFlightActive ? CelebrityLevel : PendingLevel ?? CurrentLevel;

    /// <summary>The level that teaches the game.</summary>
    public LevelSO? OnboardingLevel => GetLevel(0);

    /// <summary>Whether the level that is due is the one that teaches the game.</summary>
    public bool IsOnboardingLevelActive => CurrentLevel is { } level && level == OnboardingLevel;

    /// <summary>The level at an index, if there is one.</summary>
    public LevelSO? GetLevel(int index) => Database.GetLevel(index);

    /// <summary>Where a level stands in the progression; -1 when it does not.</summary>
    public int IndexOf(LevelSO level) => Database.Levels.IndexOf(level);

    /// <summary>Plays a level by hand: in place when its scene is the active one, else by loading that scene.</summary>
    public async Task LoadLevel(LevelSO? level, LoadMode mode)
    {
        if (level is null)
        {
            Log.Error("LevelManager: cannot load null LevelSO.");
            return;
        }

        PendingLevel = level;
        if (level.SceneName == Scenes.Active.Name)
            ApplyToActiveController(level);
        else if (IndexOf(level) is >= 0 and var index)
            await SceneLoadManager.Instance.LoadLevel(index, mode);
        else
            Log.Error($"LevelManager: LevelSO '{level.Name}' not found in database.");
    }

    /// <summary>Plays the level at an index by hand.</summary>
    public Task LoadLevel(int index, LoadMode mode) => LoadLevel(GetLevel(index), mode);

    /// <summary>Plays the level that is due.</summary>
    public Task LoadCurrentLevel(LoadMode mode) => LoadLevel(CurrentLevel, mode);

    /// <summary>Dresses the loaded cabin as a level.</summary>
    public void ApplyToActiveController(LevelSO level) => LevelApplied?.Invoke(level);

    // Nothing here calls what follows.

    /// <summary>Plays the level that is due in place of all scenes; for a button to be wired to.</summary>
    public void LoadCurrentLevelButton() => LoadCurrentLevel(LoadMode.Single).Forget();
}

/*
 * Keeps no state of its own: every read asks the singletons or the save afresh, so an answer can
 * change between two reads.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>Answers the ad manager's questions from the save, the wheel and the scene loader.</summary>
public sealed class InterstitialRecord : Component, IInterstitialRecord
{
    /// <summary>
    /// Either reason is enough; the flight is looked at only when the wheel grants nothing.
    /// </summary>
    public bool IsSpared => DailyWheelSystem.Instance.IsNoAdsActive
        || DataManager.Instance.IsCelebrityFlight;

    /// <summary>
    /// Changes as soon as a level's load or preload begins, before its scene has arrived.
    /// </summary>
    public int LevelIndex => SceneLoadManager.Instance.CurrentLevelIndex;

    /// <summary>
    /// Falls back to 0 while no level manager exists.
    /// </summary>
    public int DueLevelIndex => SceneLoadManager.Instance.TaskLevelIndex;

    public bool WasShownOnce
    {
        get => SaveGameBridge.IsInterstitialShownOnce();
        set => SaveGameBridge.SetInterstitialShownOnce(value);
    }

    public bool HasInitialDelayElapsed
    {
        get => SaveGameBridge.IsInterstitialInitialDelayElapsed();
        set => SaveGameBridge.SetInterstitialInitialDelayElapsed(value);
    }
}

using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Flow;

/// <summary>Answers the ad manager's questions from the save, the wheel and the scene loader.</summary>
public sealed class InterstitialRecord : Component, IInterstitialRecord
{
    public bool IsSpared => DailyWheelSystem.InstanceIfExists is { IsNoAdsActive: true }
        || DataManager.InstanceIfExists is { IsCelebrityFlight: true };

    public int LevelIndex => SceneLoadManager.InstanceIfExists?.CurrentLevelIndex ?? int.MaxValue;

    public int DueLevelIndex => SceneLoadManager.InstanceIfExists?.TaskLevelIndex ?? int.MaxValue;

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

using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>A pause whose length depends on the level.</summary>
public sealed class LevelBasedWaitTask : WaitTask
{
    const float SuspectModeSeconds = 6;

    /// <summary>Seconds for the first level of the list, the second and so on; the table repeats.</summary>
    [Authored] public float[] WaitDurationsPerLevel { get; init; } = [1, 1.5f, 2];

    /// <summary>Whether the pause is longer while the player has a list of suspects to read.</summary>
    [Authored] public bool AddExtraSuspectModeDuration { get; init; } = true;

    public override float GetWaitDuration()
    {
        if (WaitDurationsPerLevel.Length == 0) return 1;
        var level = SceneLoadManager.Instance.TaskLevelIndex;
        var isSuspectMode = AddExtraSuspectModeDuration && LevelManager.Instance.SuspectMode;
        return WaitDurationsPerLevel[level % WaitDurationsPerLevel.Length] + (isSuspectMode ? SuspectModeSeconds : 0);
    }
}

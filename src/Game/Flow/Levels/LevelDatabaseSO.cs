namespace Sunmerra.Flow;

/// <summary>The levels in the order of play. After the last, play loops over the tail of the list.</summary>
public sealed class LevelDatabaseSO : Asset
{
    /// <summary>The progression; the first is the onboarding level.</summary>
    [Authored] public List<LevelSO> Levels { get; init; } = [];

    /// <summary>What there is to do in the hub.</summary>
    [Authored] public TaskFlowSO? CharacterRoomTasks { get; init; }

    /// <summary>What there is to do at the gate.</summary>
    [Authored] public TaskFlowSO? GateTasks { get; init; }

    /// <summary>The level of a celebrity flight; it is not part of the progression.</summary>
    [Authored] public LevelSO? CelebrityFlightLevel { get; init; }

    /// <summary>Where the loop begins; the levels before it are played only once.</summary>
    [Authored] public int LoopStartIndex { get; init; } = 1;

    /// <summary>How many levels the progression has.</summary>
    public int Count => Levels.Count;

    /// <summary>The level at an index, if there is one.</summary>
    public LevelSO? GetLevel(int index) => index >= 0 && index < Count ? Levels[index] : null;

    /// <summary>The index played on the flight of this number, counted from 1.</summary>
    public int GetProgressionIndex(int sceneLevel)
    {
        var index = Math.Max(sceneLevel - 1, 0);
        if (Count == 0)
            return 0;
        if (index < Count)
            return index;

        var start = Math.Clamp(LoopStartIndex, 0, Count - 1);
        return start + (index - start) % (Count - start);
    }

    /// <summary>Whether any level, the celebrities' included, runs in a scene.</summary>
    public bool UsesScene(string sceneName) =>
        CelebrityFlightLevel?.SceneName == sceneName || Levels.Exists(level => level.SceneName == sceneName);
}

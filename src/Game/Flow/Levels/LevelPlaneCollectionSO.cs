namespace Sunmerra.Flow;

/// <summary>The aircraft that cutscenes show, level by level.</summary>
public sealed class LevelPlaneCollectionSO : Asset
{
    /// <summary>One aircraft per level; the list repeats.</summary>
    [Authored] Template?[] planePrefabs = [];

    /// <summary>The aircraft where the list names none.</summary>
    [Authored] Template fallbackPlanePrefab = null!;

    /// <summary>How long the list is.</summary>
    public int Count => planePrefabs.Length;

    /// <summary>The aircraft of a level.</summary>
    public Template GetPlanePrefab(int levelIndex) =>
        (Count == 0 ? null : planePrefabs[(levelIndex % Count + Count) % Count]) ?? fallbackPlanePrefab;
}

namespace Sunmerra.Progress;

/// <summary>The career's ladder. A level outside the table is read as the nearest one in it.</summary>
public sealed class LevelProgressionData : Asset
{
    /// <summary>One entry per career level, from level 0.</summary>
    [Authored] public List<LevelRequirement> LevelRequirements { get; init; } = [];

    /// <summary>The jobs, in any order.</summary>
    [Authored] public List<AirlineRequirementObject> AirlineRequirements { get; init; } = [];

    /// <summary>
    /// The colours of the aircraft, one entry per flight from the first; later flights keep the last.
    /// </summary>
    [Authored] public List<PlaneDecalColorSettings> PlaneDecalColors { get; init; } = [];

    /// <summary>The entry of a level; a blank one when the table is empty.</summary>
    public LevelRequirement this[int level] => LevelRequirements.Count == 0
        ? new LevelRequirement()
        : LevelRequirements[Math.Clamp(level, 0, LevelRequirements.Count - 1)];

    /// <summary>Whether this much experience is enough for the level after this one.</summary>
    public bool ReachesNextLevel(int level, int totalXp) =>
        HasNextLevel(level) && totalXp >= this[level + 1].XpRequiredForLevel;

    /// <summary>The experience earned inside a level.</summary>
    public int RelativeXp(int level, int totalXp) => Math.Max(0, totalXp - this[level].XpRequiredForLevel);

    /// <summary>The experience from a level to the next; 1 at the top.</summary>
    public int XpSpan(int level) =>
        Math.Max(1, this[Math.Max(level, 0) + 1].XpRequiredForLevel - this[level].XpRequiredForLevel);

    /// <summary>Whether there is a level above this one.</summary>
    public bool HasNextLevel(int level) => level + 1 < LevelRequirements.Count;

    /// <summary>A rank as the player reads it; none when no level has it.</summary>
    public string? TitleOfRank(RankTitles rank) =>
        LevelRequirements.Find(level => level.RankTitleEnum == rank)?.RankTitle;

    /// <summary>
    /// The colours of the aircraft on a flight counted from 1; plain white and false when there are none.
    /// </summary>
    public bool TryGetPlaneDecalSettings(int sceneLevel, out PlaneDecalColorSettings settings)
    {
        var count = PlaneDecalColors.Count;
        settings = count > 0 ? PlaneDecalColors[Math.Clamp(sceneLevel, 1, count) - 1] : new PlaneDecalColorSettings();
        return count > 0;
    }

    /// <summary>The main one of those colours.</summary>
    public bool TryGetPlaneDecalColor(int sceneLevel, out Color color)
    {
        var isAuthored = TryGetPlaneDecalSettings(sceneLevel, out var settings);
        color = settings.Color1;
        return isAuthored;
    }
}

/// <summary>One career level.</summary>
[Authored]
public sealed class LevelRequirement
{
    /// <summary>The total experience at which it is reached.</summary>
    public int XpRequiredForLevel { get; init; }

    /// <summary>The rank, as the player reads it.</summary>
    public string RankTitle { get; init; } = "";

    public RankTitles RankTitleEnum { get; init; }

    /// <summary>The supplies budget of a flight at this level.</summary>
    public int ContentMoneyReward { get; init; }
}

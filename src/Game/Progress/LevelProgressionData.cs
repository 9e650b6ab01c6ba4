namespace Sunmerra.Progress;

/// <summary>The career's ladder. A level outside the table is read as the nearest one in it.</summary>
public sealed class LevelProgressionData : Asset
{
    /// <summary>One entry per career level, from level 0.</summary>
    [Authored] public List<LevelRequirement> LevelRequirements { get; init; } = [];

    /// <summary>The entry of a level; a blank one when the table is empty.</summary>
    public LevelRequirement this[int level] => LevelRequirements.Count == 0
        ? new LevelRequirement()
        : LevelRequirements[Math.Clamp(level, 0, LevelRequirements.Count - 1)];

    /// <summary>Whether this much experience is enough for the level after this one.</summary>
    public bool ReachesNextLevel(int level, int totalXp) =>
        level < LevelRequirements.Count - 1 && totalXp >= this[level + 1].XpRequiredForLevel;

    /// <summary>The experience earned inside a level.</summary>
    public int RelativeXp(int level, int totalXp) => Math.Max(0, totalXp - this[level].XpRequiredForLevel);

    /// <summary>The experience from a level to the next; 1 at the top.</summary>
    public int XpSpan(int level) =>
        Math.Max(1, this[Math.Max(level, 0) + 1].XpRequiredForLevel - this[level].XpRequiredForLevel);
}

/// <summary>One career level.</summary>
[Authored]
public sealed class LevelRequirement
{
    /// <summary>The total experience at which it is reached.</summary>
    public int XpRequiredForLevel { get; init; }

    /// <summary>The rank, as the player reads it.</summary>
    public string RankTitle { get; init; } = "";

    /// <summary>The rank.</summary>
    public RankTitles RankTitleEnum { get; init; }

    /// <summary>The supplies budget of a flight at this level.</summary>
    public int ContentMoneyReward { get; init; }
}

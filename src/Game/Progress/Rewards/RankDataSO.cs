using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>The ranks that a balance in the inventory earns.</summary>
public sealed class RankDataSO : Asset
{
    /// <summary>In ascending order of what they need.</summary>
    [Authored] public List<RankLevel> Ranks { get; init; } = [];

    /// <summary>The highest rank reached; the first one when none is.</summary>
    public RankLevel GetRankForXp(int xp) => Ranks.TakeWhile(rank => rank.XpRequired <= xp).LastOrDefault(Ranks[0]);

    /// <summary>The lowest rank not reached; the last one when all are.</summary>
    public RankLevel GetNextRank(int xp) => Ranks.FirstOrDefault(rank => rank.XpRequired > xp, Ranks[^1]);

    public override void Check(Problems problems) =>
        problems.Require(Ranks.Count > 0, nameof(Ranks), "must not be empty");

    [Authored]
    public sealed class RankLevel
    {
        /// <summary>What the player reads.</summary>
        public string RankName { get; init; } = "";

        /// <summary>The balance from which it applies.</summary>
        public int XpRequired { get; init; }

        /// <summary>Its sign.</summary>
        public Sprite? RankIcon { get; init; }
    }
}

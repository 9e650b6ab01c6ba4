using System.Diagnostics.CodeAnalysis;
using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>Which regions of the world pay what for how many cities seen.</summary>
public sealed class WorldMapCollectionConfigSO : Asset
{
    /// <summary>The name of the asset that the game uses.</summary>
    public const string ResourcesName = "WorldMapCollectionConfig";

    /// <summary>What each chapter pays once all its groups are claimed.</summary>
    [Authored] List<ChapterRewardDefinition> chapterRewards = [];

    /// <summary>The groups of both chapters. Within a region and a chapter they fill in this order.</summary>
    [Authored] public List<GroupDefinition> Groups { get; init; } = [];

    /// <summary>The one that has registered itself, or else the one of the usual name.</summary>
    public static WorldMapCollectionConfigSO RuntimeInstance =>
        World.Local<InUse>().Config ??= Content.Asset<WorldMapCollectionConfigSO>(ResourcesName);

    /// <summary>The first group with an id.</summary>
    public bool TryGetGroup(int groupId, [NotNullWhen(true)] out GroupDefinition? group) =>
        (group = Groups.Find(candidate => candidate.GroupId == groupId)) is not null;

    /// <summary>The groups of a chapter, in authored order.</summary>
    public List<GroupDefinition> GetGroupsForPart(WorldMapPart part) => Groups.FindAll(group => group.Part == part);

    /// <summary>The reward of a chapter, if it has one.</summary>
    public bool TryGetChapterReward(WorldMapPart part, [NotNullWhen(true)] out ChapterRewardDefinition? reward) =>
        (reward = chapterRewards.Find(candidate => candidate.Part == part)) is not null;

    /// <summary>How many cities a chapter asks for.</summary>
    public int GetDestinationTotalForPart(WorldMapPart part) =>
        GetGroupsForPart(part).Sum(group => group.RequiredCount);

    /// <summary>How many of its region's cities go to other groups before a group gets its first.</summary>
    public int CitiesBefore(GroupDefinition group) => Groups
        .Where(other => other.RegionId == group.RegionId)
        .OrderBy(other => other.Part)
        .TakeWhile(other => other != group)
        .Sum(other => other.RequiredCount);

    public override void Check(Problems problems) => problems.Require(
        Groups.DistinctBy(group => group.GroupId).Count() == Groups.Count, nameof(Groups), "two have the same id");

    /// <summary>So many cities of a region, and the gift for them.</summary>
    [Authored]
    public sealed class GroupDefinition
    {
        /// <summary>Saved claims refer to it: never reuse or renumber one.</summary>
        public int GroupId { get; init; }

        /// <summary>What the player reads.</summary>
        public string DisplayName { get; init; } = "";

        /// <summary>Its chapter.</summary>
        public WorldMapPart Part { get; init; }

        /// <summary>Groups with the same number share out their region's cities.</summary>
        public int RegionId { get; init; }

        /// <summary>Any city on one of these counts.</summary>
        public List<Continent> Continents { get; init; } = [];

        /// <summary>How many cities it needs.</summary>
        [Authored(Min = 1)] public int RequiredCount { get; init; } = 3;

        /// <summary>Gems for the claim.</summary>
        [Authored(Min = 0)] public int GemReward { get; init; } = 50;

        /// <summary>Coins for the claim.</summary>
        [Authored(Min = 0)] public int SoftReward { get; init; } = 10_000;

        /// <summary>The colour behind its sign.</summary>
        public Color PinBackground { get; init; } = Color.White;

        /// <summary>Its sign on pin and card.</summary>
        public Sprite? RegionIcon { get; init; }

        /// <summary>The picture on its card.</summary>
        public Sprite? PanelBackground { get; init; }

        /// <summary>Where its pin stands, in shares of the map from the left.</summary>
        [Authored(Min = 0, Max = 1)] public float PinAnchorX { get; init; } = 0.5f;

        /// <summary>The same from the top.</summary>
        [Authored(Min = 0, Max = 1)] public float PinAnchorY { get; init; } = 0.5f;
    }

    /// <summary>The gift for a whole chapter.</summary>
    [Authored]
    public sealed class ChapterRewardDefinition
    {
        /// <summary>The chapter.</summary>
        public WorldMapPart Part { get; init; }

        /// <summary>Gems for the claim.</summary>
        [Authored(Min = 0)] public int GemReward { get; init; }

        /// <summary>Coins for the claim.</summary>
        [Authored(Min = 0)] public int SoftReward { get; init; }
    }

    sealed class InUse
    {
        public WorldMapCollectionConfigSO? Config { get; set; }
    }

    // Nothing here calls what follows.

    /// <summary>Has the collection go by this one from now on.</summary>
    public void RegisterAsRuntimeInstance() => World.Local<InUse>().Config = this;
}

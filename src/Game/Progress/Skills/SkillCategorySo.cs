using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>Skills under one heading, each of which needs the one before it.</summary>
[Authored]
public sealed class SkillGroup
{
    /// <summary>The heading; empty for none.</summary>
    public string GroupName { get; init; } = "";

    /// <summary>The sign beside the heading.</summary>
    public Sprite? GroupIcon { get; init; }

    /// <summary>The text under the heading.</summary>
    public string GroupDescription { get; init; } = "";

    /// <summary>In the order in which they are learnt.</summary>
    public List<SkillSo> Skills { get; init; } = [];

    /// <summary>Whether there is a heading to show.</summary>
    public bool HasHeader => GroupName.Length > 0;
}

/// <summary>A field of training: either groups that are climbed in order, or a flat list to pick from.</summary>
public sealed class SkillCategorySo : Asset
{
    /// <summary>The skills in groups; when it holds any, <c>levels</c> is not read.</summary>
    [Authored] List<SkillGroup> groups = [];

    /// <summary>Skills that need nothing but their level.</summary>
    [Authored] List<SkillSo> levels = [];

    /// <summary>What the player reads; the id is made of it.</summary>
    [Authored] public string CategoryName { get; init; } = "";

    /// <summary>Its sign.</summary>
    [Authored] public Sprite? Icon { get; init; }

    /// <summary>What its skills are good for.</summary>
    [Authored] public string Description { get; init; } = "";

    /// <summary>Its number in reports.</summary>
    [Authored] public int CategorySkillId { get; init; }

    /// <summary>The key by which code finds it.</summary>
    public string CategoryID => field ??= SkillSo.IdOf(CategoryName);

    /// <summary>Whether its skills are learnt in order, group by group.</summary>
    public bool IsGrouped => groups.Exists(group => group.Skills.Count > 0);

    /// <summary>The groups; a flat list counts as one without a heading.</summary>
    public IReadOnlyList<SkillGroup> Groups => field ??= IsGrouped ? groups : [new SkillGroup { Skills = levels }];

    /// <summary>All skills, group by group.</summary>
    public IReadOnlyList<SkillSo> Skills => field ??= [.. Groups.SelectMany(group => group.Skills)];

    /// <summary>How many skills there are to learn.</summary>
    public int MaxLevel => Skills.Count;

    /// <summary>The skill at a place counted from 1.</summary>
    public SkillSo? GetLevelData(int level) => Skills.ElementAtOrDefault(level - 1);

    /// <summary>A skill's place in its group, counted from 1; 0 when it is not of this category.</summary>
    public int TierOf(SkillSo skill) => (GroupOf(skill)?.Skills.IndexOf(skill) ?? -1) + 1;

    /// <summary>The skill that must be owned before this one, if any.</summary>
    public SkillSo? PrerequisiteOf(SkillSo skill) =>
        IsGrouped ? GroupOf(skill)?.Skills.ElementAtOrDefault(TierOf(skill) - 2) : null;

    SkillGroup? GroupOf(SkillSo skill) => Groups.FirstOrDefault(group => group.Skills.Contains(skill));

    // Nothing here calls what follows.

    /// <summary>The price of the skill at a place counted from 1; 0 where there is none.</summary>
    public float GetCostForLevel(int level) => GetLevelData(level)?.Cost ?? 0;
}

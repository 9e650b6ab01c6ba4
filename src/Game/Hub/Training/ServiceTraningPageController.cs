using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>The page of the skills that bring better supplies aboard.</summary>
public sealed class ServiceTraningPageController : TraningCategoryPageController
{
    /// <summary>The stars of skills that no supply asks for; of two rows for one skill the later holds.</summary>
    [Authored] List<ServiceTrainingStarOverride> starRatingFallbacks = [];

    /// <summary>The authored stars of a skill; none without a row.</summary>
    public int FallbackStars(SkillSo skill) => starRatingFallbacks.FindLast(row => row.Skill == skill)?.StarCount ?? 0;
}

/// <summary>The stars of one skill.</summary>
[Authored]
public sealed class ServiceTrainingStarOverride
{
    /// <summary>The skill.</summary>
    public SkillSo Skill { get; init; } = null!;

    /// <summary>How many its card shows.</summary>
    [Authored(Min = 0)] public int StarCount { get; init; }
}

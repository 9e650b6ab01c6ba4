using Sunmerra.Books;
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
    public SkillSo Skill { get; init; } = null!;

    /// <summary>How many its card shows.</summary>
    [Authored(Min = 0)] public int StarCount { get; init; }
}

/// <summary>The card of a service skill, with the picture and the stars of the supply that it brings aboard.</summary>
public sealed class ServiceTraningItemView : TraningCategoryItemView
{
    /// <summary>The stars, from the first.</summary>
    [Authored] List<SceneObject> activeStars = [];

    public override void Bind(SkillCategorySo category, SkillSo skill, int displayIndex, bool hasNextItem)
    {
        base.Bind(category, skill, displayIndex, hasNextItem);
        ContentManager.Instance.TryGetSubCategoryForRequiredSkill(skill, out var supply);
        var stars = supply?.StarRating ?? Object.GetInParents<ServiceTraningPageController>()?.FallbackStars(skill);
        foreach (var (index, star) in activeStars.Index())
            star.SetActive(index < stars);

        ItemIcon.Sprite = supply?.Icon ?? skill.AvailableIcon;
        ItemIcon.SetClass("supply-tile", supply is not null && !IsLocked);
    }
}

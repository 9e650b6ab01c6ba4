using Sunmerra.Books;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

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

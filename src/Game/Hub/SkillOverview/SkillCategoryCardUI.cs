using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>A field of training in the overview: a star for each of its skills, the learnt ones first.</summary>
public sealed class SkillCategoryCardUI : Component
{
    /// <summary>One star.</summary>
    [Authored] Template starPrefab = null!;

    [Child(".")] Button cardButton = null!;
    [Child] Image iconImage = null!;
    [Child] Label nameText = null!;
    [Child] SceneObject starsContainer = null!;

    readonly List<Image> stars = [];
    Action<SkillCategoryCardUI>? tapped;

    /// <summary>Its field.</summary>
    public SkillCategorySo Category { get; private set; } = null!;

    /// <summary>Shows a field, and names whom a press on the card tells.</summary>
    public void Setup(SkillCategorySo category, Action<SkillCategoryCardUI> onTap)
    {
        (Category, tapped, Object.Name) = (category, onTap, $"{category.CategoryName}Card");
        (iconImage.Sprite, nameText.Text) = (category.Icon, category.CategoryName);
        DrawStars();
    }

    protected override void OnCreate() => cardButton.Clicked.Add(() => tapped?.Invoke(this));

    protected override void OnEnable() => SkillManager.Instance.WatchPurchases(WhileEnabled, _ => DrawStars());

    void DrawStars()
    {
        var learnt = SkillManager.Instance.GetCategoryLevel(Category.CategoryID);
        stars.ShowEach(Enumerable.Range(0, Category.MaxLevel), starPrefab, starsContainer,
            (star, index) => star.SetClass("learnt-star", index < learnt));
    }
}

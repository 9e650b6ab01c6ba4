using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

/// <summary>All skills in one list, field by field, with a star for each that is learnt.</summary>
public sealed class SkillWindow : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SkillCategoryListView categoryListView = null!;

    Action? onClosed;

    /// <summary>Opens the window; <paramref name="closed"/> is called once when it has closed.</summary>
    public void Open(Action? closed)
    {
        onClosed = closed;
        panelAnimator.Open();
        ShowOverview();
    }

    /// <summary>Lists the fields, with the first one unfolded.</summary>
    public void ShowOverview() => categoryListView.Refresh();

    protected override void OnCreate() => panelAnimator.Closed += () =>
    {
        (var closed, onClosed) = (onClosed, null);
        closed?.Invoke();
    };

    // Nothing here calls what follows.

    /// <summary>Closes the window as its button does.</summary>
    public void CloseWindow() => panelAnimator.Close();
}

/// <summary>A card for each field of training, and one panel of skills that unfolds under the chosen card.</summary>
public sealed class SkillCategoryListView : Component
{
    /// <summary>One card.</summary>
    [Authored] Template cardPrefab = null!;

    [Child] SkillDetailView sharedDetailView = null!;

    readonly List<SkillCategoryCardUI> cards = [];

    /// <summary>Draws the cards and unfolds the first at once.</summary>
    public void Refresh()
    {
        var categories = SkillManager.Instance.GetAllCategories();
        cards.ShowEach(categories, cardPrefab, Object, (card, category) => card.Setup(category, Toggle));
        if (cards.Count > 0)
            Unfold(cards[0], isAnimated: false);
    }

    void Toggle(SkillCategoryCardUI card)
    {
        if (!sharedDetailView.IsOpen)
            Unfold(card, isAnimated: true);
        else if (sharedDetailView.CurrentCategory == card.Category)
            sharedDetailView.Close();
        else
            sharedDetailView.Close(() => Unfold(card, isAnimated: true));
    }

    void Unfold(SkillCategoryCardUI card, bool isAnimated)
    {
        // Last first, so that the card's place is counted without the panel.
        sharedDetailView.Object.SiblingIndex = int.MaxValue;
        sharedDetailView.Object.SiblingIndex = card.Object.SiblingIndex + 1;
        sharedDetailView.ShowCategory(card.Category);
        sharedDetailView.Open(isAnimated);
    }
}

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

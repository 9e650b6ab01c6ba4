using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Hub;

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

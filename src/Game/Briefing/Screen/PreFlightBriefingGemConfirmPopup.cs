/*
 * Puts a gem price to the player and holds the purchase as a callback until the answer. Show
 * stores the callback and fills the panel; Apply runs it, while Close drops it. No gems are spent
 * here: the callback does the buying.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Briefing;

/// <summary>Asks before a supply is paid for with gems.</summary>
public sealed class PreFlightBriefingGemConfirmPopup : Component
{
    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SubCategoryUI productPreview = null!;
    [Child] Label message = null!;
    [Child] Button applyButton = null!;
    [Child] Button cancelButton = null!;

    /// <summary>
    /// Null when no question is pending, so a second click on the apply button buys nothing.
    /// </summary>
    Action? onApply;

    IBriefingTutorial? Tour => Object.GetInParents<PreFlightBriefingUI>(includeInactive: true)?.BriefingTutorial;

    /// <summary>Asks about an item. A second question replaces the first.</summary>
    public void Show(ContentSubCategorySo item, Action apply)
    {
        panelAnimator.Open();
        onApply = apply;
        var price = ContentManager.GetGemAlternatePrice(item);
        productPreview.BindProductPreview(item);
        message.Text = $"Spend <color=blue>{price} Gems</color> to choose {item.SubCategoryName} for this flight?";
        applyButton.Text = $"{price}";
        Tour?.NotifyGemConfirmPanelOpened();
    }

    /// <summary>Closes without buying.</summary>
    public void Close()
    {
        onApply = null;
        panelAnimator.Close();
        Tour?.NotifyGemConfirmPanelClosed();
    }

    protected override void OnCreate()
    {
        applyButton.Clicked.Add(Apply);
        cancelButton.Clicked.Add(Close);
    }

    void Apply()
    {
        // Close clears the field, so the callback is kept here first. It runs last because the
        // tour must hear of the closing before the purchase.
        var apply = onApply;
        Close();
        apply?.Invoke();
    }
}

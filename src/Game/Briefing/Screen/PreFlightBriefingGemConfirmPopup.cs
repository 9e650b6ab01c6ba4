using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Briefing;

/// <summary>Asks before a supply is paid for with gems.</summary>
public sealed class PreFlightBriefingGemConfirmPopup : Component
{
    const string MessageTemplate = "Spend <color=blue>{0} Gems</color> to choose {1} for this flight?";

    [Child(".")] PanelOpenCloseAnimator panelAnimator = null!;
    [Child] SubCategoryUI productPreview = null!;
    [Child] Label message = null!;
    [Child] Button applyButton = null!;
    [Child] Button cancelButton = null!;

    Action? onApply;

    /// <summary>Asks about an item. A second question replaces the first.</summary>
    public void Show(ContentSubCategorySo item, Action apply)
    {
        panelAnimator.Open();
        onApply = apply;
        var price = ContentManager.GetGemAlternatePrice(item);
        productPreview.BindProductPreview(item);
        message.Text = string.Format(MessageTemplate, price, item.SubCategoryName);
        applyButton.Text = $"{price}";
    }

    /// <summary>Closes without buying.</summary>
    public void Close()
    {
        onApply = null;
        panelAnimator.Close();
    }

    protected override void OnCreate()
    {
        applyButton.Clicked.Add(Apply);
        cancelButton.Clicked.Add(Close);
    }

    void Apply()
    {
        var apply = onApply;
        Close();
        apply?.Invoke();
    }
}

using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Briefing;

/// <summary>What the order comes to: its total against the budget, and the stars of the service.</summary>
public sealed class BriefingOrderPanel : Component
{
    const float FillSeconds = 0.3f;

    /// <summary>The stars, from the left.</summary>
    [Authored] List<Image> starImages = [];

    [Child] Label totalCost = null!;
    [Child] Label budget = null!;
    [Child] Bar spent = null!;
    [Child] Label emptyTray = null!;

    Tween? filling;

    /// <summary>Shows the picks as they stand.</summary>
    public void Show(ContentManager supplies, float contentMoney)
    {
        totalCost.Text = Money.Dollars(supplies.TotalCost);
        budget.Text = Money.Dollars(contentMoney);

        var share = contentMoney > 0 ? supplies.TotalCost / contentMoney : 0;
        filling?.Kill();
        filling = Tween.Value(this, spent.Value, share, FillSeconds, value => spent.Value = value).Eased(Ease.OutCubic);

        var picks = supplies.GetPurchasedItems();
        emptyTray.Object.SetActive(picks.Count == 0);
        var rating = picks.Where(item => supplies.GetParentCategory(item) is { IsService: true })
            .Average(item => (float?)item.StarRating) ?? 0;
        foreach (var (number, star) in starImages.Index()) star.Amount = rating - number;
    }
}

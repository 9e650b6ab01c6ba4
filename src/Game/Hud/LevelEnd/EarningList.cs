using Engine.Interface;
using Sunmerra.Books;

namespace Sunmerra.Hud;

/// <summary>What the flight earned, before the tip.</summary>
public sealed class EarningList : SummaryList
{
    /// <summary>Names and icons of the kinds of earnings.</summary>
    [Authored] EarningSettings earningSettings = null!;

    /// <summary>Pictures of what can be sold, by the label of its row.</summary>
    [Authored] Dictionary<string, Sprite> goods = [];

    /// <summary>Makes a hidden row for every line.</summary>
    public void Build(IEnumerable<EarningSummaryLine> lines)
    {
        foreach (var (index, line) in lines.Index())
        {
            var (rowClass, tileClass) = line.HighlightType switch
            {
                EarningRowHighlightType.SpecialRequest => ("earning-request", "sun"),
                EarningRowHighlightType.RewardedBonus => ("earning-rewarded", "teal"),
                EarningRowHighlightType.CelebrityBonus => ("earning-celebrity", "grape"),
                EarningRowHighlightType.PreFlightBoost => ("earning-boost", "teal"),
                _ => (index % 2 == 0 ? "earning-dark" : "earning-light", "blue"),
            };
            var icon = earningSettings.GetIcon(line.EarningType);
            var row = AddRow<EarningSummaryItemUI>();
            row.Set(TitleOf(line), icon, line.Value, rowClass, tileClass);
            if (goods.TryGetValue(line.Label, out var picture))
                row.ShowGoods(picture);
        }
    }

    // Requests and sales say what was sold; so does any kind that has no better name than the one in code.
    string TitleOf(EarningSummaryLine line)
    {
        var name = earningSettings.GetDisplayName(line.EarningType);
        var isItemised = line.EarningType is EarningType.SpecialRequests or EarningType.DutyFreeSales;
        return isItemised || name == line.EarningType.ToString() ? line.Label : name;
    }
}

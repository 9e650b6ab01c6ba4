using Engine.Interface;
using Sunmerra.Books;

namespace Sunmerra.Hud;

/// <summary>What the player did well and what was missed.</summary>
public sealed class SatisfactionList : SummaryList
{
    /// <summary>The icon of the rows that buffs add.</summary>
    [Authored] Sprite xpBoostIcon = null!;

    /// <summary>Makes a hidden row for every line.</summary>
    public void Build(IReadOnlyList<SatisfactionSummaryLine> lines)
    {
        var settings = SatisfactionManager.Instance.Settings;
        foreach (var (index, line) in lines.Index())
        {
            var type = line.SatisfactionType;
            var title = SummaryKeys.IsHalf(line.Key) ? null : settings.GetSatisfactionDisplayName(type);
            var icon = ExperienceLines.IsBoost(line) ? xpBoostIcon : settings.GetSatisfactionIcon(type);
            AddRow<SatisfactionSummaryItemUI>().Set(title ?? line.Label, icon, line.Value, index == lines.Count - 1);
        }
    }
}

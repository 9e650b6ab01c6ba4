namespace Sunmerra.Progress;

/// <summary>What a special kind of flight adds to pay, experience and budget. A share of 1 means +100 %.</summary>
public abstract class FlightBuffConfigSO : Asset
{
    /// <summary>A bonus as a share of the base salary, shown as a row of its own at the level end.</summary>
    [Authored(Min = 0)] public float EndRewardPercent { get; init; } = 1;

    /// <summary>Share added to the flight's experience.</summary>
    [Authored(Min = 0)] public float XpPercent { get; init; } = 1;

    /// <summary>Share added to the supplies budget.</summary>
    [Authored(Min = 0)] public float ContentBudgetPercent { get; init; } = 1;

    /// <summary>A fresh table for <see cref="BuffService.SetSource"/>; shares of 0 are left out.</summary>
    public Dictionary<BuffType, BuffTotals> BuildBuffTotals()
    {
        (BuffType Type, float Share)[] shares =
        [
            (BuffType.XP, XpPercent),
            (BuffType.ContentMoney, ContentBudgetPercent),
            (BuffType.EndReward, EndRewardPercent),
        ];
        return shares
            .Where(entry => entry.Share > 0)
            .ToDictionary(entry => entry.Type, entry => BuffTotals.Identity with { Percent = entry.Share });
    }
}

/// <summary>What the boost offered before a flight is worth.</summary>
public sealed class PreFlightBoostConfigSO : FlightBuffConfigSO;

using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>One row of the satisfaction summary; the value is signed.</summary>
public readonly record struct SatisfactionSummaryLine(
    string Key,
    string Label,
    int Value,
    SatisfactionType SatisfactionType,
    bool IsSuccess,
    int SuccessCount = 0,
    int FailCount = 0,
    int ActivatedPotentialCount = 0,
    int MissingPotentialCount = 0);

/// <summary>One row of the flight's earnings.</summary>
public sealed record EarningSummaryLine(
    string Label, int Value, EarningType EarningType, EarningRowHighlightType HighlightType);

/// <summary>A flight's books, closed: the rows, the score, the tip that it earns and the money in all.</summary>
public readonly record struct FlightEndSummarySnapshot(
    IReadOnlyList<SatisfactionSummaryLine> SatisfactionLines,
    IReadOnlyList<EarningSummaryLine> EarningLines,
    int TotalSatisfactionScore,
    int SatisfactionScoreDisplayMax,
    int ActivatedPotentialTotalXp,
    float TipMultiplier,
    float TipBonus,
    float FinalTotal,
    float BaseSalary,
    float CompanyBudgetSaved,
    float CoffeeSales,
    float FoodSales,
    float SpecialSales,
    bool RewardedApplied);

/// <summary>A raise of the tip.</summary>
/// <param name="Share">The share of the possible points that earns it.</param>
/// <param name="Multiplier">What it multiplies a flight's earnings by.</param>
public readonly record struct TipRaise(float Share, float Multiplier)
{
    /// <summary>Its sign on a bar.</summary>
    public string Sign => $"x{Multiplier:0.##}";
}

/// <summary>What the satisfaction bar shows during a flight.</summary>
public readonly record struct SatisfactionProgress
{
    /// <summary>Brings a raw score within the bar's bounds.</summary>
    public SatisfactionProgress(int score, int displayMax, float flightProgress)
    {
        DisplayMax = Math.Max(0, displayMax);
        Score = DisplayMax < 1 ? Math.Max(0, score) : Math.Clamp(score, 0, DisplayMax);
        FlightProgress = Maths.Clamp01(flightProgress);
    }

    /// <summary>The points so far.</summary>
    public int Score { get; }

    /// <summary>The points of a full bar.</summary>
    public int DisplayMax { get; }

    /// <summary>How full the bar is, from 0 to 1.</summary>
    public float Normalized => DisplayMax < 1 ? 0 : (float)Score / DisplayMax;

    /// <summary>How much of the flight's work is behind, from 0 to 1.</summary>
    public float FlightProgress { get; }
}

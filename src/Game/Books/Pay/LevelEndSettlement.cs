using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>
/// The money side of a flight's end, without any screen. Every number that the level-end screen shows comes from here.
/// </summary>
public sealed class LevelEndSettlement
{
    /// <summary>What watching an ad multiplies the pay by.</summary>
    public const float AdMultiplier = 1.5f;

    readonly DataManager data;

    /// <summary>The number that the flight had, if it counts for the career.</summary>
    int? flownFlight;

    LevelEndSettlement(DataManager data)
    {
        this.data = data;
        Snapshot = FlightEndSummaryTracker.Instance.GetSnapshot();
        SatisfactionLines = ExperienceLines.Arrange(Snapshot, data);
        GrantedXp = ExperienceLines.GetGrantedFlightXp(Snapshot.TotalSatisfactionScore);
    }

    /// <summary>The best tip.</summary>
    public static float MaxTipMultiplier => FlightEndSummaryTracker.TipRaises[^1].Multiplier;

    /// <summary>The closed books; buying the best tip changes their tip and total.</summary>
    public FlightEndSummarySnapshot Snapshot { get; private set; }

    /// <summary>The satisfaction rows as they are shown: gains, losses, then what buffs add.</summary>
    public IReadOnlyList<SatisfactionSummaryLine> SatisfactionLines { get; }

    /// <summary>The experience that the flight brings, buffs included.</summary>
    public int GrantedXp { get; }

    /// <summary>Whether the money has been paid.</summary>
    public bool IsPaid { get; private set; }

    /// <summary>The flight's money before the tip.</summary>
    public int Subtotal => Snapshot.EarningLines.Sum(line => line.Value);

    /// <summary>What watching an ad would pay.</summary>
    public int RewardedTotal => Maths.RoundToInt(Math.Max(0, Snapshot.FinalTotal) * AdMultiplier);

    /// <summary>Whether the tip can be raised no further.</summary>
    public bool IsAtMaxTip => Snapshot.TipMultiplier >= MaxTipMultiplier;

    /// <summary>The score as a share of the most it could have been.</summary>
    public float ScoreShare
    {
        get
        {
            var (score, max) = (Snapshot.TotalSatisfactionScore, Snapshot.SatisfactionScoreDisplayMax);
            return new SatisfactionProgress(score, max >= 1 ? max : score, 1).Normalized;
        }
    }

    /// <summary>Ends the flight: books its salary, saves the pay as owed, and moves the career on.</summary>
    public static LevelEndSettlement Settle(DataManager data)
    {
        // A save with the debt but without the next flight's number would let this flight be flown and paid again.
        using var oneWrite = SaveManager.Instance.AsOneWrite();
        FlightPay.Book(data, FlightEndSummaryTracker.Instance);
        var settlement = new LevelEndSettlement(data);
        settlement.Advance();
        return settlement;
    }

    /// <summary>Looks at the books as they stand. Nothing is booked, and the career stays where it is.</summary>
    public static LevelEndSettlement Preview(DataManager data) => new(data);

    /// <summary>Buys the best tip; false, without any change, when it cannot be had. A price below 1 is free.</summary>
    public bool TryFillTip(int gemPrice)
    {
        using var oneWrite = SaveManager.Instance.AsOneWrite();
        if (IsPaid || IsAtMaxTip || gemPrice >= 1 && !data.TrySpendGem(gemPrice))
            return false;

        var beforeTip = Math.Max(0, Subtotal);
        var total = beforeTip * MaxTipMultiplier;
        Snapshot = Snapshot with { TipMultiplier = MaxTipMultiplier, TipBonus = total - beforeTip, FinalTotal = total };
        data.UpdatePendingLevelEndMoney(total);
        return true;
    }

    /// <summary>Pays the flight, times a multiplier of at least 1; false when it has been paid before.</summary>
    public bool TryPay(float multiplier)
    {
        if (IsPaid)
            return false;

        IsPaid = true;
        if (!data.TryGrantPendingLevelEndMoney(multiplier, out var granted))
        {
            data.MoneyUpdated(granted = Math.Max(0, Snapshot.FinalTotal * Math.Max(1, multiplier)));
            SaveGameBridge.Persist();
        }

        if (flownFlight is { } flight)
        {
            AnalyticsService.LogFlightComplete(flight, Snapshot.TotalSatisfactionScore,
                Maths.RoundToInt(data.LastFlightDurationSeconds), Maths.RoundToInt(granted),
                Maths.RoundToInt(data.CurrentMoney));
        }
        return true;
    }

    void Advance()
    {
        // The record holds one debt only, and an earlier flight's is still there if no hub came in between.
        data.TryGrantPendingLevelEndMoney(1, out _);
        data.BeginTabletRewardPresentation(Snapshot.FinalTotal, data.CurrentLevel, data.CurrentXP, data.CurrentMoney);
        flownFlight = data.SceneLevel;
        data.LevelCompleted(Math.Max(0, Snapshot.TotalSatisfactionScore));
        data.CompleteFlightArrival();
        DailyRewardService.Instance.RegisterCompletedFlight();
        EventManager.Trigger(new LevelEndPanelShown());
    }
}

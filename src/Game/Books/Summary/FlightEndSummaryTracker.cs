using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>
/// The flight's bookkeeper. It hears every point and every dollar, feeds the satisfaction bar while the flight
/// lasts, and closes the books for the level-end screen.
/// </summary>
public sealed class FlightEndSummaryTracker
{
    /// <summary>What the two tips multiply a flight's earnings by.</summary>
    public const float MiddleTip = 1.2f, BestTip = 1.5f;

    /// <summary>The share of the possible points that earns the middle tip.</summary>
    public const float TipTier2Normalized = 0.75f;

    /// <summary>The share of the possible points that earns the best tip.</summary>
    public const float TipTier3Normalized = 0.99f;

    const float FinishedProgress = 0.999f;

    readonly OrderedDictionary<string, SatisfactionTally> tallies = new(StringComparer.OrdinalIgnoreCase);
    readonly EarningsBook earnings = new();
    int baseScore;
    int estimatedMax;
    int authoredDisplayMax;
    float flightProgress;
    bool rewardedApplied;
    (SatisfactionProgress Progress, int LedgerRevision)? cached;

    /// <summary>Raised when the satisfaction bar has something new to show.</summary>
    public event Action<SatisfactionProgress>? SatisfactionProgressChanged;

    /// <summary>The raises of the tip, lowest first. The pay, the summary and both bars follow them.</summary>
    public static IReadOnlyList<TipRaise> TipRaises { get; } =
        [new(TipTier2Normalized, MiddleTip), new(TipTier3Normalized, BestTip)];

    /// <summary>The one bookkeeper.</summary>
    public static FlightEndSummaryTracker Instance => World.Local<FlightEndSummaryTracker>();

    /// <summary>The tip that a score earns.</summary>
    public static float CalculateTipMultiplier(int totalScore, int maximum) =>
        TipMultiplierAt(new SatisfactionProgress(totalScore, maximum, 1).Normalized);

    /// <summary>The tip that a share of the possible points earns.</summary>
    public static float TipMultiplierAt(float share) =>
        TipRaises.LastOrDefault(raise => share >= raise.Share, new(0, 1)).Multiplier;

    /// <summary>Opens empty books.</summary>
    public void ResetForNewFlight()
    {
        tallies.Clear();
        earnings.Clear();
        baseScore = estimatedMax = authoredDisplayMax = 0;
        flightProgress = 0;
        rewardedApplied = false;
        MarkSatisfactionProgressDirty();
    }

    /// <summary>
    /// Sets what fills the bar: an authored maximum above 0, or else a first estimate (the floor) that moves to
    /// the points that were really possible as the flight goes on.
    /// </summary>
    public void InitializeSatisfactionProgress(int baseFlightScore, int floor, int authoredMaximum)
    {
        baseScore = Math.Max(0, baseFlightScore);
        estimatedMax = Math.Max(floor, baseScore);
        authoredDisplayMax = Math.Max(0, authoredMaximum);
        MarkSatisfactionProgressDirty();
        PublishSatisfactionProgressChanged();
    }

    /// <summary>Notes how much of the flight's work is behind, from 0 to 1.</summary>
    public void SetFlightTaskProgress(float progress)
    {
        progress = Maths.Clamp01(progress);
        if (Maths.IsAbout(progress, flightProgress))
            return;

        flightProgress = progress;
        MarkSatisfactionProgressDirty();
        PublishSatisfactionProgressChanged();
    }

    /// <summary>Books one result of a type.</summary>
    public void RecordSatisfactionEvent(SatisfactionType type, int value, bool isSuccess) =>
        RecordSatisfactionEvent(type.ToString(), value, isSuccess);

    /// <summary>Books several results of a type.</summary>
    public void RecordSatisfactionEvent(
        SatisfactionType type, int value, bool isSuccess, int successCount, int failCount) =>
        RecordSatisfactionEvent(type.ToString(), value, isSuccess, successCount, failCount);

    /// <summary>Books one result under a key.</summary>
    public void RecordSatisfactionEvent(string key, int value, bool isSuccess) =>
        RecordSatisfactionEvent(key, value, isSuccess, isSuccess ? 1 : 0, isSuccess ? 0 : 1);

    /// <summary>Books several results under a key.</summary>
    public void RecordSatisfactionEvent(string key, int value, bool isSuccess, int successCount, int failCount)
    {
        if (string.IsNullOrWhiteSpace(key) || (value, successCount, failCount) == (0, 0, 0))
            return;

        tallies[key] = GetTally(key).With(value, isSuccess, successCount, failCount);
        MarkSatisfactionProgressDirty();
    }

    /// <summary>Books points that belong to no type.</summary>
    public void RecordSatisfactionValue(int value) => RecordSatisfactionEvent(SummaryKeys.Manual, value, value >= 0);

    /// <summary>All that was booked under a key.</summary>
    public SatisfactionTally GetTally(string key) => tallies.GetValueOrDefault(key);

    /// <summary>Books money.</summary>
    public void RecordEarningEvent(
        EarningType type, string? subKey, int value, EarningRowHighlightType highlight = default) =>
        earnings.Record(type, subKey, value, highlight);

    /// <summary>Books the salary and the bonus for distance, and sets the flight's base score.</summary>
    public void RecordBaseRewards(float salary, float longFlightBonus, int baseFlightScore)
    {
        var bonus = Maths.RoundToInt(Math.Max(0, longFlightBonus));
        RecordEarningEvent(EarningType.BaseSalary, EarningsBook.BaseSalaryLabel, Maths.RoundToInt(salary));
        RecordEarningEvent(EarningType.LongFlightBonus, EarningsBook.LongFlightBonusLabel, bonus);
        baseScore = Math.Max(0, baseFlightScore);
        MarkSatisfactionProgressDirty();
    }

    /// <summary>Books what an ad added, once per flight.</summary>
    public void ApplyRewardedBonus(float extraAmount)
    {
        if (extraAmount <= 0 || rewardedApplied)
            return;

        rewardedApplied = true;
        var amount = Maths.RoundToInt(extraAmount);
        earnings.Record(EarningType.SpecialRequests, "Rewarded Bonus", amount, EarningRowHighlightType.RewardedBonus);
    }

    public int GetTotalForType(EarningType type) => earnings.TotalOf(type);

    /// <summary>What one kind of special request has earned.</summary>
    public int SumSpecialRequestSubKey(string? subKey) =>
        string.IsNullOrWhiteSpace(subKey) ? 0 : earnings.TotalOf(EarningType.SpecialRequests, subKey);

    /// <summary>Has the progress worked out anew when it is next asked for.</summary>
    public void MarkSatisfactionProgressDirty() => cached = null;

    /// <summary>Tells the listeners where the bar stands.</summary>
    public void PublishSatisfactionProgressChanged() => SatisfactionProgressChanged?.Invoke(GetSatisfactionProgress());

    /// <summary>Where the bar stands. It costs nothing while nothing has changed.</summary>
    public SatisfactionProgress GetSatisfactionProgress()
    {
        var revision = FlightScore.Current.Ledger.Revision;
        if (cached?.LedgerRevision != revision)
            cached = (ProgressOf(DrawUp(FlightScore.Current.View())), revision);
        return cached.Value.Progress;
    }

    /// <summary>The books as they stand, with the tip worked out.</summary>
    public FlightEndSummarySnapshot GetSnapshot()
    {
        var ledger = FlightScore.Current.View();
        var sheet = DrawUp(ledger);
        var displayMax = ProgressOf(sheet).DisplayMax;
        var multiplier = CalculateTipMultiplier(sheet.Total, displayMax);
        var tip = Money.ToCents((multiplier - 1) * earnings.Total);
        return new(
            sheet.Lines,
            earnings.Lines(),
            sheet.Total,
            displayMax,
            ledger.ActivatedPotentialTotalXp,
            multiplier,
            tip,
            FinalTotal: Money.ToCents(earnings.Total + tip),
            BaseSalary: GetTotalForType(EarningType.BaseSalary),
            CompanyBudgetSaved: GetTotalForType(EarningType.CompanyBudgetSaved),
            CoffeeSales: SumSpecialRequestSubKey("Coffee"),
            FoodSales: GetTotalForType(EarningType.FoodSales),
            SpecialSales: GetTotalForType(EarningType.SpecialRequests),
            rewardedApplied);
    }

    /// <summary>Runs the closing of the books once for nothing, so that the real one does not stutter.</summary>
    public void WarmUp() => GetSnapshot();

    static SatisfactionType BoughtTier(ServeTierGroup group)
    {
        ServeTierMap.TryGetSelectedTierType(group, out var tier);
        return tier;
    }

    SatisfactionSheet DrawUp(TaskFlowSatisfactionData ledger) =>
        new(new(tallies, ledger, SatisfactionManager.Instance.Settings, baseScore, IsSettled, BoughtTier));

    bool IsSettled(SatisfactionType type) =>
        flightProgress >= FinishedProgress && !FlightScore.Current.Ledger.IsOpen(type);

    SatisfactionProgress ProgressOf(SatisfactionSheet sheet)
    {
        var leastMax = Maths.RoundToInt(estimatedMax + (sheet.TrueMaximum - estimatedMax) * flightProgress);
        var displayMax = authoredDisplayMax >= 1 ? authoredDisplayMax : Math.Max(sheet.TrueMaximum, leastMax);
        return new(sheet.Total, displayMax, flightProgress);
    }

    // Nothing here calls what follows.

    /// <summary>Whether this flight has had no rewarded bonus yet.</summary>
    public bool CanApplyRewardedBonus => !rewardedApplied;

    /// <summary>The amount of one row of earnings.</summary>
    public int GetEarning(EarningType type, string? subKey, EarningRowHighlightType highlight) =>
        earnings.AmountOf(type, subKey, highlight);
}

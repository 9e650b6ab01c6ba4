using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>Turns what was scored and what the ledger counted into rows, a score and the most it could be.</summary>
public sealed class SatisfactionSheet
{
    readonly Sources sources;
    readonly List<SatisfactionSummaryLine> lines = [];

    /// <summary>What finer supplies would have added.</summary>
    int hiddenPotential;

    /// <summary>Draws the sheet up.</summary>
    public SatisfactionSheet(Sources sources)
    {
        this.sources = sources;

        var counted = Keys().Select(LineOf).ToList();
        lines.AddRange(counted.Where(line => !ServeTierMap.IsTierServeType(line.SatisfactionType)).SelectMany(Split));
        foreach (var group in Enum.GetValues<ServeTierGroup>())
            AddServeLine(group, counted.FindAll(line => ServeTierMap.IsTypeInGroup(group, line.SatisfactionType)));

        TrueMaximum = FindMaximum();
        if (sources.BaseScore >= 1)
            lines.Insert(0, BaseLine());
    }

    /// <summary>The rows, in the order in which their types first counted; the services come last.</summary>
    public IReadOnlyList<SatisfactionSummaryLine> Lines => lines;

    /// <summary>The sum of the rows; it can be negative.</summary>
    public int Total => lines.Sum(line => line.Value);

    /// <summary>The score of a perfect flight, as far as the flight has come.</summary>
    public int TrueMaximum { get; }

    TaskFlowSatisfactionData Ledger => sources.Ledger;

    IEnumerable<string> Keys() => Ledger.SuccessCounts.Keys
        .Concat(Ledger.FailCounts.Keys)
        .Concat(Ledger.ActivatedPotentialCounts.Keys)
        .Select(type => type.ToString())
        .Concat(sources.Tallies.Keys)
        .Distinct(StringComparer.OrdinalIgnoreCase);

    SatisfactionSummaryLine BaseLine() => new(
        SummaryKeys.BaseFlightScore,
        "Base Flight Satisfaction Score",
        sources.BaseScore,
        SatisfactionType.WalkToCheckout,
        IsSuccess: true,
        SuccessCount: 1,
        ActivatedPotentialCount: 1);

    SatisfactionSummaryLine LineOf(string key)
    {
        var type = SummaryKeys.TypeOf(key);
        var tally = sources.Tallies.GetValueOrDefault(key);
        var successes = Ledger.SuccessCounts.GetValueOrDefault(type, tally.Successes);
        var failures = Ledger.FailCounts.GetValueOrDefault(type, tally.Failures);
        var activated = Ledger.ActivatedPotentialCounts.GetValueOrDefault(type);
        var missing = sources.IsSettled(type) ? Math.Max(0, activated - successes - failures) : 0;
        return new(
            key, SummaryKeys.Nicify(key), tally.Net, type, !tally.HasFailed, successes, failures, activated, missing);
    }

    // Every serving is shown as one of the tier that was bought, whichever tier reported it.
    void AddServeLine(ServeTierGroup group, List<SatisfactionSummaryLine> servings)
    {
        var served = servings.Sum(line => line.SuccessCount);
        if (served < 1)
            return;

        var bought = sources.BoughtTier(group);
        var key = bought.ToString();
        var activated = servings.Sum(line => line.ActivatedPotentialCount);
        lines.Add(new(key, SummaryKeys.Nicify(key), PointsOf(bought) * served, bought, true, served, 0, activated));
        hiddenPotential += Math.Max(0, PointsOf(ServeTierMap.GetMaxTierType(group)) - PointsOf(bought)) * served;
    }

    // A row that both gained and lost becomes two, so that the player sees what the misses cost.
    SatisfactionSummaryLine[] Split(SatisfactionSummaryLine line)
    {
        var type = line.SatisfactionType;
        var misses = line.FailCount + line.MissingPotentialCount;
        if (PointsOf(type) == 0 || line.SuccessCount + misses == 0)
            return [line];

        var tally = sources.Tallies.GetValueOrDefault(line.Key);
        var earned = tally.Gained > 0 ? tally.Gained : PointsOf(type) * line.SuccessCount;
        var lost = tally.Lost < 0 ? tally.Lost : -sources.Settings.GetMissPenaltyMagnitude(type) * misses;
        var hasBoth = earned > 0 && lost < 0;

        // Passengers left ungreeted cost points even when no task ever charged them.
        if (earned + lost != line.Value && !(hasBoth && SatisfactionLedger.IsPerPassenger(type)))
            return [line];
        if (!hasBoth)
            return [line.Value == 0 ? line : line with { IsSuccess = line.Value > 0 }];

        return
        [
            line with { Key = line.Key + SummaryKeys.EarnedSuffix, Value = earned, IsSuccess = true },
            new(line.Key + SummaryKeys.LostSuffix, line.Label, lost, type, IsSuccess: false),
        ];
    }

    int FindMaximum()
    {
        var possible = lines.Sum(PotentialOf);
        var lost = lines.Sum(line => Math.Max(0, -line.Value));
        var withoutLosses = Math.Max(0, sources.BaseScore + Total) + lost;
        return Math.Max(
            sources.BaseScore + Math.Max(Ledger.ActivatedPotentialTotalXp, possible + hiddenPotential), withoutLosses);
    }

    int PotentialOf(SatisfactionSummaryLine line)
    {
        var activated = line.ActivatedPotentialCount * PointsOf(line.SatisfactionType);
        return activated > 0 ? activated : Math.Max(0, line.Value);
    }

    int PointsOf(SatisfactionType type) => Math.Abs(sources.Settings.GetSatisfactionValue(type));

    /// <summary>What a sheet is drawn up from.</summary>
    /// <param name="Tallies">What was scored, by key.</param>
    /// <param name="Ledger">What was possible, achieved and failed.</param>
    /// <param name="Settings">What results are worth.</param>
    /// <param name="BaseScore">The points that the flight started with.</param>
    /// <param name="IsSettled">Whether results of a type that have not come by now are missing for good.</param>
    /// <param name="BoughtTier">The tier bought for a service.</param>
    public sealed record Sources(
        IReadOnlyDictionary<string, SatisfactionTally> Tallies,
        TaskFlowSatisfactionData Ledger,
        SatisfactionSettings Settings,
        int BaseScore,
        Func<SatisfactionType, bool> IsSettled,
        Func<ServeTierGroup, SatisfactionType> BoughtTier);
}

/*
 * Logs the points lost in each satisfaction row but the base score, then their sum, from the
 * snapshot's counts and SatisfactionManager's penalties.
 */
using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>Tells whoever balances a level where a flight's points were lost.</summary>
static class ScoreLossLog
{
    const string Prefix = "[SatisfactionScoreLossSummary]";

    public static void Write(FlightEndSummarySnapshot snapshot, DataManager data)
    {
        var total = 0;
        foreach (var line in snapshot.SatisfactionLines.Where(line => line.Key != SummaryKeys.BaseFlightScore))
        {
            var type = line.SatisfactionType;
            // A row can lose in two ways: a miss penalty of 5 with 2 missing gives 10, and a value
            // of -10 another 10, so 20 in all. A positive value adds no penalty.
            var missed = SatisfactionManager.Instance.GetMissPenaltyMagnitude(type) * line.MissingPotentialCount;
            var penalty = Math.Max(0, -line.Value);
            if (missed + penalty < 1)
                continue;

            // Only printed; the loss is reckoned from the miss penalty, not from this.
            var unit = Math.Abs(SatisfactionManager.Instance.GetSatisfactionValue(type));
            total += missed + penalty;
            Log.Info($"{Prefix} type={type} lineValue={line.Value} unitValue={unit} "
                + $"success={line.SuccessCount} fail={line.FailCount} missing={line.MissingPotentialCount} "
                + $"missedLoss={missed} penaltyLoss={penalty} lineLoss={missed + penalty}");
        }

        // A flight without losses logs nothing at all.
        if (total > 0)
        {
            Log.Info($"{Prefix} totalLostScore={total} snapshotTotal={snapshot.TotalSatisfactionScore} "
                + $"displayTarget={snapshot.SatisfactionScoreDisplayMax}");
        }
    }
}

/*
 * Turns a flight's snapshot into rows, the last of which explain the gap between score and granted
 * experience. LevelEndSettlement takes both rows and grant from here, so the two must share one
 * calculation.
 */
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>The satisfaction rows in the order they are shown, so that they add up to the experience granted.</summary>
static class ExperienceLines
{
    public static int GetGrantedFlightXp(int score) =>
        score < 1 ? 0 : Maths.RoundToInt(BuffService.Apply(BuffType.XP, score));

    public static bool IsBoost(SatisfactionSummaryLine line) =>
        line.Key is SummaryKeys.XpBoost or SummaryKeys.VipOutfitXpBoost;

    public static List<SatisfactionSummaryLine> Arrange(FlightEndSummarySnapshot snapshot, DataManager data)
    {
        // The sort is stable: gains and zeros come first, losses after, each group in its snapshot
        // order.
        var lines = snapshot.SatisfactionLines.OrderBy(line => line.Value < 0).ToList();
        var score = Math.Max(0, snapshot.TotalSatisfactionScore);
        var boost = GetGrantedFlightXp(score) - score;
        // Capped at the boost so that the other row can't go below zero: score 200, granted 250
        // and a VIP share of 0.1 give 20 here and 30 there. A negative boost adds no row.
        var fromOutfit = Math.Min(Maths.RoundToInt(VipShare(data) * score), boost);

        if (boost > fromOutfit)
            lines.Add(BoostLine(SummaryKeys.XpBoost, BoostLabel(data), boost - fromOutfit));
        if (fromOutfit > 0)
            lines.Add(BoostLine(SummaryKeys.VipOutfitXpBoost, "VIP Outfit Bonus", fromOutfit));
        return lines;
    }

    static SatisfactionSummaryLine BoostLine(string key, string label, int value) =>
        new(key, label, value, SatisfactionType.Reserved16, IsSuccess: true);

    static string BoostLabel(DataManager data) =>
        data.IsPreFlightBoost ? "Pre Flight Boost" : data.IsCelebrityFlight ? "Celebrity Flight" : "XP Boost";

    static float VipShare(DataManager data) => data.GetEquippedOutfit() is { IsVip: true } outfit
        ? Math.Max(0, BuffTotals.Aggregate(outfit.Buffs).GetValueOrDefault(BuffType.XP).Percent)
        : 0;
}

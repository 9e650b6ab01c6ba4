using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>What the airline pays for a flight: the salary, and a row for every buff that raises it.</summary>
static class FlightPay
{
    /// <summary>Shares are added and taken away again as floats; what is left below this is rounding.</summary>
    const float SmallestShare = 0.001f;

    public static void Book(DataManager data, FlightEndSummaryTracker books)
    {
        var salary = data.GetCurrentFlightSalary();
        books.RecordBaseRewards(salary.Base, salary.LongFlightBonus, 0);

        var fromOutfit = BuffService.Apply(BuffType.Salary, salary.Total) - salary.Total;
        if (fromOutfit > 0)
            books.RecordEarningEvent(EarningType.VIPCloth, "VIP Outfit Bonus", Maths.RoundToInt(fromOutfit));

        // The buffs' total already holds the two shares that get rows of their own.
        var celebrity = data.IsCelebrityFlight ? data.CelebrityFlightConfig.EndRewardPercent : 0;
        var boost = data.IsPreFlightBoost ? data.PreFlightBoostConfig.EndRewardPercent : 0;
        var rest = BuffService.GetPercent(BuffType.EndReward) - celebrity - boost;
        BookShare("Celebrity Bonus", celebrity, EarningRowHighlightType.CelebrityBonus);
        BookShare("Pre Flight Boost", boost, EarningRowHighlightType.PreFlightBoost);
        BookShare("Flight Bonus", rest, EarningRowHighlightType.SpecialRequest);

        void BookShare(string label, float share, EarningRowHighlightType highlight)
        {
            var amount = Maths.RoundToInt(share * salary.Total);
            if (share > SmallestShare && amount > 0)
                books.RecordEarningEvent(EarningType.SpecialRequests, label, amount, highlight);
        }
    }
}

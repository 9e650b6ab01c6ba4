using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.DutyFree;
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Sunmerra.Core.SatisfactionType;

namespace Balance;

/// <summary>What a level gives in points and sales when it is flown without a mistake.</summary>
public static class FlightYield
{
    /// <summary>What a budget without a comfort pack has left for.</summary>
    static readonly string[] Snacks = ["Nuts", "Chocolate", "Popcorn"];

    /// <summary>
    /// A level's bar was sized by flying it: the best tip lies half-way between the scores with one star and with two,
    /// which differ only in what is served.
    /// </summary>
    public static float Score(LevelSO level, int stars) =>
        level.MaxSatisfactionPotential * FlightEndSummaryTracker.TipTier3Normalized
        + Serving(level.PassengerConfig, stars)
        - (Serving(level.PassengerConfig, 1) + Serving(level.PassengerConfig, 2)) / 2f;

    public static float SpecialRequests(LevelSO level, bool hasEveryExtra) =>
        level.PassengerConfig.SpecialRequestCount * SkillManager.Instance.GetSpecialRequestEarningMultiplier()
        * (float)Content.Asset<SpecialRequestEarningSettings>("SpecialRequestEarnings").Entries
            .Where(price => hasEveryExtra || Snacks.Contains(price.Key)).Average(price => price.Value);

    public static float DutyFree(LevelSO level) =>
        level.PassengerConfig.DutyFreeCustomerCount * SkillManager.Instance.GetDutyFreeEarningMultiplier()
        * Content.Asset<DutyFreeProductCatalogSO>("DutyFreeCatalog").Products.Average(product => product.BasePrice);

    static int Serving(LevelPassengerConfigSO orders, int stars)
    {
        var points = Content.Asset<SatisfactionSettings>("SatisfactionSettings");
        return orders.MealCount * Of(ServeMealBudget, ServeMealHot, ServeMealGourmet)
            + orders.WaterCount * Of(ServeWaterTap, ServeWaterBottled, ServeWaterGlacial)
            + orders.NapkinCount * Of(ServeNapkinCheap, ServeNapkinWet, ServeNapkinHot);

        int Of(params SatisfactionType[] tiers) => points.GetSatisfactionValue(tiers[stars - 1]);
    }
}

using Sunmerra.Core;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Books;

/// <summary>The services whose worth depends on the supplies bought for the flight.</summary>
public enum ServeTierGroup
{
    Meal = 0,
    Water = 1,
    Napkin = 2,
}

/// <summary>Which satisfaction types are the three tiers of meal, water and napkin, and which was bought.</summary>
public static partial class ServeTierMap
{
    /// <summary>The supplies category of the meals.</summary>
    public const string CateringCategoryId = "catering";

    /// <summary>The supplies category of the water.</summary>
    public const string HydrationCategoryId = "hydration";

    /// <summary>The supplies category of the napkins, spelt as the catalogue spells it.</summary>
    public const string HygeneCategoryId = "hygene";

    /// <summary>Whether a type is one of the nine tiers.</summary>
    public static bool IsTierServeType(SatisfactionType type) => TryGetGroup(type, out _);

    /// <summary>The group of which a type is a tier.</summary>
    public static bool TryGetGroup(SatisfactionType type, out ServeTierGroup group)
    {
        for (group = ServeTierGroup.Meal; group <= ServeTierGroup.Napkin; group++)
        {
            if (IsTypeInGroup(group, type))
                return true;
        }

        group = default;
        return false;
    }

    /// <summary>A group's tier, lowest first; an index beyond the three gives the nearest.</summary>
    public static SatisfactionType GetTierAt(ServeTierGroup group, int index) =>
        TiersOf(group) is { IsEmpty: false } tiers ? tiers[Math.Clamp(index, 0, tiers.Length - 1)] : Others;

    /// <summary>A group's plainest tier.</summary>
    public static SatisfactionType GetMinTierType(ServeTierGroup group) => GetTierAt(group, 0);

    /// <summary>A group's finest tier.</summary>
    public static SatisfactionType GetMaxTierType(ServeTierGroup group) => GetTierAt(group, int.MaxValue);

    public static bool IsTypeInGroup(ServeTierGroup group, SatisfactionType type) => TiersOf(group).Contains(type);

    /// <summary>Where a type stands among a group's tiers; 0 and false when it is none of them.</summary>
    public static bool TryGetTierIndex(ServeTierGroup group, SatisfactionType type, out int index)
    {
        index = Math.Max(0, TiersOf(group).IndexOf(type));
        return IsTypeInGroup(group, type);
    }

    /// <summary>The supplies category in which a group is bought.</summary>
    public static string GetCategoryId(ServeTierGroup group) => group switch
    {
        ServeTierGroup.Meal => CateringCategoryId,
        ServeTierGroup.Water => HydrationCategoryId,
        ServeTierGroup.Napkin => HygeneCategoryId,
        _ => "",
    };

    static ReadOnlySpan<SatisfactionType> TiersOf(ServeTierGroup group) => group switch
    {
        ServeTierGroup.Meal => [ServeMealBudget, ServeMealHot, ServeMealGourmet],
        ServeTierGroup.Water => [ServeWaterTap, ServeWaterBottled, ServeWaterGlacial],
        ServeTierGroup.Napkin => [ServeNapkinCheap, ServeNapkinWet, ServeNapkinHot],
        _ => [],
    };
}

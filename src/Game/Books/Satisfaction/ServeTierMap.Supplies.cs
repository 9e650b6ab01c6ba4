using System.Diagnostics.CodeAnalysis;
using Engine.Interface;
using Sunmerra.Core;
using static Sunmerra.Core.SatisfactionType;

namespace Sunmerra.Books;

// The side that looks at what was bought in the briefing.
public static partial class ServeTierMap
{
    /// <summary>The supply item bought for a group.</summary>
    public static bool TryGetSelectedSubCategory(
        ServeTierGroup group, [NotNullWhen(true)] out ContentSubCategorySo? subCategory)
    {
        subCategory = ContentManager.Instance
            .GetPurchasedByCategory(GetCategoryId(group))
            .FirstOrDefault(bought => IsTypeInGroup(group, TierOf(bought.ItemType)));
        return subCategory is not null;
    }

    /// <summary>The tier bought for a group; false, with the plainest tier, when nothing was.</summary>
    public static bool TryGetSelectedTierType(ServeTierGroup group, out SatisfactionType type)
    {
        type = TryGetSelectedSubCategory(group, out var bought) ? TierOf(bought.ItemType) : GetMinTierType(group);
        return bought is not null;
    }

    /// <summary>The picture of the item bought for a group.</summary>
    public static bool TryGetSelectedTierIcon(ServeTierGroup group, [NotNullWhen(true)] out Sprite? icon)
    {
        icon = TryGetSelectedSubCategory(group, out var bought) ? bought.Icon : null;
        return icon is not null;
    }

    /// <summary>The picture of what was bought for an order, else the order's own icon.</summary>
    public static Sprite? PictureOf(OrderType order, IconVariant variant) =>
        GroupOf(order) is { } group && TryGetSelectedTierIcon(group, out var bought)
            ? bought
            : IconLibrarySo.GetForOrder(order, variant);

    static ServeTierGroup? GroupOf(OrderType order) => order switch
    {
        OrderType.Meal => ServeTierGroup.Meal,
        OrderType.Serving => ServeTierGroup.Water,
        OrderType.Napkin => ServeTierGroup.Napkin,
        _ => null,
    };

    static SatisfactionType TierOf(ItemType item) => item switch
    {
        ItemType.BudgetMeal => ServeMealBudget,
        ItemType.HotMeal => ServeMealHot,
        ItemType.GourmetSteak => ServeMealGourmet,
        ItemType.TapWater => ServeWaterTap,
        ItemType.BottledWater => ServeWaterBottled,
        ItemType.GlacialWater => ServeWaterGlacial,
        ItemType.CheapPaper => ServeNapkinCheap,
        ItemType.StandardPaper => ServeNapkinWet,
        ItemType.HotTowel => ServeNapkinHot,
        _ => Others,
    };

    // Nothing here calls what follows.

    /// <summary>The tier that a supply item is served as; false for items outside the three groups.</summary>
    public static bool TryItemTypeToSatisfactionType(ItemType item, out SatisfactionType type)
    {
        type = TierOf(item);
        return type != Others;
    }
}

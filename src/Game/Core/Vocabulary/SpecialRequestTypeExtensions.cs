using Item = Sunmerra.Core.SpecialRequestItemType;
using Request = Sunmerra.Core.SpecialRequestType;

namespace Sunmerra.Core;

/// <summary>Translates between a request, the order in its bubble and the item that is delivered.</summary>
public static class SpecialRequestTypeExtensions
{
    static readonly (Request Request, OrderType Order, Item Item)[] Table =
    [
        (Request.Blanket, OrderType.Blanket, Item.Blanket),
        (Request.Headphones, OrderType.Headphones, Item.Headphones),
        (Request.Pillow, OrderType.Pillow, Item.Pillow),
        (Request.Painkiller, OrderType.Painkiller, Item.Painkiller),
        (Request.Nuts, OrderType.Nuts, Item.Nuts),
        (Request.Chocolate, OrderType.Chocolate, Item.Chocolate),
        (Request.Popcorn, OrderType.Popcorn, Item.Popcorn),
        (Request.Beer, OrderType.Beer, Item.Beer),
        (Request.Wine, OrderType.Wine, Item.Wine),
        (Request.Coffee, OrderType.Coffee, Item.Coffee),
    ];

    /// <summary>Each single request of a combination, the lowest first.</summary>
    public static IEnumerable<Request> GetSetFlags(this Request flags) =>
        Table.Select(row => row.Request).Where(request => (flags & request) != 0);

    /// <summary>The order of a single request; none for a combination.</summary>
    public static OrderType ToOrderType(this Request request) => Array.Find(Table, row => row.Request == request).Order;

    /// <summary>The lowest request among these orders.</summary>
    public static Request FromOrderType(OrderType order) => Array.Find(Table, row => (order & row.Order) != 0).Request;

    /// <summary>Whether any of these orders is a special request.</summary>
    public static bool IsSpecialRequestOrder(this OrderType order) => FromOrderType(order) != Request.None;

    /// <summary>The item of a single request.</summary>
    public static bool TryToItemType(this Request request, out Item item)
    {
        (var found, _, item) = Array.Find(Table, row => row.Request == request);
        return found != Request.None;
    }

    /// <summary>The item of the lowest request among these orders.</summary>
    public static bool TryToItemTypeFromOrderType(OrderType order, out Item item) =>
        FromOrderType(order).TryToItemType(out item);
}

/// <summary>Names the rewarded ad that stands in for an item which was not bought.</summary>
public static class SpecialRequestRewardedPlacements
{
    /// <summary>"BEERADUNLOCK" for beer, and so on; empty unless it is a single request.</summary>
    public static string GetPlacement(Request request) =>
        request.TryToItemType(out _) ? request.ToString().ToUpperInvariant() + "ADUNLOCK" : "";
}

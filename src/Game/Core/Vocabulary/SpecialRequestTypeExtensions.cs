using Item = Sunmerra.Core.SpecialRequestItemType;
using Request = Sunmerra.Core.SpecialRequestType;

namespace Sunmerra.Core;

/// <summary>Translates between a request, the order in its bubble and the item that is delivered.</summary>
public static class SpecialRequestTypeExtensions
{
    /// <summary>Each single request of a combination, the lowest first.</summary>
    public static IEnumerable<Request> GetSetFlags(this Request flags) =>
        Extra.All.Select(row => row.Request).Where(request => (flags & request) != 0);

    /// <summary>The lowest request among these orders.</summary>
    public static Request FromOrderType(OrderType order) => Extra.Of(order)?.Request ?? Request.None;

    /// <summary>Whether any of these orders is a special request.</summary>
    public static bool IsSpecialRequestOrder(this OrderType order) => FromOrderType(order) != Request.None;

    /// <summary>The item of a single request.</summary>
    public static bool TryToItemType(this Request request, out Item item)
    {
        var extra = Extra.Of(request);
        item = extra?.Item ?? default;
        return extra is not null;
    }

    /// <summary>The item of the lowest request among these orders.</summary>
    public static bool TryToItemTypeFromOrderType(OrderType order, out Item item) =>
        FromOrderType(order).TryToItemType(out item);

    // Nothing here calls what follows.

    /// <summary>The order of a single request; none for a combination.</summary>
    public static OrderType ToOrderType(this Request request) => Extra.Of(request)?.Order ?? OrderType.None;
}

/// <summary>Names the rewarded ad that stands in for an item which was not bought.</summary>
public static class SpecialRequestRewardedPlacements
{
    /// <summary>"BEERADUNLOCK" for beer, and so on; empty unless it is a single request.</summary>
    public static string GetPlacement(Request request) => Extra.Of(request)?.Placement ?? "";
}

using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>What the player has on board for special requests.</summary>
public static class SpecialRequestOwnership
{
    /// <summary>Whether any such supply was bought for this flight.</summary>
    public static bool HasAnyOwned() =>
        ContentManager.InstanceIfExists?.GetPurchasedByCategory(Consts.ContentCategoryIds.SpecialRequests).Count > 0;
}

using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>What the player has on board for special requests.</summary>
public static class SpecialRequestOwnership
{
    /// <summary>All requests at once.</summary>
    public static readonly SpecialRequestType AllRequestFlags =
        Extra.All.Aggregate(SpecialRequestType.None, (all, extra) => all | extra.Request);

    /// <summary>Whether the supply of any request in the catalogue was bought for this flight.</summary>
    public static bool HasAnyOwned() =>
        SpecialRequestDatabaseSo.Load()?.OnSale(AllRequestFlags).Any(request => request.IsOwned()) == true;
}

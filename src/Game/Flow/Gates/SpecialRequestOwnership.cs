using Sunmerra.Books;
using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>What the player has on board for special requests.</summary>
public static class SpecialRequestOwnership
{
    /// <summary>All ten requests at once.</summary>
    public const SpecialRequestType AllRequestFlags = (SpecialRequestType)1023;

    /// <summary>Whether the supply of any request in the catalogue was bought for this flight.</summary>
    public static bool HasAnyOwned() =>
        SpecialRequestDatabaseSo.Load()?.OnSale(AllRequestFlags).Any(request => request.IsOwned()) == true;
}

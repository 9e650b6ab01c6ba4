using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>Lets the player change their mind at the trolley.</summary>
public static class CartServiceStockSwapUtil
{
    /// <summary>
    /// Whether a stock has something else to offer than what the player already holds. She has looked at that first:
    /// who presses twice to take one thing doesn't mean the box beside it.
    /// </summary>
    public static bool OffersAChange(ICartServiceStock stock) =>
        Interactor.InstanceIfExists?.GetHeldObject() is not ServedItem held
        || (held.Order != stock.Order && !held.IsJustTaken);

    /// <summary>Puts the held item back where it came from. False when it has no place on this trolley.</summary>
    public static bool TryReturnHeldServiceItem(FoodCartObject? cart)
    {
        if (cart is null || Interactor.InstanceIfExists?.GetHeldObject() is not { } held) return true;

        if (held is not ServedItem item || cart.StockFor(item.Order) is not { } stock)
        {
            Log.Debug($"CartServiceStockSwapUtil: {held.Object.Name} has no place on the trolley.");
            return false;
        }

        stock.Return(item);
        return true;
    }
}

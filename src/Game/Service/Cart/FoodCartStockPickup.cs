/*
 * Hands out items of one order from a trolley's slot: each successful press spawns a new item into
 * the player's hands, and a returned one is destroyed, so no count is kept. FoodCartObject adds it
 * where an order has no stock and calls Configure at once, since the order set there decides
 * picture, template and swapping. Later arming repeats Configure with the same order.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>Stands in for a box that is missing from its slot on the trolley. It never runs out.</summary>
public sealed class FoodCartStockPickup : InteractableObject, ICartServiceStock
{
    public OrderType Order { get; private set; }

    public bool IsCartServePickupArmed { get; private set; }

    public override TapPreference TapPreference => IsCartServePickupArmed ? TapPreference.First : TapPreference.Normal;

    /// <summary>Says what it hands out, and whether it does so now.</summary>
    public void Configure(OrderType order, bool armed)
    {
        (Order, IsCartServePickupArmed, InteractionText) = (order, armed, EInteractionText.PickUp);
        // Armed, it switches off the release area on the same object; disarmed, it gives the slot
        // back to it.
        Object.Get<ReleaseAreaGrid>()?.Enabled = !armed;
        Object.Layer = Layer.Interactable;
        CartServiceStockColliderUtil.EnsurePickupShape(Object);
        SetTaskTargetAvailable(armed);
    }

    public void SetCartServePickupArmed(bool armed) => Configure(Order, armed);

    public override bool IsInteractable() => IsCartServePickupArmed && CartServeModeGate.RequiresManualStockServe
        && CartServiceStockSwapUtil.OffersAChange(this);

    public override Sprite? GetInteractionHoldIconOverride() => ServeTierMap.PictureOf(Order, IconVariant.White);

    public override void Interact()
    {
        // The template is found before the held item is put back, so that without one the hands
        // stay as they are.
        if (!IsInteractable() || FindTemplate() is not { } template) return;
        if (!CartServiceStockSwapUtil.TryReturnHeldServiceItem(Object.GetInParents<FoodCartObject>())) return;

        var item = template.Spawn<ServedItem>(Object);
        item.InitObject();
        if (Interactor.Instance.TryHoldDirectly(item)) PlayPrimarySound();
        else item.Object.Destroy();
    }

    public void Return(ServedItem item)
    {
        Interactor.Instance.ForceClear(item, triggerRelease: false);
        item.Object.Destroy();
    }

    Template? FindTemplate()
    {
        var sort = Order switch
        {
            OrderType.Serving => ItemType.BottledWater,
            OrderType.Napkin => ItemType.StandardPaper,
            _ => ItemType.BudgetMeal,
        };
        // The item of the order's ServiceBox goes first; the sort chosen above is only the
        // fallback.
        return ServiceBox.For(Order)?.Item
            ?? (ContentManager.Instance.TryGetItemPrefab(sort, out var template) ? template : null);
    }
}

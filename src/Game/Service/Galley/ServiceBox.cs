using Engine.Interface;
using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>A box of meals, water or napkins, which hands out one at a time.</summary>
public abstract class ServiceBox(OrderType order, Type gridType) : InteractableObject, IServiceBox, ICartServiceStock, IStock
{
    /// <summary>
    /// How many it holds at least whenever the player turns to it: a pilot or a nosebleed may need one long after the
    /// service, and nobody sees more come.
    /// </summary>
    const int Few = 3;

    /// <summary>Its children stand for the items inside, and vanish in their order.</summary>
    [Child] SceneObject contents = null!;

    BoxStock stock = null!;
    bool isPlacementArmed;

    /// <summary>What it hands out.</summary>
    [Authored] public Template Item { get; private set; } = null!;

    /// <summary>The order that its items fill.</summary>
    public OrderType Order => order;

    public bool HasStock => stock.Count > 0;

    public bool IsCartServePickupArmed { get; private set; }

    public bool IsReady => IsCartServePickupArmed;

    public override TapPreference TapPreference => IsCartServePickupArmed ? TapPreference.First : TapPreference.Normal;

    FoodCartObject? Cart => Object.GetInParents<FoodCartObject>();

    /// <summary>The cabin's first box for an order.</summary>
    public static ServiceBox? For(OrderType order) => World.All<ServiceBox>().FirstOrDefault(box => box.Order == order);

    public override Sprite? GetInteractionHoldIconOverride() => ServeTierMap.PictureOf(order, IconVariant.White);

    public override bool IsInteractable() => IsCartServePickupArmed
        ? CartServeModeGate.RequiresManualStockServe && CartServiceStockSwapUtil.OffersAChange(this)
        : base.IsInteractable() && (Interactor.Instance.GetHeldObject() is not { } held || SwapsWith(held));

    public override void Interact()
    {
        if (IsCartServePickupArmed && CartServeModeGate.RequiresManualStockServe)
        {
            if (TryPickOneIntoHands()) PlayPrimarySound();
        }
        else if (isPlacementArmed)
        {
            isPlacementArmed = false;
            PlaceToNextRelease(instant: false);
        }
        else if (TryMakeRoomInHands())
        {
            RaiseInteracted();
            HandOut();
        }
    }

    /// <summary>Hands out one item on the cart, after putting back what is held.</summary>
    public bool TryPickOneIntoHands() => CartServiceStockSwapUtil.TryReturnHeldServiceItem(Cart) && HandOut();

    /// <summary>Takes an item back, out of the hands if it is there.</summary>
    public void Return(ServedItem item)
    {
        Interactor.InstanceIfExists?.ForceClear(item, triggerRelease: false);
        var heldAt = (item.Object.Position, item.Object.Rotation);
        stock.Put(item);
        PlayerHands.InstanceIfExists?.PutBack(item, stock.Topmost, heldAt);
    }

    public void SetCartServePickupArmed(bool armed)
    {
        IsCartServePickupArmed = armed && Cart is not null;
        if (IsCartServePickupArmed) CartServiceStockColliderUtil.EnsurePickupShape(Object);
        SetTaskTargetAvailable(IsCartServePickupArmed);
        IsInteractionAvailable = true;
    }

    public void ArmPlacement() => isPlacementArmed = true;

    public void DisarmPlacement() => isPlacementArmed = false;

    public void PlaceToNextRelease(bool instant)
    {
        if (!DeliveryPlacementUtil.IsAlreadyAtRelease(Object) && ChooseGrid() is { } grid) MoveOnto(grid, instant);
        RaiseInteracted();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.PickUp;
        stock = new(Object, Item, [.. contents.Children]);
        stock.FillUpTo(stock.Capacity);
    }

    protected override void Step()
    {
        if (stock.Count < Few && Camera.Main?.IsOnScreen(Object.Position) != true) stock.FillUpTo(Few);
    }

    /// <summary>Water and napkins can be taken in place of each other; a meal needs both hands.</summary>
    bool SwapsWith(HoldableObject held) =>
        order != OrderType.Meal && held is not FoodObject && CartServiceStockSwapUtil.OffersAChange(this);

    bool TryMakeRoomInHands()
    {
        if (Interactor.Instance.GetHeldObject() is not { } held) return true;
        if (held is not ServedAmenity other || !SwapsWith(other)) return order != OrderType.Meal;
        if (For(other.Order) is not { } itsBox) return false;
        itsBox.Return(other);
        return true;
    }

    bool HandOut()
    {
        var hands = Interactor.Instance;
        if (hands.GetHeldItemCount() >= hands.GetMaxHeldItems())
        {
            Log.Debug($"{GetType().Name}: nothing handed out; the hands are full.");
            return false;
        }

        var item = stock.Take();
        item.InitObject();
        stock.FillUpTo(1); // For whoever never looks away.
        return hands.TryHoldDirectly(item);
    }

    void MoveOnto(ReleaseAreaGrid grid, bool instant)
    {
        var place = grid.Object.Position;
        Tween.KillAll(Object);
        if (instant) Settle();
        else DeliveryPlacementUtil.Hop(Object, place, grid.Object.Rotation).OnComplete(Settle);

        void Settle() => DeliveryPlacementUtil.FinalizeServiceBoxPlacement(Object, grid, place);
    }

    /// <summary>The last grid whose turn it is. Asking lets each of the others come one turn nearer.</summary>
    ReleaseAreaGrid? ChooseGrid()
    {
        ReleaseAreaGrid? chosen = null;
        foreach (var grid in ObjectManager.Instance.GetObjectsOfType(gridType).Cast<ReleaseAreaGrid>())
            if (!grid.TrySkipTurn() && !grid.IsDoomed)
                chosen = grid;

        if (chosen is null) Log.Debug($"{GetType().Name}: no free {gridType.Name}, so it stays where it is.");
        return chosen;
    }
}

public sealed class FoodBoxInteractableObject() : ServiceBox(OrderType.Meal, typeof(FoodHoldableRelease));

public sealed class NapkinBoxObject() : ServiceBox(OrderType.Napkin, typeof(NapkinRelease));

public sealed class WaterBoxObject() : ServiceBox(OrderType.Serving, typeof(WaterBoxRelease));

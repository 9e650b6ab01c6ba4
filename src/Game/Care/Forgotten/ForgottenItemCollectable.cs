/*
 * Takes a forgotten item from its spot into the basket, either by a half-second flight after a
 * press or at once through SettleImmediate. Both ways withdraw it from the registry, reserve a
 * catch point and end in ParentIntoBasket. Two flags keep the ways apart: isCollecting blocks a
 * second press, and isSettled makes a later SettleImmediate do nothing.
 */
using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>Something left behind. With the basket in hand, a press sends it there in an arc.</summary>
public sealed class ForgottenItemCollectable : CollectableObject
{
    const float FlightSeconds = 0.5f, ArcHeight = 0.7f;

    bool isCollecting, isSettled;
    Tween? flight;

    public ELostItemType ItemType { get; private set; }

    static ForgottenItemBasketHoldable? HeldBasket => ForgottenItemRuntime.ResolveHeldBasket();

    /// <summary>Says what it is.</summary>
    public void Configure(ELostItemType type) => ItemType = type;

    public override bool IsInteractable() => !isCollecting && HeldBasket is not null && base.IsInteractable();

    public override void Collect()
    {
        if (isCollecting || HeldBasket is null) return;
        isCollecting = true;
        base.Collect();
    }

    /// <summary>Puts it into the basket at once and without a sound, wherever that is.</summary>
    public void SettleImmediate()
    {
        if (isSettled) return;
        // A running flight would go on moving the item after it has been parented.
        flight?.Kill();
        Withdraw();
        if (ForgottenItemRuntime.Basket is not { } basket)
        {
            Object.Destroy();
            return;
        }

        // An item already on its way does not raise the event again here.
        if (!isCollecting) RaiseCollected();
        isCollecting = true;
        ParentIntoBasket(basket, basket.ReserveNextCatchPoint());
    }

    protected override void HandleCollection()
    {
        if (HeldBasket is not { } basket)
        {
            // The basket was let go in between, so the item opens to another press.
            isCollecting = false;
            return;
        }

        Withdraw();
        // The place is reserved at take-off, so items in the air together get different points
        // while there are enough.
        var (place, start, size) = (basket.ReserveNextCatchPoint(), Object.Position, Object.LocalScale);
        flight = Tween.Progress(this, FlightSeconds, share =>
        {
            // The position is read at each step, so the flight follows a basket that is being
            // carried.
            if (!place.IsAlive()) Object.Destroy();
            else Object.Position = Vector3.Lerp(start, place.Position, share) + Arc(share);
            Object.LocalScale = Vector3.Lerp(size, Vector3.One, share);
        }).Eased(Ease.Linear).OnComplete(() => ParentIntoBasket(basket, place));

        // Adds no height at either end and the full 0.7 halfway, where the sine is 1.
        static Vector3 Arc(float share) => Vector3.UnitY * MathF.Sin(share * MathF.PI) * ArcHeight;
    }

    void Withdraw()
    {
        ObjectManager.InstanceIfExists?.UnregisterObject(this, skipFallback: true);
        Dispose();
    }

    void ParentIntoBasket(ForgottenItemBasketHoldable basket, SceneObject place)
    {
        if (!place.IsAlive()) return;
        isSettled = true;
        // The parent comes first, because the local values below are relative to it.
        Object.SetParent(place);
        (Object.LocalPosition, Object.LocalEuler, Object.LocalScale) = (Vector3.Zero, Vector3.Zero, Vector3.One);
        if (basket.HasMultipleCatchPoints) return;

        // On a single point, things pile up loosely.
        Object.LocalPosition = new(Chance.Range(-0.08f, 0.08f), Chance.Range(0, 0.06f), Chance.Range(-0.08f, 0.08f));
        Object.LocalEuler = new(Chance.Range(-20f, 20f), Chance.Range(0f, 360f), Chance.Range(-20f, 20f));
    }
}

using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Service;

/// <summary>The food trolley in the aisle, with the boxes from which the player serves.</summary>
public sealed class FoodCartObject : Trolley
{
    /// <summary>Seconds between being put down and being solid and ready to push.</summary>
    [Authored(Min = 0)] float releaseCollisionRestoreDelay = 0.75f;

    [Child("WaterBox")] SceneObject? waterBoxRelease;
    [Child("Napkin")] SceneObject? napkinBoxRelease;
    [Child("FoodRelease")] SceneObject? foodRelease;

    readonly Scope service = new();
    Tween? collisionRestore;

    /// <summary>What whoever pushes it reads when looking at it, while nothing on it can be taken.</summary>
    public string? Hint { get; set; }

    /// <inheritdoc cref="CartServeModeGate.RequiresManualStockServe"/>
    public static bool RequiresManualStockServe => CartServeModeGate.RequiresManualStockServe;

    /// <summary>While its stock is what the player uses, the trolley itself keeps out of the way.</summary>
    public override bool SuppressesHighlight => RequiresManualStockServe;

    public override TapPreference TapPreference => RequiresManualStockServe ? TapPreference.Last : TapPreference.Normal;

    List<ICartServiceStock> Stocks => Object.AllInChildren<ICartServiceStock>(includeInactive: true);

    /// <summary>Arms or disarms the stock of every trolley.</summary>
    public static void ConfigureManualStockPickups(bool armed)
    {
        foreach (var cart in World.All<FoodCartObject>().ToList()) cart.ConfigureStockPickups(armed);
    }

    /// <summary>Arms or disarms its stock. On a flight that is not served by hand it stays disarmed.</summary>
    public void ConfigureStockPickups(bool armed)
    {
        armed &= RequiresManualStockServe;
        if (armed)
        {
            StandInForMissingBox(waterBoxRelease, OrderType.Serving);
            StandInForMissingBox(napkinBoxRelease, OrderType.Napkin);
            StandInForMissingBox(foodRelease, OrderType.Meal);
        }
        foreach (var stock in Stocks)
            stock.SetCartServePickupArmed(armed && stock == StockFor(stock.Order));

        service.Dispose();
        if (!armed) return;
        var hands = Interactor.Instance;
        hands.OnHoldingChanged += MarkWhatIsOffered;
        service.Add(() => hands.OnHoldingChanged -= MarkWhatIsOffered);
    }

    /// <summary>Its box for an order, else what stands in for that.</summary>
    public ICartServiceStock? StockFor(OrderType order)
    {
        var stocks = Stocks.FindAll(stock => stock.Order == order);
        return stocks.Find(stock => stock is ServiceBox) ?? stocks.FirstOrDefault();
    }

    /// <summary>Makes it solid and ready to push in a moment.</summary>
    public void ScheduleCollisionRestore()
    {
        collisionRestore?.Kill();
        collisionRestore = After(releaseCollisionRestoreDelay, () =>
        {
            Object.Layer = Layer.Interactable;
            SetBlockCollider(true);
        });
    }

    public override string? GetHint() => IsBeingPushed ? Hint : null;

    public override void Push()
    {
        collisionRestore?.Kill();
        base.Push();
    }

    protected override void OnDisable()
    {
        collisionRestore?.Kill();
        service.Dispose();
        base.OnDisable();
    }

    void MarkWhatIsOffered(bool isHolding)
    {
        foreach (var stock in Stocks.Where(stock => stock.IsCartServePickupArmed).Cast<BaseObject>())
            if (stock.IsInteractable()) stock.EnableIndicator();
            else stock.DisableIndicator();
    }

    void StandInForMissingBox(SceneObject? slot, OrderType order)
    {
        if (slot.IsAlive() && StockFor(order) is null) slot.Add<FoodCartStockPickup>().Configure(order, armed: true);
    }

    // Nothing here calls what follows.

    /// <summary>A place over the trolley from which extras can set off to passengers.</summary>
    [Authored] public SceneObject? DeliveryThrowOrigin { get; private set; }
}

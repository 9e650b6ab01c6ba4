using Sunmerra.Cabin;
using Sunmerra.Progress;

namespace Sunmerra.Service;

/// <summary>Which of the trolley's two shelves is on top.</summary>
public enum CartServiceShelf
{
    Food,
    Special,
}

/// <summary>
/// The food trolley at its home in the galley. Wheeled into the aisle, it becomes the one that is pushed.
/// </summary>
public sealed class FoodCartHoldableObject : HoldableObject
{
    const float HomeDistanceThreshold = 0.5f;

    /// <summary>Its home; by default where it starts.</summary>
    [Authored] SceneObject? homePoint;

    [Child("Cart_Containers1")] SceneObject? container1;
    [Child("Cart_Containers2")] SceneObject? container2;

    FoodCartObject cart = null!;
    SceneObject? homeParent;
    Quaternion homeRotation;

    public Vector3 FrontHomePosition { get; private set; }

    public bool IsAtFrontHome => Vector3.Distance(Object.Position, FrontHomePosition) <= HomeDistanceThreshold;

    /// <summary>The shelf that is on top; food, on a trolley that has no shelves to swap.</summary>
    public CartServiceShelf ServiceOnTop =>
        container2?.LocalPosition.Y <= container1?.LocalPosition.Y ? CartServiceShelf.Special : CartServiceShelf.Food;

    static List<FoodCartHoldableObject> All =>
        ObjectManager.InstanceIfExists?.GetObjectsOfType<FoodCartHoldableObject>() ?? [];

    public override bool IsCarriedFarAhead => true;

    public override bool IsCart => true;

    public static void ReturnAllToFrontHome() => All.ForEach(cart => cart.ReturnToFrontHome());

    public static void EnsureServiceOnTopForAll(CartServiceShelf shelf) =>
        All.ForEach(cart => cart.EnsureServiceOnTop(shelf));

    public static CartServiceShelf ResolveServiceOnTopForAll() =>
        All.FirstOrDefault()?.ServiceOnTop ?? CartServiceShelf.Food;

    /// <summary>Swaps the shelves if the wrong one is on top. The first flight has only food.</summary>
    public void EnsureServiceOnTop(CartServiceShelf shelf)
    {
        if (container1 is null || container2 is null || shelf == ServiceOnTop) return;
        if (DataManager.InstanceIfExists?.SceneLevel < 2) return;
        (container1.LocalPosition, container2.LocalPosition) = (container2.LocalPosition, container1.LocalPosition);
        (container1.LocalScale, container2.LocalScale) = (container2.LocalScale, container1.LocalScale);
    }

    /// <summary>Puts it home at once, out of the player's hands if need be.</summary>
    public void ReturnToFrontHome()
    {
        Log.Debug($"FoodCartHoldableObject: {Object.Name} goes home from {Object.Position}.");
        Tween.KillAll(Object, complete: true);
        if (IsHeld) base.Release();
        BecomePushable(false);
        Object.SetParent(homeParent);
        Object.SetPose(FrontHomePosition, homeRotation);
        Object.Layer = Layer.Interactable;
        SetShapeEnabled(true);
    }

    public override void Initialize()
    {
        base.Initialize();
        BecomePushable(false);
    }

    public override void Hold()
    {
        base.Hold();
        Object.Layer = Layer.NoCollision;
    }

    public override void Release()
    {
        base.Release();
        BecomePushable(true);
        SetShapeEnabled(true);
        cart.ScheduleCollisionRestore();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        cart = Object.Require<FoodCartObject>();
        BecomePushable(false);
        var home = homePoint ?? Object;
        (homeParent, FrontHomePosition, homeRotation) = (Object.Parent, home.Position, home.Rotation);
    }

    void BecomePushable(bool isPushable)
    {
        (cart.Enabled, Enabled) = (isPushable, !isPushable);
        cart.SetBlockCollider(false);
    }
}

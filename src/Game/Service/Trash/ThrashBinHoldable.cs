using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>The trash trolley in its bay. Once it has been put into the aisle, it is only ever pushed.</summary>
public sealed class ThrashBinHoldable : HoldableObject
{
    ThrashCartPushable cart = null!;

    public override bool IsCarriedFarAhead => true;

    public override void Hold()
    {
        base.Hold();
        EventManager.Trigger(Consts.EventNames.CleanVomit);
        NpcSpawner.Instance.EndDrink();
        Object.Layer = Layer.NoCollision;
    }

    public override void Release()
    {
        base.Release();
        (cart.Enabled, Enabled) = (true, false);
        cart.SetBlockCollider(true);
        Object.Layer = Layer.Interactable;
        Destroy();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        cart = Object.Require<ThrashCartPushable>();
        cart.Enabled = false;
        cart.SetBlockCollider(false);
    }
}

/// <summary>The trash trolley in the aisle. Collected trash finds it from the start of the flight.</summary>
public sealed class ThrashCartPushable : Trolley
{
    /// <summary>Aside before the galley's wall, and then into the bay behind it.</summary>
    protected override Vector3 CornerOnTheWay(Vector3 from, Vector3 place) => place with { Z = from.Z };

    protected override void OnCreate()
    {
        base.OnCreate();
        InteractionText = EInteractionText.Push;
    }
}

/// <summary>Where the trash trolley is wheeled to from its bay.</summary>
public sealed class ThrashBinReleaseArea : ReleaseAreaGrid;

/// <summary>Where the pushed trash trolley is parked.</summary>
public sealed class ThrashCartRelease : ReleaseAreaGrid;

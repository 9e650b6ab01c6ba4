using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Sunmerra.DutyFree;

/// <summary>The duty-free table in its bay. Wheeled into the aisle, it becomes the one that is pushed.</summary>
public sealed class DutyFreeTableHoldableObject : HoldableObject
{
    [Child(".")] DutyFreeTablePushableObject pushableObject = null!;

    /// <summary>The icon of the table and of its places.</summary>
    public static Sprite? Icon => IconLibrarySo.Get(GameIconId.DutyFree, IconVariant.White);

    public override bool IsCarriedFarAhead => true;

    public override bool IsCart => true;

    public override Sprite? GetInteractionHoldIconOverride() => Icon;

    public override void Initialize()
    {
        base.Initialize();
        BecomePushable(false);
    }

    public override void Release()
    {
        base.Release();
        BecomePushable(true);
        SetShapeEnabled(true);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        BecomePushable(false);
    }

    void BecomePushable(bool isPushable)
    {
        (pushableObject.Enabled, Enabled) = (isPushable, !isPushable);
        pushableObject.SetBlockCollider(isPushable);
    }
}

/// <summary>Where the table is wheeled to from its bay.</summary>
public sealed class DutyFreeTableParkReleaseArea : ReleaseAreaGrid
{
    public override Sprite? GetInteractionHoldIconOverride() => DutyFreeTableHoldableObject.Icon;
}

/// <summary>The duty-free table in the aisle. The player takes it by looking at it, not by coming near.</summary>
public sealed class DutyFreeTablePushableObject : Trolley
{
    public override bool IsTakenByProximity => false;

    public override Sprite? GetInteractionHoldIconOverride() => DutyFreeTableHoldableObject.Icon;

    /// <summary>Along the aisle first and then aside, so that it cuts no corner.</summary>
    protected override Vector3 CornerOnTheWay(Vector3 from, Vector3 place) => place with { X = from.X };
}

/// <summary>Where the pushed table is parked.</summary>
public sealed class DutyFreeTableHomeReleaseArea : ReleaseAreaGrid
{
    public override Sprite? GetInteractionHoldIconOverride() => DutyFreeTableHoldableObject.Icon;
}

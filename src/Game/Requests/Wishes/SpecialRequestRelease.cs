using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>Where one passenger is given a special request. The passenger is aimed at, not the area.</summary>
public sealed class SpecialRequestRelease : ReleaseAreaGrid
{
    OrderType activeOrderType;

    /// <summary>Makes it wait for one order.</summary>
    public void Initialize(OrderType order)
    {
        activeOrderType = order;
        Initialize();
    }

    public override void Initialize()
    {
        base.Initialize();
        DisableIndicator();
        WillSkipFirst = false;
    }

    public override OrderType GetOrderType() =>
        activeOrderType == OrderType.None ? base.GetOrderType() : activeOrderType;

    public override Sprite? GetInteractionHoldIconOverride() =>
        IconLibrarySo.GetForOrder(GetOrderType(), IconVariant.White);

    public override void Dispose()
    {
        if (activeOrderType != OrderType.None) Object.GetInParents<NpcPassenger>()?.BubbleController.HideAllBubbles();
        (activeOrderType, IsArmed, IsReleased) = (OrderType.None, false, true);
        DisableIndicator();
    }

    /// <summary>The task announces the delivery itself, however the request was settled.</summary>
    protected override void OnPassengerItemReleased(BaseObject released)
    {
    }
}

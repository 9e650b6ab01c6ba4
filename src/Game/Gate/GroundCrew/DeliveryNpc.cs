using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Sunmerra.Gate;

/// <summary>The caterer, who stands in the doorway with the supplies and puts them into the player's hands.</summary>
public sealed class DeliveryNpc : GroundCrewNpc
{
    const float GoneAfterSeconds = 7;

    /// <summary>He comes with what has just been ordered.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        Object.GetInChildren<DeliveryBoxObject>()?.FulfillAutoOrder();
    }

    public override void Interact()
    {
        if (IsLeaving) return;
        base.Interact();
        if (Object.GetInChildren<DeliveryBoxObject>() is { } box && !Interactor.Instance.TryHoldDirectly(box))
            box.InstantUnpackAndPlaceAll();
        EventManager.Trigger(Consts.EventNames.PlaneRearDoorCloseAfterDelivery);
        Leave(GoneAfterSeconds).Unscaled();
    }
}

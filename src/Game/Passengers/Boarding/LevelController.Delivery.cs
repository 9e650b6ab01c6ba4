using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;

namespace Sunmerra.Passengers;

public sealed partial class LevelController
{
    const string DeliveryClassName = "DeliveryNpc";

    /// <summary>Metres before the delivery man at which the player receives the supplies.</summary>
    const float HandOverDistance = 2.5f;

    /// <summary>Who brings the supplies on flights that have him; hidden until they are ordered.</summary>
    [Authored] SceneObject? deliveryGuy;

    SceneObject? ExpectedDeliveryGuy => deliveryGuy.IsAlive() && ActiveFlowHasDeliveryNpc() ? deliveryGuy : null;

    /// <summary>Whether the supplies of this flight are brought in person.</summary>
    public static bool ActiveFlowHasDeliveryNpc() =>
        LevelManager.Instance.ActiveLevel?.TaskFlow is not { } flow
        || flow.Targets(DeliveryClassName, DataManager.Instance.GetTaskFlowOrderVariantIndex());

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.OrderRequested, MeetDeliveryGuy, WhileEnabled);
    }

    protected override void OnStart()
    {
        if (ExpectedDeliveryGuy is { } guy)
            guy.SetActive(false);
        else if (deliveryGuy is not null)
            EventManager.Trigger(Consts.EventNames.PlaneRearDoorCloseAfterDelivery);
    }

    void MeetDeliveryGuy()
    {
        if (ExpectedDeliveryGuy is not { } guy || ObjectManager.Instance.FirstPersonController is not { } player
            || guy.Forward.Flat().LengthSquared() < 0.0001f)
            return;

        guy.SetActive(true);
        var place = guy.Position + guy.Forward.Flat().Normalized() * HandOverDistance;
        player.TeleportTo(place with { Y = player.Object.Position.Y }, player.Object.Rotation);
        player.LookTowardsYaw(guy.Position);
    }
}

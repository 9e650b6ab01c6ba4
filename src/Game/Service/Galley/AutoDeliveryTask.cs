/*
 * Turns the order event into a delivery: RunAsync waits for it, spawns a filled box and then
 * raises the rear-door event. ForceComplete raises that same order event instead of ending the run
 * itself, so a waiting run that is forced still delivers. The box appears at the scene's spawn
 * point or, failing that, on the first release area found.
 */
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>Waits for the supplies to be ordered, then puts them aboard in their box.</summary>
public sealed class AutoDeliveryTask : BaseTaskSo
{
    /// <summary>The box.</summary>
    [Authored] Template? deliveryBoxPrefab;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        EventManager.Subscribe(Consts.EventNames.OrderRequested, run.Complete, run.Scope);
        await Wait.Until(() => run.IsCompleted, runner.FlowLifetime);

        SpawnFilledBox();
        // Raised even when the template or a place was missing, since SpawnFilledBox only logs
        // that and returns.
        EventManager.Trigger(Consts.EventNames.PlaneRearDoorCloseAfterDelivery);
    }

    /// <summary>What has been chosen by now is ordered, and comes.</summary>
    public override void ForceComplete() => EventManager.Trigger(Consts.EventNames.OrderRequested);

    /// <summary>
    /// The box fills itself on OrderRequested, but this one is spawned after that event, so it has
    /// to be filled by a direct call.
    /// </summary>
    void SpawnFilledBox()
    {
        if (deliveryBoxPrefab is null) Log.Error("AutoDeliveryTask: deliveryBoxPrefab is not assigned.");
        else if (FindPlace() is { } place)
            deliveryBoxPrefab.Spawn(place.Position, place.Rotation).Require<DeliveryBoxObject>().FulfillAutoOrder();
    }

    static SceneObject? FindPlace()
    {
        if (ObjectManager.Instance.DeliveryBoxSpawnPoint is { } point) return point;

        var release = ObjectManager.Instance.GetFirstOrDefaultObject<DeliveryBoxRelease>();
        if (release is null)
            Log.Error("AutoDeliveryTask: neither DeliveryBoxSpawnPoint nor DeliveryBoxRelease was found.");
        else
            Log.Warning("AutoDeliveryTask: no DeliveryBoxSpawnPoint in the scene, "
                + "the box is spawned on the DeliveryBoxRelease.");
        // Null here makes SpawnFilledBox spawn nothing.
        return release?.Object;
    }
}

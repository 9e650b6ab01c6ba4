using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// Sends the player to the first marker of a sort. The marker is used up, so the next task finds the next.
/// </summary>
public abstract class WalkTask<TMarker> : TargetedTask where TMarker : WalkMarker
{
    protected override IEnumerable<BaseObject> ObjectsToSweep(Type type) => [];

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (await WalkToMarker.Send<TMarker>(this, run, type, token) is not { } marker) return;

        // It leaves the registry now, or a task that follows in this very frame would find it again.
        marker.DisableIndicator();
        ObjectManager.InstanceIfExists?.UnregisterObject(marker);
        marker.Destroy();
    }
}

/// <summary>The player has to walk up to a mark on the floor.</summary>
public sealed class WalkToPointTask : WalkTask<WalkPointObject>;

/// <summary>The player has to walk out onto the boarding bridge.</summary>
public sealed class BridgePointTask : WalkTask<BridgePoint>;

/// <summary>A mark on the boarding bridge, which is closed to the player at all other times.</summary>
public sealed class BridgePoint : WalkMarker
{
    /// <summary>What keeps the player off the bridge.</summary>
    [Authored] SceneObject? collider;

    public override void RegisterWalking(SceneObject walkingTransform)
    {
        base.RegisterWalking(walkingTransform);
        collider?.SetActive(false);
    }

    public override void UnregisterWalking()
    {
        base.UnregisterWalking();
        collider?.SetActive(true);
    }

    protected override void OnArrival() => PlayerHands.Instance.ShowThumb();

    protected override bool IsNearEnough(float distance) => distance < 3;
}

/// <summary>A plain mark on the floor. Reaching it can open the way on and close the way back.</summary>
public sealed class WalkPointObject : WalkMarker
{
    /// <summary>Removed on arrival.</summary>
    [Authored] SceneObject? closedPlane;

    /// <summary>Switched on when the closed plane goes.</summary>
    [Authored] SceneObject? collider;

    protected override bool IsNearEnough(float distance) => distance < 1;

    protected override void OnStart() => collider?.SetActive(false);

    protected override void OnArrival()
    {
        if (!closedPlane.IsAlive())
            return;
        closedPlane.Destroy();
        collider?.SetActive(true);
    }
}

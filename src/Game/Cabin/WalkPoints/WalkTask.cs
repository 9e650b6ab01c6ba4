using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// Sends the player to the first marker of a sort. The marker is used up, so the next task finds the next.
/// </summary>
public abstract class WalkTask<TMarker> : TargetedTask where TMarker : WalkMarker
{
    /// <inheritdoc/>
    protected override IEnumerable<BaseObject> ObjectsToSweep(Type type) => [];

    /// <inheritdoc/>
    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (await WalkToMarker.Send<TMarker>(this, run, type, token) is not { } marker) return;

        // It leaves the registry now, or a task that follows in this very frame would find it again.
        marker.DisableIndicator();
        ObjectManager.Instance.UnregisterObject(marker);
        marker.Destroy();
    }
}

/// <summary>The player has to walk up to a mark on the floor.</summary>
public sealed class WalkToPointTask : WalkTask<WalkPointObject>;

/// <summary>The player has to walk out onto the boarding bridge.</summary>
public sealed class BridgePointTask : WalkTask<BridgePoint>;

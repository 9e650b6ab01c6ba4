using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>The walk that several kinds of task ask for.</summary>
static class WalkToMarker
{
    /// <summary>
    /// Shows the first marker of a sort, as soon as there is one, and waits until the player has reached it or the task
    /// is cancelled. Returns the marker if it is still there.
    /// </summary>
    public static async Task<TMarker?> Send<TMarker>(
        BaseTaskSo task, TaskRun run, Type targetType, CancellationToken token) where TMarker : WalkMarker
    {
        var objects = ObjectManager.Instance;
        while (objects.GetObjectCountOfType<TMarker>() == 0) await Wait.NextFrame(token);
        if (objects.FirstPersonController is not { } player)
        {
            Log.Error($"{task.GetType().Name} could not find player controller.");
            return null;
        }

        var marker = objects.GetFirstOrDefaultObject<TMarker>()!;
        run.Activate(targetType);
        run.ShowProgress(0, -1);

        // Later markers of the sort wait for their own task.
        foreach (var later in objects.GetObjectsOfType<TMarker>().Skip(1)) later.DisableIndicator();
        marker.RegisterWalking(player.Object);
        await TaskRun.Until(() => !marker.IsAlive() || marker.IsArrived, token);
        if (!marker.IsAlive()) return null;
        marker.UnregisterWalking();
        return marker;
    }
}

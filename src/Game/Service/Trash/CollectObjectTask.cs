/*
 * Turns what a service left behind into a collecting job. RunAsync registers the trash of served
 * bottles and napkins, then has IsDue sort the targets: Reveal lays a piece out, Discard destroys
 * it. Only then are the pieces counted, since the sorting changes which ones there are, and their
 * OnCollect events advance the run until it is done.
 */
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Service;

/// <summary>
/// Brings out what the service has left behind, throws away what it hasn't, and has the rest collected.
/// </summary>
public sealed class CollectObjectTask : TargetedTask
{
    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        RegisterTrashOfServedItems();
        // Reverse buffers the pieces before the first is handled, so unregistering one in the loop
        // can't disturb the walk.
        foreach (var piece in Enumerable.Reverse(TaskTargets.Objects(type)))
        {
            if (IsDue(piece)) Reveal(piece);
            else Discard(piece);
        }

        var pieces = TaskTargets.Objects(type);
        if (pieces.Count == 0)
        {
            Log.Warning($"No objects of type {TargetObjectTypeName} found in scene!");
            return;
        }

        Log.Info($"🎯 Task Started: Collect {pieces.Count} {type.Name} objects");
        run.Activate(type);
        run.Require(pieces.Count);
        foreach (var piece in pieces.OfType<CollectableObject>())
        {
            piece.OnCollect += Collected;
            run.Scope.Add(() => piece.OnCollect -= Collected);
        }
        await run.UntilDone(token);
        Log.Info($"✅ Task Completed: Collected {run.CurrentCount}/{run.RequiredCount} {type.Name} objects");

        void Collected()
        {
            run.Count();
            Log.Info($"📝 Progress: {run.CurrentCount}/{run.RequiredCount} {type.Name} objects collected");
        }
    }

    static void RegisterTrashOfServedItems()
    {
        IEnumerable<ServedAmenity> items =
            [.. TaskTargets.Objects<WaterBottleObject>(), .. TaskTargets.Objects<NapkinObject>()];
        foreach (var item in items.Where(WasServed)) ObjectManager.Instance.RegisterObject(item.TrashObj);
    }

    /// <summary>
    /// Release sets IsReleased even when it finds no passenger, so the flag alone doesn't prove
    /// that somebody got the item.
    /// </summary>
    static bool WasServed(ServedAmenity item) => item.IsReleased && item.TargetPassenger.IsAlive();

    /// <summary>
    /// A bound seat settles it; otherwise an amenity above the piece decides, and failing that its
    /// direct parent's IsInteracted. A piece with neither seat nor parent is discarded.
    /// </summary>
    static bool IsDue(BaseObject piece)
    {
        if (piece is TrashObject { Seat: not null }) return true;
        var holder = piece.Object.Parent?.Get<BaseObject>();
        var item = holder as ServedAmenity
            ?? (piece as TrashObject)?.Object.GetInParents<ServedAmenity>(includeInactive: true);
        return item is not null ? WasServed(item) : holder is { IsInteracted: true };
    }

    static void Reveal(BaseObject piece)
    {
        if (piece is TrashObject trash)
        {
            trash.RevealForCollection();
            return;
        }

        var holder = piece.Object.Parent;
        // Detached before the holder is destroyed, so that it doesn't go with it, and kept in its
        // world pose.
        piece.Object.SetParent(null, keepWorldPose: true);
        holder?.Destroy();
        piece.Object.SetActive(true);
        piece.Object.LocalScale = Vector3.One;
    }

    static void Discard(BaseObject piece)
    {
        ObjectManager.InstanceIfExists?.UnregisterObject(piece, skipFallback: false);
        piece.Object.Destroy();
    }
}

namespace Engine.Ways;

/// <summary>All walkable floor of the loaded scenes, and the shortest ways over it.</summary>
public sealed class WayMap
{
    /// <summary>Metres within which a place beside the floor is moved onto it.</summary>
    public const float Reach = 2;

    const float Step = 0.15f;

    readonly List<FloorPatch> patches = [];
    CornerGraph? graph;

    public static WayMap Current => World.Local<WayMap>();

    /// <summary>Finds the walkable point nearest to a place; without one in reach it gives the place itself.</summary>
    public bool TryNearest(Vector3 place, out Vector3 nearest, float reach = Reach)
    {
        nearest = place;
        var found = false;
        foreach (var patch in patches)
        {
            var candidate = Ground.Lift(patch.Nearest(Ground.Of(place)), patch.Height);
            var distance = Vector3.Distance(candidate, place);
            if (distance > reach)
                continue;
            (nearest, reach, found) = (candidate, distance, true);
        }
        return found;
    }

    /// <summary>
    /// Fills a way with the shortest one between two places. False when there is none, not even a part.
    /// </summary>
    public bool Find(Vector3 from, Vector3 to, Way way)
    {
        if (!TryNearest(from, out var start) || !TryNearest(to, out var end))
        {
            way.Begin(to, WayStatus.None);
            return false;
        }

        graph ??= new CornerGraph(patches);
        graph.Search(start, end, to, way);
        return true;
    }

    /// <summary>The easiest area under a place, or null off the floor.</summary>
    internal FloorPatch? At(Vector2 place)
    {
        FloorPatch? best = null;
        foreach (var patch in patches)
        {
            if (patch.Contains(place) && (best is null || patch.Pace > best.Pace))
                best = patch;
        }
        return best;
    }

    /// <summary>Whether a place is too narrow to turn in, and more than a step from where one could.</summary>
    internal bool IsHemmedIn(Vector2 place)
    {
        if (At(place) is not { IsSideways: true })
            return false;
        foreach (var patch in patches)
        {
            if (!patch.IsSideways && Vector2.Distance(patch.Nearest(place), place) < Step)
                return false;
        }
        return true;
    }

    internal void Add(FloorPatch patch)
    {
        patches.Add(patch);
        graph = null;
    }

    internal void Remove(FloorPatch patch)
    {
        patches.Remove(patch);
        graph = null;
    }
}

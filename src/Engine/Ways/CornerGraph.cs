/*
 * Finds ways over a floor made of overlapping or touching rectangles. The constructor collects the
 * corners and tests once which pairs see each other; each search then adds only its own two ends.
 * `Search` tries the straight line first, and only if that fails does `Spread` fill the distance
 * arrays that `TryLastCorner`, `NearestReachable` and `AppendUpTo` read. Those arrays are shared
 * by all searches on one graph, so searches must not overlap.
 */
namespace Engine.Ways;

/// <summary>
/// A way that is pulled straight bends only at inner corners of the floor, and those lie where the edges of two
/// areas meet. This graph links the corners that see each other and searches it, nearest first.
/// </summary>
sealed class CornerGraph
{
    const float SameCorner = 0.002f;
    const int Start = -1;

    /// <summary>
    /// Kept by reference, while corners and links are worked out once: a later change to the list
    /// would leave them out of step with `IsClear`.
    /// </summary>
    readonly List<FloorPatch> patches;
    readonly List<Vector2> corners = [];
    readonly bool[,] linked;
    readonly float[] distances;
    /// <summary>
    /// The corner before each one on its shortest way, or `Start` if it is reached straight from
    /// the start.
    /// </summary>
    readonly int[] previous;
    readonly bool[] settled;

    public CornerGraph(List<FloorPatch> patches)
    {
        this.patches = patches;
        foreach (var patch in patches)
            foreach (var other in patches)
            {
                if (other != patch)
                    AddMeetings(patch, other);
            }

        distances = new float[corners.Count];
        previous = new int[corners.Count];
        settled = new bool[corners.Count];
        linked = new bool[corners.Count, corners.Count];
        for (var a = 0; a < corners.Count; a++)
            for (var b = 0; b < a; b++)
                linked[a, b] = linked[b, a] = IsClear(corners[a], corners[b]);
    }

    /// <summary>Fills a way between two points of the floor.</summary>
    public void Search(Vector3 start, Vector3 end, Vector3 goal, Way way)
    {
        var (from, to) = (Ground.Of(start), Ground.Of(end));
        // When the line is clear the arrays stay stale, which does no harm: `TryLastCorner` makes
        // the same test and returns before it reads them.
        if (!IsClear(from, to))
            Spread(from);
        var isComplete = TryLastCorner(from, to, out var last);
        if (!isComplete)
            to = NearestReachable(from, to, out last);

        way.Begin(goal, isComplete ? WayStatus.Complete : WayStatus.Partial);
        way.Append(start);
        AppendUpTo(last, start.Y, way);
        way.Append(Ground.Lift(to, start.Y));
    }

    /// <summary>
    /// Tests only the edges of the first patch, so the constructor calls it for both orders of a
    /// pair. An edge that lies in the other patch from share 0.25 to 1 gives the point a quarter
    /// along and its own end.
    /// </summary>
    void AddMeetings(FloorPatch patch, FloorPatch other)
    {
        for (var edge = 0; edge < 4; edge++)
        {
            var (from, to) = (patch.Corner(edge), patch.Corner(edge + 1));
            if (!other.ClipExactly(from, to, out var enter, out var leave))
                continue;
            AddCorner(Vector2.Lerp(from, to, enter));
            AddCorner(Vector2.Lerp(from, to, leave));
        }
    }

    void AddCorner(Vector2 place)
    {
        if (!corners.Exists(corner => Vector2.Distance(corner, place) < SameCorner))
            corners.Add(place);
    }

    /// <summary>Whether the areas together cover a straight line.</summary>
    bool IsClear(Vector2 from, Vector2 to)
    {
        // The share of the line covered so far from its beginning. With patches over 0.3 to 1 and
        // 0 to 0.4, the first pass reaches 0.4 and the second 1; were the former to begin at 0.5,
        // the second pass would gain nothing and the line fail.
        var covered = 0f;
        while (covered < 1)
        {
            var before = covered;
            foreach (var patch in patches)
            {
                if (patch.Clip(from, to, out var enter, out var leave) && enter <= covered && leave > covered)
                    covered = leave;
            }
            if (covered == before)
                return false;
        }
        return true;
    }

    /// <summary>Works out the shortest distance from a place to every corner.</summary>
    void Spread(Vector2 from)
    {
        for (var index = 0; index < corners.Count; index++)
        {
            var isSeen = IsClear(from, corners[index]);
            distances[index] = isSeen ? Vector2.Distance(from, corners[index]) : float.PositiveInfinity;
            (previous[index], settled[index]) = (Start, false);
        }

        for (var nearest = NearestUnsettled(); nearest >= 0; nearest = NearestUnsettled())
        {
            settled[nearest] = true;
            for (var next = 0; next < corners.Count; next++)
            {
                if (!linked[nearest, next])
                    continue;
                var distance = distances[nearest] + Vector2.Distance(corners[nearest], corners[next]);
                // The margin ignores gains under two millimetres, so rounding can't swap equally
                // long ways.
                if (distance < distances[next] - SameCorner)
                    (distances[next], previous[next]) = (distance, nearest);
            }
        }
    }

    int NearestUnsettled()
    {
        // Starting at infinity with a strict comparison passes over unreachable corners, so -1
        // ends the spread even if some are unsettled.
        var (nearest, least) = (-1, float.PositiveInfinity);
        for (var index = 0; index < corners.Count; index++)
        {
            if (!settled[index] && distances[index] < least)
                (nearest, least) = (index, distances[index]);
        }
        return nearest;
    }

    /// <summary>The corner from which the shortest way goes straight to a place.</summary>
    bool TryLastCorner(Vector2 from, Vector2 to, out int last)
    {
        last = Start;
        if (IsClear(from, to))
            return true;

        var shortest = float.PositiveInfinity;
        for (var index = 0; index < corners.Count; index++)
        {
            var length = distances[index] + Vector2.Distance(corners[index], to);
            // The cheap length test comes first to spare sight tests; an infinite length never
            // passes it.
            if (length < shortest - SameCorner && IsClear(corners[index], to))
                (last, shortest) = (index, length);
        }
        return last != Start;
    }

    Vector2 NearestReachable(Vector2 from, Vector2 to, out int last)
    {
        // Beginning with the start means a partial way never ends farther from the goal than it
        // began.
        var best = from;
        last = Start;
        foreach (var patch in patches)
        {
            var candidate = patch.Nearest(to);
            var isNearer = Vector2.Distance(candidate, to) < Vector2.Distance(best, to);
            if (isNearer && TryLastCorner(from, candidate, out var corner))
                (best, last) = (candidate, corner);
        }
        return best;
    }

    void AppendUpTo(int corner, float height, Way way)
    {
        if (corner == Start)
            return;
        // Recursing before appending turns the backward chain into walking order: if 5 came from 2
        // and 2 from the start, 2 is added before 5.
        AppendUpTo(previous[corner], height, way);
        way.Append(Ground.Lift(corners[corner], height));
    }
}

using Engine.Picture;

namespace Engine.Interface;

/// <summary>A screen with some parts taken, in which a rectangle looks for the nearest place that is not.</summary>
public sealed class FreeRoom
{
    /// <summary>Units that stay free around whatever is taken.</summary>
    const float Gap = 5;

    /// <summary>Pixels by which a place beside an obstacle stays off it, against rounding.</summary>
    const float Slack = 0.01f;

    readonly List<Rect> taken = [], spared = [];
    readonly List<float> columns = [], rows = [];

    /// <summary>How many of the taken parts, from the first on, are covers.</summary>
    int coverCount;

    /// <summary>Frees everything but what the screens cover.</summary>
    public void Reset()
    {
        taken.Clear();
        spared.Clear();
        foreach (var cover in Roster<SignCover>.Members)
            if (cover.Area is { } area) Take(area);
        coverCount = taken.Count;
    }

    /// <summary>Keeps others off the faces that are seen, and off the signs.</summary>
    public void TakeFacesAndSigns()
    {
        if (Camera.Main is { View: var view })
            foreach (var face in Roster<KeptInSight>.Members)
                if (face.AreaIn(view) is { } area) Take(area);
        foreach (var sign in Roster<FloatingSign>.Members)
            if (sign.Area is { } area) Take(area);
    }

    /// <summary>The first pixel from this one downwards that no screen covers.</summary>
    public Vector2 BelowCovers(Vector2 point)
    {
        for (int i = 0; i < coverCount; i++)
            if (taken[i].Contains(point)) return BelowCovers(point with { Y = taken[i].Max.Y + 1 });
        return point;
    }

    /// <summary>Keeps others out of these pixels.</summary>
    public void Take(Rect area) => taken.Add(area.Grown(Gap * Canvas.ScreenDensity));

    /// <summary>Keeps others off these pixels where a small detour will do.</summary>
    public void Spare(Rect area) => spared.Add(area);

    /// <summary>The shortest shift that brings a rectangle to a free place, if there is one.</summary>
    /// <param name="wanted">Where it would like to be.</param>
    public Vector2? ShiftFor(Rect wanted)
    {
        if (IsFree(wanted)) return Vector2.Zero;
        ListEdges(wanted, Screens.Size - wanted.Size);
        return NearestListed(wanted);
    }

    /// <summary>The same, but only up and down, or only sideways, and off what is spared if there is a place.</summary>
    public Vector2? SlideFor(Rect wanted, bool isUpright)
    {
        int count = TakeSpared(new Rect(Vector2.Zero, Screens.Size));
        var considerate = Slide(wanted, isUpright);
        GiveBack(count);
        return considerate ?? Slide(wanted, isUpright);
    }

    Vector2? Slide(Rect wanted, bool isUpright)
    {
        if (IsFree(wanted)) return Vector2.Zero;
        ListEdges(wanted, Screens.Size - wanted.Size);
        var (locked, place) = isUpright ? (columns, wanted.Min.X) : (rows, wanted.Min.Y);
        locked.Clear();
        locked.Add(place);
        return NearestListed(wanted);
    }

    Vector2? NearestListed(Rect wanted)
    {
        var last = Screens.Size - wanted.Size;
        (Vector2? best, float least) = (null, float.MaxValue);
        foreach (float x in columns)
            foreach (float y in rows)
            {
                var shift = new Vector2(x, y) - wanted.Min;
                float cost = shift.LengthSquared();
                bool isOnScreen = x >= 0 && y >= 0 && x <= last.X && y <= last.Y;
                if (cost < least && isOnScreen && IsFree(wanted.Moved(shift.X, shift.Y))) (best, least) = (shift, cost);
            }
        return best;
    }

    /// <summary>
    /// The shortest shift for one that would not step aside only to hide what it points at, and that leaves what is
    /// spared too if there is a place nearby.
    /// </summary>
    /// <param name="wanted">Where it would like to be.</param>
    /// <param name="subject">What it points at.</param>
    /// <param name="detour">How many of its own widths it goes for that.</param>
    public Vector2? ShiftFor(Rect wanted, Rect subject, float detour = 0)
    {
        float furthest = detour * wanted.Size.X;
        int count = TakeSpared(wanted.Grown(furthest));
        var considerate = ShiftOff(wanted, subject);
        GiveBack(count);
        return considerate?.Length() <= furthest ? considerate : ShiftOff(wanted, subject);
    }

    Vector2? ShiftOff(Rect wanted, Rect subject)
    {
        if (IsFree(wanted)) return Vector2.Zero;
        taken.Add(subject);
        var shift = ShiftFor(wanted);
        taken.RemoveAt(taken.Count - 1);
        return shift;
    }

    /// <summary>Counts what is spared there among what is taken; the number of parts that were taken before.</summary>
    int TakeSpared(Rect around)
    {
        int count = taken.Count;
        foreach (var area in spared)
            if (area.Overlaps(around)) taken.Add(area);
        return count;
    }

    void GiveBack(int count) => taken.RemoveRange(count, taken.Count - count);

    /// <summary>Along each axis, the nearest free place lies where it is wanted or against an obstacle.</summary>
    void ListEdges(Rect wanted, Vector2 last)
    {
        var onScreen = Vector2.Max(Vector2.Zero, Vector2.Min(wanted.Min, last));
        columns.Clear();
        rows.Clear();
        Add(onScreen);
        foreach (var obstacle in taken)
        {
            Add(obstacle.Min - wanted.Size - new Vector2(Slack));
            Add(obstacle.Max + new Vector2(Slack));
        }

        void Add(Vector2 corner)
        {
            columns.Add(corner.X);
            rows.Add(corner.Y);
        }
    }

    bool IsFree(Rect area)
    {
        foreach (var obstacle in taken)
            if (obstacle.Overlaps(area)) return false;
        return true;
    }
}

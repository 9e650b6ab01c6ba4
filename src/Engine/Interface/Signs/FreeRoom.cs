using Engine.Picture;

namespace Engine.Interface;

/// <summary>A screen with some parts taken, in which a rectangle looks for the nearest place that is not.</summary>
public sealed class FreeRoom
{
    /// <summary>Units that stay free around whatever is taken.</summary>
    const float Gap = 5;

    /// <summary>How much the former place counts beside the wanted one, so that equal ways don't flicker.</summary>
    const float Loyalty = 0.35f;

    /// <summary>How many of its own widths further a rectangle goes to keep off what is spared.</summary>
    const float Detour = 1.25f;

    /// <summary>The same where it could stay.</summary>
    const float Courtesy = 0.7f;

    /// <summary>
    /// The share of its width that may be covered on each side of what is spared, where there is no other place: the
    /// hair around a face.
    /// </summary>
    const float Rim = 0.2f;

    /// <summary>Pixels by which a place beside an obstacle stays off it, against rounding.</summary>
    const float Slack = 0.01f;

    readonly List<Rect> taken = [];
    readonly List<(Rect Area, float Distance)> spared = [];
    readonly List<float> columns = [], rows = [];

    /// <summary>How many of the taken parts, from the first on, are covers.</summary>
    int coverCount;

    /// <summary>Metres beyond which nothing is spared any more.</summary>
    public float SparingReach { get; set; } = float.MaxValue;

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

    /// <summary>Whether a screen hides a pixel.</summary>
    public bool IsCovered(Vector2 point) => BelowCovers(point) != point;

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
    /// <param name="area">The pixels.</param>
    /// <param name="distance">Metres to what is seen there.</param>
    public void Spare(Rect area, float distance = 0) => spared.Add((area, distance));

    /// <summary>As <see cref="ShiftFor(Rect, Vector2)"/>, but off what is spared if that is not much further.</summary>
    /// <param name="wanted">Where it would like to be.</param>
    /// <param name="former">The shift that it had a frame ago.</param>
    /// <param name="width">By which the detour is measured.</param>
    /// <param name="isSparing">Whether it is off what is spared.</param>
    public Vector2? ConsiderateShiftFor(Rect wanted, Vector2 former, float width, out bool isSparing)
    {
        isSparing = false;
        if (ShiftFor(wanted, former) is not { } shortest) return null;
        var sparing = SparingShiftFor(wanted, former, width, shortest, rim: 0);
        isSparing = sparing is not null;
        return sparing ?? SparingShiftFor(wanted, former, width, shortest, Rim) ?? shortest;
    }

    /// <summary>Whether there is such a place off what is spared.</summary>
    public bool CanSpare(Rect wanted, Vector2 former)
    {
        ConsiderateShiftFor(wanted, former, wanted.Size.X, out bool isSparing);
        return isSparing;
    }

    Vector2? SparingShiftFor(Rect wanted, Vector2 former, float width, Vector2 way, float rim)
    {
        float furthest = way.Length() + (way == Vector2.Zero ? Courtesy : Detour) * width;
        int count = TakeSpared(wanted.Grown(furthest), rim);
        var considerate = ShiftFor(wanted, former);
        GiveBack(count);
        return considerate?.Length() <= furthest ? considerate : null;
    }

    /// <summary>The same, but always off what is spared, even where it would like to be.</summary>
    public Vector2? ShiftOffSparedFor(Rect wanted, Vector2 former)
    {
        int count = TakeSpared(new Rect(Vector2.Zero, Screens.Size));
        var shift = ShiftFor(wanted, former);
        GiveBack(count);
        return shift;
    }

    /// <summary>The shortest shift that brings a rectangle to a free place, if there is one.</summary>
    /// <param name="wanted">Where it would like to be.</param>
    /// <param name="former">The shift that it had a frame ago.</param>
    public Vector2? ShiftFor(Rect wanted, Vector2 former = default)
    {
        if (IsFree(wanted)) return Vector2.Zero;
        ListEdges(wanted, Screens.Size - wanted.Size);
        return NearestListed(wanted, former);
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
        return NearestListed(wanted, default);
    }

    Vector2? NearestListed(Rect wanted, Vector2 former)
    {
        var last = Screens.Size - wanted.Size;
        (Vector2? best, float least) = (null, float.MaxValue);
        foreach (float x in columns)
            foreach (float y in rows)
            {
                var shift = new Vector2(x, y) - wanted.Min;
                float cost = shift.LengthSquared() + Loyalty * Vector2.DistanceSquared(shift, former);
                bool isOnScreen = x >= 0 && y >= 0 && x <= last.X && y <= last.Y;
                if (cost < least && isOnScreen && IsFree(wanted.Moved(shift.X, shift.Y))) (best, least) = (shift, cost);
            }
        return best;
    }

    /// <summary>
    /// The same, for one that would not step aside only to hide what it points at, and that leaves what is spared too
    /// if there is a place nearby.
    /// </summary>
    /// <param name="wanted">Where it would like to be.</param>
    /// <param name="subject">What it points at.</param>
    /// <param name="detour">How many of its own widths it goes for that.</param>
    public Vector2? ShiftFor(Rect wanted, Rect subject, float detour)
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
    /// <param name="around">Where.</param>
    /// <param name="rim">The share of its width that is not spared on each side.</param>
    int TakeSpared(Rect around, float rim = 0)
    {
        int count = taken.Count;
        foreach (var (area, distance) in spared)
            if (distance <= SparingReach && area.Overlaps(around)) taken.Add(area.Grown(-rim * area.Size.X));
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

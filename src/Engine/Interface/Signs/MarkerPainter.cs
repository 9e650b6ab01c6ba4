using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// Paints the markers under the screens: a pin over each target in view, an arrow for the nearest that is not.
/// </summary>
public sealed class MarkerPainter
{
    const float NearRadius = 21, NearDistance = 1.5f, FarRadius = 11, FarDistance = 7;
    const float ArrowRadius = 18, Rim = 3, GrowSeconds = 0.25f;

    /// <summary>Metres further off within which something like it in view is as good as what an arrow would point at.</summary>
    const float AsGood = 3;

    /// <summary>Radii from a drop's tip to the middle of its head, and how far it nods about that.</summary>
    const float Neck = 1.5f, Nod = 0.16f;

    /// <summary>How many widths the pin of a thing steps aside for a face. Those of people hang over their own.</summary>
    const float PinDetour = 1.25f;

    /// <summary>About the metres of what lies under a tip, such as a head.</summary>
    const float SubjectSize = 0.25f;

    /// <summary>Metres within which an arrow had rather not lie on somebody.</summary>
    const float BodyReach = 4;

    /// <summary>How far the way to it leads elsewhere before an arrow follows, as a share of the screen's height.</summary>
    const float Turn = 0.1f;

    static readonly Color Shadow = new(0.03f, 0.12f, 0.2f, 0.3f);

    readonly List<MarkerPin> pins = [];
    readonly List<(Marker Marker, MarkerPlace Place)> marked = [];
    readonly FreeRoom room = new();

    /// <summary>The latest arrow: where the way to its marker led, and how far from there it has slid.</summary>
    (Marker? Marker, Vector2 Way, Vector2 Shift) former;

    /// <summary>There is one in a world.</summary>
    public MarkerPainter() => World.Local<InterfaceSystem>().PaintingUnderScreens += Paint;

    /// <summary>What it would paint now, from far to near, with no head under a cover, and few on a face.</summary>
    public List<MarkerPin> Arrange()
    {
        pins.Clear();
        if (Camera.Main is not { ShowsGuides: true }) return pins;

        room.Reset();
        SpareFacesAndSigns(Camera.Main.View);
        marked.Clear();
        foreach (var marker in Roster<Marker>.Members)
        {
            if (!marker.IsShown || marker.Place(World.Current.ScreenSize) is not { } place) continue;
            if (place.IsAtEdge || marker.IsUrgent || !marker.IsBehindSomebody) marked.Add((marker, place));
        }
        foreach (var (marker, place) in marked)
            if (marker.HasSign && !place.IsAtEdge) pins.Add(PinAt(marker, place));
        if (NearestBehindWall() is { } hidden) pins.Add(PinAt(hidden.Marker, hidden.Place));
        pins.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));

        // A pin belongs to what is under it, even where that has a bubble; an arrow may as well stand beside one.
        room.TakeFacesAndSigns();
        foreach (var pin in pins) room.Spare(pin.Head);
        if (NearestOutOfView() is { } nearest && ArrowAt(nearest.Marker, nearest.Place) is { } arrow) pins.Add(arrow);
        return pins;
    }

    /// <summary>Where walls hide all bubbles, one pin leads through them; one for each would cover the wall.</summary>
    (Marker Marker, MarkerPlace Place)? NearestBehindWall()
    {
        (Marker Marker, MarkerPlace Place)? nearest = null;
        foreach (var candidate in marked)
        {
            if (candidate.Place.IsAtEdge || !candidate.Marker.HasBubble) continue;
            if (!candidate.Marker.IsBehindWall) return null;
            if (!(nearest?.Place.Distance <= candidate.Place.Distance)) nearest = candidate;
        }
        return nearest;
    }

    (Marker Marker, MarkerPlace Place)? NearestOutOfView()
    {
        (Marker Marker, MarkerPlace Place)? nearest = null;
        foreach (var candidate in marked)
            if (candidate.Place.IsAtEdge && !(nearest?.Place.Distance <= candidate.Place.Distance)
                && !IsLikeOneInView(candidate))
                nearest = candidate;
        return nearest;
    }

    bool IsLikeOneInView((Marker Marker, MarkerPlace Place) hidden)
    {
        foreach (var other in marked)
            if (!other.Place.IsAtEdge && other.Marker.Icon == hidden.Marker.Icon
                && other.Place.Distance < hidden.Place.Distance + AsGood)
                return true;
        return false;
    }

    void SpareFacesAndSigns(in Viewpoint view)
    {
        foreach (var face in Roster<KeptInSight>.Members)
            if (face.AreaIn(view) is { } area) room.Spare(area);
        foreach (var sign in Roster<FloatingSign>.Members)
            if (sign.Area is { } area) room.Spare(area);
    }

    /// <summary>On a throat or a hand, an arrow looks like a wound.</summary>
    void SpareBodies(in Viewpoint view)
    {
        foreach (var body in World.Local<Stage>().Bodies)
        {
            if (!body.IsSeen || body.OnlyInMirrors || body.Distance > BodyReach) continue;
            var (low, high) = view.Cover(body.PosedBounds, Camera.ScreenAspect);
            var (min, max) = (new Vector2(low.X, 1 - high.Y), new Vector2(high.X, 1 - low.Y));
            room.Spare(Rect.Between(min * Screens.Size, max * Screens.Size));
        }
    }

    static float RadiusAt(float distance) =>
        float.Lerp(NearRadius, FarRadius, Maths.InverseLerp(NearDistance, FarDistance, distance));

    static Vector2 Towards(float degrees) =>
        new(MathF.Cos(degrees * Maths.DegreesToRadians), MathF.Sin(degrees * Maths.DegreesToRadians));

    /// <summary>A pin that has had to step aside turns its tip to the thing, not to the air above it.</summary>
    MarkerPin PinAt(Marker marker, MarkerPlace place)
    {
        var head = HeadAt(place, RadiusAt(place.Distance));
        head = new Rect(Vector2.Clamp(head.Min, Vector2.Zero, Screens.Size - head.Size), head.Size);
        float side = SubjectSize * Screens.Size.Y / MathF.Max(place.Distance, 0.5f);
        var subject = new Rect(place.Point - Vector2.UnitX * side / 2, new(side));
        float detour = marker.Whose.IsAlive() ? 0 : PinDetour;

        // In a bubble's place it stays on its owner's face. Beside that, it would seem to be about a neighbour.
        var shift = (marker.HasBubble ? room.ShiftFor(head) : room.ShiftFor(head.Grown(head.Size.X / 4), subject, detour))
            ?? Vector2.Zero;
        head = head.Moved(shift.X, shift.Y);
        var way = subject.Center - head.Center;
        return new MarkerPin(marker, head, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)), place.Distance);
    }

    /// <summary>
    /// An arrow slides along its edge to where it covers nobody, and stays there until somebody comes or the way turns;
    /// without such a place there is none.
    /// </summary>
    MarkerPin? ArrowAt(Marker marker, MarkerPlace place)
    {
        bool hasTurned = Vector2.Distance(former.Way, place.Point) > Turn * Screens.Size.Y;
        if (former.Marker != marker || former.Shift == Vector2.Zero || hasTurned)
            former = (marker, place.Point, Vector2.Zero);

        var toEdge = Vector2.Min(former.Way, Screens.Size - former.Way);
        bool isAside = toEdge.X < toEdge.Y;
        // Along the lower edge, it would get from one side to the other.
        if (isAside) SpareBodies(Camera.Main!.View);
        var head = HeadAt(place with { Point = former.Way }, ArrowRadius).Moved(former.Shift.X, former.Shift.Y);
        if (room.SlideFor(head, isUpright: isAside) is not { } shift) return null;

        former.Shift += shift;
        return new MarkerPin(marker, head.Moved(shift.X, shift.Y), place.Angle, place.Distance);
    }

    static Rect HeadAt(MarkerPlace place, float radius)
    {
        float pixels = radius * Canvas.ScreenDensity;
        return Rect.Around(place.Point - Towards(place.Angle) * pixels * Neck, new(2 * pixels));
    }

    void Paint(Painter painter)
    {
        foreach (var pin in Arrange()) Paint(painter, pin);
    }

    /// <summary>A drop whose tip nods towards the place.</summary>
    static void Paint(Painter painter, MarkerPin pin)
    {
        var (marker, head, angle, _) = pin;
        float radius = head.Size.X / 2 / Canvas.ScreenDensity * Maths.SmoothStep(marker.Age / GrowSeconds);
        var center = head.Center / Canvas.ScreenDensity
            - Towards(angle) * radius * Nod * MathF.Sin(Clock.UnscaledTime * 5);

        painter.Box(
            Rect.Around(center + new Vector2(0, 3), new(radius * 2 + Rim * 2)), Shadow, radius + Rim, softness: 10);
        var upright = painter.Turn(angle - 45, center);
        Drop(painter, center, radius + Rim, Color.White);
        Drop(painter, center, radius, marker.Color);
        painter.Restore(upright);

        // A picture has colours of its own, which the marker's would swallow.
        if (marker.Icon is { Texture: not null } picture)
        {
            painter.Box(Rect.Around(center, new(radius * 1.75f)), Color.White, radius);
            painter.Sprite(picture, Rect.Around(center, new(radius * 1.6f)), Color.White);
        }
        else if (marker.Icon is { } glyph) painter.Sprite(glyph, Rect.Around(center, new(radius * 1.05f)), Color.White);
        else painter.Box(Rect.Around(center, new(radius * 0.75f)), Color.White, radius);
    }

    static void Drop(Painter painter, Vector2 center, float radius, Color color)
    {
        painter.Box(Rect.Around(center, new(radius * 2)), color, radius);
        painter.Box(new Rect(center, new(radius)), color, radius * 0.18f);
    }
}

/// <summary>A marker as it is painted.</summary>
/// <param name="Marker">Whose it is.</param>
/// <param name="Head">The pixels of its round part.</param>
/// <param name="Angle">Where its tip points: degrees, clockwise from the right.</param>
/// <param name="Distance">Metres from the camera.</param>
public readonly record struct MarkerPin(Marker Marker, Rect Head, float Angle, float Distance);

using Engine.Figures;
using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// A sign over its object that turns into an arrow at the screen's edge while the object is out of view.
/// </summary>
public sealed class Marker : Component
{
    /// <summary>How far from the edges signs and the tips of arrows stay, as shares of the screen's height.</summary>
    static readonly Vector2 Margin = new(0.08f, 0.09f), ArrowMargin = new(0.03f, 0.09f);

    /// <summary>How far up a look goes at most that is a look down, in metres for each metre of its way.</summary>
    const float Down = -0.35f;

    /// <summary>From over a head down to its face.</summary>
    static readonly Vector3 FaceDrop = new(0, 0.2f, 0);

    /// <summary>The bubble that may stand in for the sign.</summary>
    [Authored] FloatingSign? bubble;

    float enabledAt;

    /// <summary>What the sign shows; a dot without one.</summary>
    [Authored] public Sprite? Icon { get; set; }

    /// <summary>The colour of sign and arrow.</summary>
    [Authored] public Color Color { get; set; } = new(0.93f, 0.36f, 0.25f, 1);

    /// <summary>Metres from the object to the sign's tip, along the world's axes. Over a head it has no say.</summary>
    [Authored] public Vector3 Offset { get; set; }

    /// <summary>
    /// Over whose head it hangs, wherever that is: by itself, its object's own. Whoever looks down at what they have before
    /// them, with that head out of view, sees it over the thing itself.
    /// </summary>
    public Figure? Whose { get; set; }

    /// <summary>Whether it is painted while enabled.</summary>
    [Authored] public bool IsShown { get; set; } = true;

    /// <summary>Whether a bubble stands in for the sign, wherever it finds room.</summary>
    [Authored] public bool HasBubble { get; set; }

    /// <summary>Whether the sign hangs there. Being smaller, it also does where its bubble finds no room.</summary>
    internal bool HasSign => !HasBubble || bubble is { Object.IsActive: true, LacksRoom: true };

    /// <summary>Whether a wall hides the bubble.</summary>
    internal bool IsBehindWall => bubble is { Object.IsActive: true, IsWithheld: true };

    /// <summary>Whether it is painted even where it could seem to be about somebody else.</summary>
    [Authored] public bool IsUrgent { get; set; }

    /// <summary>Whether somebody's head hides whom it is about. It would seem to be about that one.</summary>
    public bool IsBehindSomebody => Whose.IsAlive() && KeptInSight.IsFaceHidden(Whose);

    /// <summary>Real seconds since it was enabled.</summary>
    public float Age => Clock.UnscaledTime - enabledAt;

    /// <summary>Where sign or arrow belong on a screen of this size, shown or not; nowhere without a camera.</summary>
    public MarkerPlace? Place(Vector2 screen)
    {
        if (Camera.Main is not { } camera || !camera.Shows(Object)) return null;

        var overThing = PlaceOf(Object.Position + Offset, camera.View, screen);
        if (!Whose.IsAlive()) return overThing;
        var overHead = PlaceOf(Whose.OverHead, camera.View, screen);
        // Where the picture's upper edge cuts only the hair off, whoever waits is seen, and needs no arrow.
        if (HasBubble && overHead.IsAtEdge) overHead = PlaceOf(Whose.OverHead - FaceDrop, camera.View, screen);
        // For whoever looks along the cabin, a sign so low would seem to be about a neighbour.
        var isBeforeThem = Whose.Object != Object && camera.Object.Forward.Y < Down;
        return overHead.IsAtEdge && isBeforeThem && IsClear(overThing, screen) ? overThing : overHead;
    }

    /// <summary>Whether a sign there would lie on nobody's head.</summary>
    static bool IsClear(MarkerPlace place, Vector2 screen)
    {
        float size = Margin.Y * screen.Y;
        var sign = Rect.Around(place.Point - Vector2.UnitY * size / 2, new(size));
        return !place.IsAtEdge && !KeptInSight.IsUnder(sign, place.Distance);
    }

    MarkerPlace PlaceOf(Vector3 target, in Viewpoint view, Vector2 screen)
    {
        var distance = Vector3.Distance(view.Position, target);
        var seen = view.ToScreen(target, screen);
        var fromMiddle = new Vector2(seen.X, seen.Y) - screen / 2;
        if (seen.Z > 0 && IsInView(fromMiddle, screen))
            return new MarkerPlace(screen / 2 + fromMiddle, false, 90, distance);

        var way = seen.Z > 0 ? fromMiddle : WayToTurn(view, target);
        var room = screen / 2 - ArrowMargin * screen.Y;
        way /= MathF.Max(MathF.Abs(way.X) / room.X, MathF.Abs(way.Y) / room.Y);
        return new MarkerPlace(screen / 2 + way, true, float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)), distance);
    }

    protected override void OnEnable()
    {
        enabledAt = Clock.UnscaledTime;
        Whose ??= Object.Get<Figure>();
        Roster<Marker>.Join(this, WhileEnabled);
        World.Local<MarkerPainter>();
    }

    /// <summary>Half a bubble is enough.</summary>
    bool IsInView(Vector2 fromMiddle, Vector2 screen)
    {
        var room = screen / 2 - (HasBubble ? Vector2.Zero : Margin * screen.Y);
        if (Whose.IsAlive()) room.X = screen.X / 2;
        return MathF.Abs(fromMiddle.X) <= room.X && MathF.Abs(fromMiddle.Y) <= room.Y;
    }

    /// <summary>What lies behind is reached by turning, so its arrow keeps to the sides, whatever its height.</summary>
    static Vector2 WayToTurn(in Viewpoint view, Vector3 target)
    {
        var local = Vector3.Transform(target - view.Position, Quaternion.Conjugate(view.Rotation));
        return new Vector2(local.X < 0 ? -1 : 1, -0.3f * local.Y / MathF.Max(local.Length(), 0.01f));
    }
}

/// <summary>Where a marker is on the screen.</summary>
/// <param name="Point">Pixels from the top left.</param>
/// <param name="IsAtEdge">Whether it is the arrow rather than the sign.</param>
/// <param name="Angle">Where it points: degrees, clockwise from the right.</param>
/// <param name="Distance">Metres from the camera.</param>
public readonly record struct MarkerPlace(Vector2 Point, bool IsAtEdge, float Angle, float Distance);

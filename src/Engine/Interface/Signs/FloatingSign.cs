using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// Keeps a world panel over somebody's head, where it seems to be about nobody else. It steps aside only for the
/// screens' covers; whoever is nearer stands before it.
/// </summary>
public sealed class FloatingSign : Component
{
    /// <summary>How many of its own widths it goes for room. Further off it would seem to be about somebody else.</summary>
    const float Detour = 1;

    /// <summary>Metres from its object down to the middle of what it is about, such as a face.</summary>
    [Authored] float subjectDrop = 0.2f;

    /// <summary>Half the width of that, in metres. It had rather not cover it.</summary>
    [Authored(Min = 0)] float subjectRadius = 0.09f;

    /// <summary>A part that reaches beyond the panel, and needs room too while it shows.</summary>
    [Authored] Element? overhang;

    [Child(".")] WorldPanel panel = null!;
    [Child(".")] Group group = null!;

    /// <summary>The pixels that it takes; none while it is out of view.</summary>
    public Rect? Area { get; private set; }

    /// <summary>Metres ahead of the camera to what it is about.</summary>
    internal float Depth { get; private set; }

    /// <summary>Whether the picture's edge and the screens' covers leave no place for it.</summary>
    internal bool LacksRoom { get; private set; }

    /// <summary>Whether it is kept out of view.</summary>
    public bool IsWithheld { get; set; }

    /// <summary>The pixel at which it points: the nearest edge of what it is about, if no cover hides that.</summary>
    public Vector2 Target { get; private set; }

    protected override void OnEnable()
    {
        (Area, group.Alpha) = (null, 0);
        Roster<FloatingSign>.Join(this, WhileEnabled);
        World.Local<SignLayout>();
    }

    /// <summary>Takes its place, if there is one.</summary>
    internal void Settle(in Viewpoint view, FreeRoom room)
    {
        (panel.Shift, LacksRoom) = (Vector2.Zero, false);
        Area = IsWithheld ? null : FindPlace(view, room);
        group.Alpha = Area is null ? 0 : 1;
    }

    Rect? FindPlace(in Viewpoint view, FreeRoom room)
    {
        var subject = Object.Position - Vector3.UnitY * subjectDrop;
        var seen = view.ToScreen(subject, Screens.Size);
        Depth = seen.Z;
        if (Depth < view.NearClip + subjectDrop) return null;

        var wanted = WantedArea();
        float radius = subjectRadius * Screens.Size.Y / 2 / view.Spread / seen.Z;
        var kept = Rect.Around(new(seen.X, seen.Y), new(2 * radius));
        if (wanted.Size.X < 1) return null;
        if (!new Rect(Vector2.Zero, Screens.Size).Overlaps(wanted)
            || room.ShiftFor(wanted, kept) is not { } way || way.Length() > Detour * wanted.Size.X)
        {
            LacksRoom = true;
            return null;
        }

        var area = wanted.Moved(way.X, way.Y);
        panel.Shift = way * panel.Size / panel.ScreenRect.Size;
        // Not always: luggage bins hang so low that they would cut it off.
        panel.HiddenByScene = KeptInSight.IsUnder(area, seen.Z);
        var top = kept.Min with { Y = view.ToScreen(Object.Position, Screens.Size).Y };
        Target = room.BelowCovers(Vector2.Clamp(area.Center, Vector2.Max(top, Vector2.Zero), kept.Max));
        return area;
    }

    Rect WantedArea()
    {
        var own = panel.ScreenRect;
        if (overhang is not { Object.IsActive: true, ScreenRect: var more }) return own;
        return Rect.Between(Vector2.Min(own.Min, more.Min), Vector2.Max(own.Max, more.Max));
    }
}

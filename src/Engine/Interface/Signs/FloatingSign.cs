using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// Makes a world panel that faces the camera step aside: from the screens' covers, from nearer signs, and from what it
/// is about. Far ones give up where enough are nearer. They, and those of a face that a screen hides, also do so where
/// they would have to go further than they are wide. It is plainly there or not at all: none fades, flickers, or is cut
/// off by the screen's edge.
/// </summary>
public sealed class FloatingSign : Component
{
    /// <summary>Seconds for which it must have had room before it shows: while the player turns, some is free for a moment.</summary>
    const float Patience = 0.15f;

    /// <summary>How many of those that yield are shown in full.</summary>
    const int MostInFull = 3;

    /// <summary>Metres.</summary>
    const float Lead = 0.25f;

    /// <summary>Metres that put those that give way behind all others.</summary>
    const float Last = 1000;

    /// <summary>
    /// Metres by which a face must be further off than its own to be hidden: over or beside one in the row behind, it
    /// would seem to be about that.
    /// </summary>
    const float RowBehind = 0.6f;

    /// <summary>How many of its own widths it goes for room, and how many before it gives up a place.</summary>
    const float Detour = 1, LongestDetour = 1.4f;

    /// <summary>How much larger than in full the room is in which a small one grows.</summary>
    const float Spacious = 1.15f;

    /// <summary>Metres along the ground within which it is shown, and in full, unless it gives way or is about what a screen hides.</summary>
    [Authored(Min = 0)] float reach = 3;

    /// <summary>Metres from its object down to the middle of what it is about, such as a face.</summary>
    [Authored] float subjectDrop = 0.2f;

    /// <summary>Half the width of that, in metres. No sign covers it.</summary>
    [Authored(Min = 0)] float subjectRadius = 0.09f;

    /// <summary>Whether it had better be small where several of its kind are nearer.</summary>
    [Authored] bool yieldsToNearer;

    /// <summary>Whether it shows only where it covers no face and no other sign, and doesn't come back once it has gone.</summary>
    [Authored] bool givesWay;

    /// <summary>A part that reaches beyond the panel, and needs room too while it shows.</summary>
    [Authored] Element? overhang;

    [Child(".")] WorldPanel panel = null!;
    [Child(".")] Group group = null!;

    Vector2 shift;
    bool isWaiting, hasGone;
    float roomSince;

    /// <summary>The pixels that it takes; none while it is out of view or has given up.</summary>
    public Rect? Area { get; private set; }

    /// <summary>Whether it is within its reach.</summary>
    public bool IsNear => Distance <= reach;

    /// <summary>Whether enough others are nearer, so that whoever scales it had better make it small.</summary>
    public bool IsOneOfMany { get; private set; }

    /// <summary>The share of its full size that whoever scales it has left it.</summary>
    public float Share { get; set; } = 1;

    /// <summary>
    /// Whether in full it would cover somebody's face, or catch the eye with one that the screen cuts off, so that it
    /// had better be small.
    /// </summary>
    public bool IsTooLarge { get; private set; }

    /// <summary>Whether what it is about cannot be seen, so that it is hidden and takes no room.</summary>
    public bool IsWithheld { get; set; }

    /// <summary>The pixel at which it points: the nearest edge of what it is about, if no cover hides that.</summary>
    public Vector2 Target { get; private set; }

    internal float Distance { get; private set; }

    /// <summary>By which the signs take turns. A small one has to come clearly nearer to grow again.</summary>
    internal float Precedence => Distance + (givesWay ? Last : IsOneOfMany ? Lead : 0);

    bool IsShown => group.Alpha > 0;

    /// <inheritdoc/>
    protected override void OnEnable()
    {
        (shift, group.Alpha, roomSince, hasGone) = (Vector2.Zero, 0, Clock.UnscaledTime, false);
        Roster<FloatingSign>.Join(this, WhileEnabled);
        World.Local<SignLayout>();
    }

    internal void Measure(in Viewpoint view) => Distance = Ground.Distance(view.Position, Object.Position);

    /// <summary>Counts it among those of its kind that were seen a frame ago, or would have been if fewer were nearer.</summary>
    internal void Queue(ref int nearer, ref bool isAnyNear)
    {
        if (!yieldsToNearer || !isWaiting) return;
        IsOneOfMany = nearer++ >= MostInFull || isAnyNear && !IsNear;
        isAnyNear |= IsNear;
    }

    /// <summary>Takes the room of what it is about and then its own, as near to its object as there is any.</summary>
    internal void Settle(in Viewpoint view, FreeRoom room)
    {
        (Area, isWaiting) = (null, false);
        if (!IsWithheld && !hasGone) FindRoom(view, room);
        hasGone |= givesWay && IsShown && Area is null;
        if (Area is null) roomSince = Clock.UnscaledTime;
        group.Alpha = Area is not null && (IsShown || Clock.UnscaledTime - roomSince > Patience) ? 1 : 0;
    }

    void FindRoom(in Viewpoint view, FreeRoom room)
    {
        panel.Shift = Vector2.Zero;
        var subject = view.ToScreen(Object.Position - Vector3.UnitY * subjectDrop, Screens.Size);
        if (subject.Z < view.NearClip + subjectDrop) return;

        var wanted = WantedArea();
        float pixelsPerMetre = Screens.Size.Y / 2 / view.Spread / subject.Z;
        var kept = Rect.Around(new(subject.X, subject.Y), new(2 * subjectRadius * pixelsPerMetre));
        var screen = new Rect(Vector2.Zero, Screens.Size);
        var inwards = Vector2.Max(Vector2.Zero, Vector2.Min(wanted.Min, screen.Max - wanted.Size)) - wanted.Min;
        if (inwards != Vector2.Zero && !screen.Overlaps(kept) || wanted.Size.X < 1) return;

        isWaiting = true;
        if (!IsNear && IsOneOfMany) return;
        // Far from a face that a screen hides, or on another, it would seem to be about somebody else.
        bool isHidden = room.IsCovered(kept.Center);
        var start = isHidden ? kept.Center - wanted.Center : inwards;
        if (IsNear && !isHidden) room.Take(kept);

        room.SparingReach = givesWay ? float.MaxValue : Distance + RowBehind;
        var (moved, former) = (wanted.Moved(start.X, start.Y), shift - start);
        bool isSparing = true;
        var found = givesWay || isHidden ? room.ShiftOffSparedFor(moved, former)
            : room.ConsiderateShiftFor(moved, former, moved.Size.X / Share, out isSparing);
        bool isWhole = screen.Contains(kept.Min) && screen.Contains(kept.Max);
        IsTooLarge = yieldsToNearer && !isHidden
            && !(isWhole && (Share == 1 ? isSparing : room.CanSpare(InFull(moved), former)));
        bool isModest = !IsNear || IsOneOfMany || givesWay || isHidden;
        float furthest = wanted.Size.X * (IsShown ? LongestDetour : Detour);
        if (found is not { } way || isModest && (isHidden ? way : way + start).Length() > furthest)
        {
            isWaiting = IsOneOfMany;
            return;
        }
        shift = way += start;
        Area = wanted.Moved(way.X, way.Y);
        room.Take(Area.Value);
        panel.Shift = way * panel.Size / panel.ScreenRect.Size;
        var top = kept.Min with { Y = view.ToScreen(Object.Position, Screens.Size).Y };
        Target = room.BelowCovers(Vector2.Clamp(Area.Value.Center, Vector2.Max(top, Vector2.Zero), kept.Max));
    }

    /// <summary>The room in which a small one grows again. It stands on its tip.</summary>
    Rect InFull(Rect area)
    {
        var (tip, half) = (new Vector2(area.Center.X, area.Max.Y), area.Size.X / 2 / Share * Spacious);
        return Rect.Between(tip - new Vector2(half, area.Size.Y / Share * Spacious), tip + new Vector2(half, 0));
    }

    Rect WantedArea()
    {
        var own = panel.ScreenRect;
        if (overhang is not { Object.IsActive: true, ScreenRect: var more }) return own;
        return Rect.Between(Vector2.Min(own.Min, more.Min), Vector2.Max(own.Max, more.Max));
    }
}

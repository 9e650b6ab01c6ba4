using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets a seated guest lean out of the player's way, and look on. A neighbour on that side gives way a little; nobody
/// leans into one who doesn't.
/// </summary>
public sealed class LeaningAside : Component
{
    /// <summary>Metres between two seats side by side, and a little more.</summary>
    const float SeatsApart = 0.6f;

    /// <summary>Degrees of a full lean, and those for which there is room beside a neighbour or the wall.</summary>
    const float MostAside = 14, MostAhead = 18, Room = 5;

    /// <summary>The share of a lean by which a neighbour gives way.</summary>
    const float GivenWay = 0.6f;

    /// <summary>Metres off the line of sight within which either side will do.</summary>
    const float EitherSide = 0.1f;

    /// <summary>Seconds until a request is noticed, and by whoever leans for somebody else already.</summary>
    const float Notice = 0.15f, SecondNotice = 0.6f;

    /// <summary>Seconds without a request after which the next one is a new one.</summary>
    const float Pause = 0.1f;

    /// <summary>Seconds for which a lean outlasts its reason, so that nobody rocks while the player looks about.</summary>
    const float Patience = 2.5f;

    /// <summary>About half the seconds that a lean takes.</summary>
    const float Lag = 0.2f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToFace = new(0, 0.13f, 0);

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child(".")] Figure figure = null!;

    LeaningAside? neighbour, hidden, asking;
    Vector3 uprightFace;
    Vector2 goal, speed;
    float room, given, askedSince, askedLast, until;

    /// <summary>Where the middle of the face is while the guest sits upright.</summary>
    public Vector3 Face => figure.Lean == default ? figure.PlaceOf(Bone.Head) + ToFace : uprightFace;

    bool IsReady => passenger.IsSitting && attention.IsCalm;

    /// <summary>Asks to lean aside, in every frame in which it is wanted.</summary>
    /// <param name="served">Whom the guest hides.</param>
    /// <param name="offset">From the line of sight to the guest's face.</param>
    public void LetSee(LeaningAside served, Vector3 offset)
    {
        if (goal != default) Stay();
        if (!IsNoticed(served) || hidden == served) return;
        Begin(new Vector2(MostAside * SideFor(Vector3.Dot(offset, Object.Right)), 0));
        hidden = served;
    }

    /// <summary>Asks to bow ahead, in every frame in which it is wanted.</summary>
    public void LetPass()
    {
        if (goal.X == 0 && goal != default) Stay();
        if (IsNoticed(null) && goal == default) Begin(new Vector2(0, MostAhead));
    }

    /// <summary>Whoever leans goes on with it for a while.</summary>
    public void Stay() => until = Clock.Time + Patience;

    /// <inheritdoc/>
    protected override void OnDisable()
    {
        End();
        (given, speed, figure.Lean) = (0, default, default);
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        if (goal != default && (Clock.Time > until || !IsReady)) End();
        var target = goal == default ? new Vector2(given != 0 && IsReady ? given : 0, 0) : WithinRoom();
        given = 0;
        if (target == figure.Lean) return;

        uprightFace = Face;
        var lean = new Vector2(
            Maths.SmoothDamp(figure.Lean.X, target.X, ref speed.X, Lag, Clock.Delta),
            Maths.SmoothDamp(figure.Lean.Y, target.Y, ref speed.Y, Lag, Clock.Delta));
        figure.Lean = Vector2.Distance(lean, target) < 0.02f ? target : lean;
    }

    bool IsNoticed(LeaningAside? served)
    {
        if (served != asking || Clock.Time > askedLast + Pause) askedSince = Clock.Time;
        (asking, askedLast) = (served, Clock.Time);
        return Clock.Time >= askedSince + (goal == default ? Notice : SecondNotice) && IsReady;
    }

    void Begin(Vector2 wanted)
    {
        (goal, neighbour) = (wanted, NeighbourOn(wanted.X));
        Stay();
        room = IsFree(wanted.X) ? MostAside : Room;
        attention.LookOn();
    }

    void End() => (goal, hidden) = (default, null);

    /// <summary>The room beside a neighbour grows as they give way.</summary>
    Vector2 WithinRoom()
    {
        float side = MathF.Sign(goal.X), within = room;
        if (neighbour.IfAlive() is { } other)
        {
            if (other.goal.X * side >= 0) other.given = goal.X * GivenWay;
            within = MathF.Max(0, room + other.figure.Lean.X * side);
        }
        return goal with { X = Math.Clamp(goal.X, -within, within) };
    }

    /// <summary>Away from the line of sight, or to where there is room if that hardly matters.</summary>
    float SideFor(float offset)
    {
        float side = offset < 0 ? -1 : 1;
        return MathF.Abs(offset) < EitherSide && !IsFree(side) && IsFree(-side) ? -side : side;
    }

    /// <summary>Whether there is neither a neighbour nor the wall on the right (above 0) or left.</summary>
    bool IsFree(float side) => NeighbourOn(side) is null
        && (side * (AisleSide.OwnAisleX(Object) - Object.Position.X) * Object.Right.X >= 0
            || SeatController.All.Any(seat => IsOn(side, seat.SeatPoint)));

    LeaningAside? NeighbourOn(float side) => NpcSpawner.Boarded
        .FirstOrDefault(guest => guest.IsSitting && IsOn(side, guest.Object))?.Object.Get<LeaningAside>();

    bool IsOn(float side, SceneObject other)
    {
        var place = Object.ToLocal(other.Position);
        return place.X * MathF.Sign(side) is > 0.1f and < SeatsApart && MathF.Abs(place.Z) < SeatsApart / 2;
    }
}

using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Lets a seated guest lean out of the player's sight, sink into the seat and look on; or lean out and get up to be
/// seen. A neighbour on that side gives way a little; nobody leans into one who doesn't.
/// </summary>
public sealed class LeaningAside : Component
{
    /// <summary>Degrees of the least and the fullest lean, and of the fullest one into the picture.</summary>
    const float Least = 5, Most = 18, MostIn = 27;

    /// <summary>Degrees for which there is room beside a neighbour or the wall.</summary>
    const float Room = 5;

    /// <summary>Degrees by which whoever is served leans out to be seen.</summary>
    const float Out = 12;

    /// <summary>
    /// Metres above the floor at which a face beside the aisle is seen past the seat ahead, and one further in over the
    /// heads there; and the most that somebody gets up.
    /// </summary>
    const float PastSeat = 1.25f, OverHeads = 1.34f, MostUp = 0.24f;

    /// <summary>
    /// Metres above the floor at which a face shows over the seat ahead, and at which there is room for hair below the
    /// lockers.
    /// </summary>
    const float LookingPast = 1.18f, BelowShelf = 1.37f;

    /// <summary>Metres by which somebody gets up at most to look on over others.</summary>
    public const float MostOver = 0.16f;

    /// <summary>Metres by which a face moves without anybody getting up or down for it.</summary>
    const float Play = 0.03f;

    /// <summary>From the middle of the face to that of the chest.</summary>
    internal static readonly Vector3 ToChest = new(0, -0.36f, 0);

    /// <summary>Metres by which those in the way sink into their seats, as long as their faces stay whole.</summary>
    const float Down = 0.08f;

    /// <summary>The same if they aren't seen.</summary>
    const float OutOfSight = 0.25f;

    /// <summary>Metres by which whoever waits for something sits up at most, instead of bending over.</summary>
    const float Calling = 0.05f;

    /// <summary>How far a head gets with each degree.</summary>
    const float MetresPerDegree = 0.007f;

    /// <summary>Metres that a head gets aside at most.</summary>
    public const float MostAside = Most * MetresPerDegree;

    /// <summary>The share of a lean by which a neighbour gives way, as far as there is room.</summary>
    const float GivenWay = 0.6f;

    /// <summary>Seconds until a request is noticed, and by whoever leans for somebody else already.</summary>
    const float Notice = 0.1f, SecondNotice = 0.3f;

    /// <summary>Seconds without a request after which the next one is a new one.</summary>
    const float Pause = 0.1f;

    /// <summary>Seconds for which a lean outlasts its reason, so that nobody rocks as the player looks about.</summary>
    const float Patience = 2.5f;

    /// <summary>About half the seconds that a lean takes.</summary>
    const float Lag = 0.09f;

    /// <summary>From the neck.</summary>
    static readonly Vector3 ToFace = new(0, 0.13f, 0);

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] PassengerAttention attention = null!;
    [Child(".")] Figure figure = null!;

    FaceAtEdge edge = null!;
    LeaningAside? neighbour, hidden, asking, seeing;
    Vector3 uprightFace;
    bool isUnseen;
    float goal, room, given, speed, up, down, upSpeed, upUntil, height, lean, askedSince, askedLast, until;

    /// <summary>Whether the guest has bent over, out of the picture.</summary>
    public bool IsOut => edge.IsOut;

    /// <inheritdoc cref="FaceAtEdge.OutSince"/>
    public float OutSince => edge.OutSince;

    /// <summary>Whether the guest makes room for somebody else.</summary>
    public bool GivesWay => goal != 0 && hidden != this;

    /// <summary>Where the middle of the face is while the guest sits upright.</summary>
    public Vector3 Face => figure is { Aside: 0, Bowed: 0 } ? FaceAside : uprightFace;

    /// <summary>Where it is getting, unless the guest is bending over.</summary>
    public Vector3 FaceThen => Face + Object.Right * (lean * MetresPerDegree) + Vector3.UnitY * height;

    /// <summary>The same, but leaning aside as now, or as whoever has bent over will once they come up.</summary>
    public Vector3 FaceAside => figure.Bowed == 0 ? FaceNow - Vector3.UnitY * figure.Raised
        : Face + Object.Right * (Math.Clamp(goal, -room, room) * MetresPerDegree);

    /// <summary>Where it is now.</summary>
    public Vector3 FaceNow => figure.PlaceOf(Bone.Head) + ToFace;

    /// <summary>Metres by which the face is too low to be seen past the seat ahead.</summary>
    public float BelowSeat => Math.Clamp(LookingPast - Face.Y, 0, MostUp);

    bool IsReady => passenger.IsSitting && attention.IsCalm;

    float ToAisle => (AisleSide.OwnAisleX(Object) - Object.Position.X) * Object.Right.X;

    /// <summary>
    /// Asks whoever is served to get up as far as those ahead hide them, and to lean out to the aisle if they sit
    /// beside it, in every frame in which it is wanted.
    /// </summary>
    /// <returns>Where the face gets.</returns>
    public Vector3 ComeIntoView()
    {
        if (!IsReady) return Face;
        isUnseen = false;
        upUntil = Clock.Time + Patience;
        bool isBesideAisle = MathF.Abs(ToAisle) <= AisleSide.NextToAisle;
        float missing = Math.Clamp((isBesideAisle ? PastSeat : OverHeads) - Face.Y, 0, MostUp);
        if (MathF.Abs(missing - up) > Play) up = missing;
        var face = Face + Vector3.UnitY * up;
        if (!isBesideAisle)
        {
            (goal, hidden) = (0, null);
            return face;
        }

        float side = MathF.Sign(ToAisle);
        until = Clock.Time + Patience;
        if (IsNoticed(this) && hidden != this) Lean(this, side * Out);
        return face + Object.Right * (side * Out * MetresPerDegree);
    }

    /// <summary>Asks to lean aside, in every frame in which it is wanted.</summary>
    /// <param name="served">Whom the guest hides.</param>
    /// <param name="offset">From the line of sight to the guest's face.</param>
    /// <param name="missing">Metres by which it is too close to that line.</param>
    public void LetSee(LeaningAside served, Vector3 offset, float missing)
    {
        Stay();
        if (!IsNoticed(served) || hidden == served) return;
        float aside = Vector3.Dot(offset, Object.Right);
        float side = aside + ReachOn(1) > -aside + ReachOn(-1) ? 1 : -1;
        missing += MathF.Abs(aside) - side * aside;
        Lean(served, side * Math.Clamp(missing / MetresPerDegree, Least, Most));
        (isUnseen, down) = (false, MathF.Min(Down, edge.Spare));
        attention.LookOn();
    }

    /// <summary>Asks whoever looks on at the picture's edge to lean, in every frame in which it is wanted.</summary>
    /// <param name="served">At whom the player looks.</param>
    /// <param name="way">Where to, and how far.</param>
    /// <param name="isUnseen">Whether their faces are outside the picture: then they sink into the seat.</param>
    public void LeanOn(LeaningAside served, Vector3 way, bool isUnseen)
    {
        Stay();
        float aside = Vector3.Dot(way, Object.Right);
        if (MathF.Abs(aside) < way.Length() / 2 || !IsNoticed(served)) return;
        if (hidden == served && room > Room) return; // Otherwise a neighbour may have made room since then.
        Lean(served, Math.Clamp(aside / MetresPerDegree, -MostIn, MostIn));
        (this.isUnseen, down) = (isUnseen, 0);
        attention.LookOn();
    }

    /// <summary>Asks whoever looks on from behind others to get up, in every frame in which it is wanted.</summary>
    /// <param name="served">At whom the player looks.</param>
    /// <param name="metres">How far, if they can.</param>
    public void LookOver(LeaningAside served, float metres)
    {
        if (IsOut || !IsNoticed(served)) return;
        upUntil = Clock.Time + Patience;
        metres = MathF.Min(metres, Math.Clamp(BelowShelf - Face.Y, 0, MathF.Max(MostOver, BelowSeat)));
        // Whoever nods or reads doesn't bob with it.
        if (metres > up + Play || (served != seeing && metres < up - Play)) up = metres;
        seeing = served;
        attention.LookOn();
    }

    /// <summary>Asks whoever sits near the picture's lower edge not to show half a face there.</summary>
    /// <param name="missing">
    /// Metres by which the face is too low to be whole; none to stay as they are, unless they ask for something.
    /// </param>
    /// <param name="mayBend">Whether they may bend over for it.</param>
    public void FitIntoPicture(float? missing, bool mayBend)
    {
        if (!IsReady) return;
        if (IsOut && passenger.HeadAim.IsOrderActive) missing ??= 0;
        if (missing is not { } metres) edge.Stay();
        else edge.Fit(passenger.HeadAim.IsOrderActive ? MathF.Min(metres, Calling) : metres, mayBend);
    }

    /// <summary>Whoever leans for somebody else is in nobody's way upright.</summary>
    public void SitUp(LeaningAside served)
    {
        isUnseen = false;
        if (hidden != served) until = MathF.Min(until, Clock.Time + SecondNotice);
    }

    /// <summary>Asks to watch how somebody is served, in every frame in which it is wanted.</summary>
    public void LookOn()
    {
        if (IsReady) attention.LookOn();
    }

    /// <summary>Puts the next blink off, in every frame in which it is wanted.</summary>
    public void KeepEyesOpen() => figure.KeepEyesOpen(Notice);

    /// <summary>Whoever leans goes on with it for a while.</summary>
    public void Stay() => until = Clock.Time + Patience;

    /// <inheritdoc/>
    protected override void OnCreate() => edge = new(figure);

    /// <inheritdoc/>
    protected override void OnDisable()
    {
        edge.Reset();
        (goal, hidden) = (0, null);
        (given, speed, figure.Aside) = (0, 0, 0);
        (up, upSpeed, figure.Raised) = (0, 0, 0);
    }

    /// <inheritdoc/>
    protected override void Step()
    {
        uprightFace = Face;
        if (goal != 0 && (Clock.Time > until || !IsReady)) (goal, hidden) = (0, null);
        isUnseen &= goal != 0;
        if (Clock.Time > upUntil || !IsReady) up = 0;
        edge.Step(IsReady);
        height = isUnseen ? -OutOfSight : up > 0 ? up : edge.Height != 0 ? edge.Height
            : goal != 0 && hidden != this ? -down : 0;
        if (figure.Raised != height)
            figure.Raised = Approach(figure.Raised, height, ref upSpeed, figure.Bowed > 0 ? FaceAtEdge.Lag : Lag);

        // Whoever nods off while giving way stays so, or the neighbour would rock back.
        bool givesWay = given != 0 && IsReady && (!attention.IsAbsent || figure.Aside * given > 0);
        lean = IsOut ? 0 : goal != 0 ? WithinRoom() : givesWay ? given : 0;
        given = 0;
        if (lean != figure.Aside) figure.Aside = Approach(figure.Aside, lean, ref speed);
    }

    /// <summary>Brings a lean nearer to where it is going, and there in the end.</summary>
    internal static float Approach(float value, float target, ref float speed, float lag = Lag)
    {
        float next = Maths.SmoothDamp(value, target, ref speed, lag, Clock.Delta);
        return MathF.Abs(next - target) < 0.001f * MathF.Max(1, MathF.Abs(target)) ? target : next;
    }

    void Lean(LeaningAside served, float degrees)
    {
        float side = MathF.Sign(degrees);
        (hidden, goal, neighbour, room) = (served, degrees, NeighbourOn(side), IsFree(side) ? MostIn : Room);
    }

    bool IsNoticed(LeaningAside served)
    {
        if (served != asking || Clock.Time > askedLast + Pause) askedSince = Clock.Time;
        (asking, askedLast) = (served, Clock.Time);
        return Clock.Time >= askedSince + (goal == 0 ? Notice : SecondNotice) && IsReady;
    }

    /// <summary>The room beside a neighbour grows as they give way.</summary>
    float WithinRoom()
    {
        float side = MathF.Sign(goal), within = room;
        if (neighbour.IfAlive() is { } other)
        {
            if (other.goal * side >= 0) other.given = Math.Clamp(goal * GivenWay, -Room, Room);
            within = MathF.Max(0, room + other.figure.Aside * side);
        }
        else if (room == Room && attention.IsAbsent) within = 0; // They are at the window already.
        return Math.Clamp(goal, -within, within);
    }

    /// <summary>Metres that the head can get aside to the right (1) or the left (-1).</summary>
    float ReachOn(float side) =>
        MetresPerDegree * (IsFree(side) ? Most : NeighbourOn(side) is { IsReady: true } ? 2 * Room : Room);

    /// <summary>Whether there is neither a wall on the right (1) or the left (-1) nor a neighbour who sits up.</summary>
    bool IsFree(float side) => NeighbourOn(side) is null or { IsOut: true }
        && (side * (AisleSide.OwnAisleX(Object) - Object.Position.X) * Object.Right.X >= 0 || HasSeatOn(side));

    bool HasSeatOn(float side)
    {
        var seats = SeatController.All;
        for (int index = 0; index < seats.Count; index++)
            if (IsOn(side, seats[index].SeatPoint)) return true;
        return false;
    }

    LeaningAside? NeighbourOn(float side)
    {
        var guests = NpcSpawner.Boarded;
        for (int index = 0; index < guests.Count; index++)
            if (guests[index].IsSitting && IsOn(side, guests[index].Object)) return guests[index].Object.Get<LeaningAside>();
        return null;
    }

    bool IsOn(float side, SceneObject other)
    {
        var place = Object.ToLocal(other.Position);
        return place.X * side is > 0.1f and < SeatRows.SeatsApart && MathF.Abs(place.Z) < SeatRows.SeatsApart / 2;
    }
}

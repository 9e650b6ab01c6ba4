namespace Engine.Ways;

/// <summary>
/// Walks its object over the floor, turns it where it goes, and queues behind others. Disabled, it blocks nobody.
/// </summary>
public sealed class Walker : WayBlocker
{
    /// <summary>Metres ahead on the way at which the walker aims its body, so that it rounds its corners.</summary>
    const float Lead = 0.35f;
    const float TurnRate = 12;
    const float SqueezePace = 0.45f;
    const float StepAsideSpeed = 0.6f;
    const float QueueTolerance = 0.03f;

    /// <summary>Metres beside the way within which somebody counts as dead ahead, and is passed on the right.</summary>
    const float DeadAhead = 0.02f;

    /// <summary>Metres, middle to middle, that it leaves to somebody who squeezes past while it waits.</summary>
    const float Elbowroom = 0.4f;

    /// <summary>Degrees a second that it turns at most.</summary>
    [Authored(Min = 1)] float turnSpeed = 330;

    /// <summary>Metres a second by which its speed changes in a second.</summary>
    [Authored(Min = 0.1)] float acceleration = 3.5f;

    /// <summary>Metres, middle to middle, that it keeps from whoever is in its way.</summary>
    [Authored(Min = 0)] float spacing = 0.72f;

    /// <summary>Metres that it steps off its way to get past somebody.</summary>
    [Authored(Min = 0)] float stepAside = 0.24f;

    readonly Way planned = new();
    readonly List<WayBlocker> passing = [];
    float waited;

    /// <summary>The direction in which it gives way while passing; zero where it need not or cannot.</summary>
    Vector2 side;

    /// <summary>How far it has stepped off its way.</summary>
    Vector2 offset;

    /// <summary>Metres a second on open floor.</summary>
    [Authored(Min = 0)] public float Speed { get; set; } = 1.3f;

    /// <summary>Metres before the end of its way at which it stops.</summary>
    [Authored(Min = 0)] public float StoppingDistance { get; set; }

    /// <summary>While set, it stands still and keeps its way.</summary>
    public bool IsStopped { get; set; }

    /// <summary>Whether it makes way at once for those who stand about, and does not wait until they move on.</summary>
    public bool MakesWay { get; set; }

    /// <summary>The place it was last sent to.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>A destination is set, and the way there is worked out later in this frame.</summary>
    public bool IsWayPending { get; private set; }

    /// <summary>Whether it has a way, also one that it has walked to the end.</summary>
    public bool HasWay { get; private set; }

    /// <summary>Metres left on its way.</summary>
    public float RemainingDistance => Track.Remaining;

    /// <summary>Metres a second that it walks now.</summary>
    public float CurrentSpeed { get; private set; }

    /// <summary>Whether it is pressing past somebody, closer than it would otherwise come.</summary>
    public bool IsSqueezing => passing.Count > 0;

    internal Track Track { get; } = new();

    internal WayBlocker? InTheWay { get; set; }

    internal bool IsUnderWay => !IsStopped && Track.Remaining > StoppingDistance;

    internal bool IsHeldUp => InTheWay is not null && Room <= QueueTolerance;

    internal bool HasLostPatience => InTheWay is { } other
        && (MakesWay && other is not Walker || IsHeldUp && waited > other.Patience);

    bool IsSteppingAside => side != Vector2.Zero;

    float Room => InTheWay is null ? float.PositiveInfinity : Vector2.Distance(Place, InTheWay.Place) - spacing;

    /// <summary>Sends it to the walkable point nearest to a place.</summary>
    public void GoTo(Vector3 destination) => (Destination, IsWayPending) = (destination, true);

    /// <summary>Sends it along a way that is known already. False, and no change, when there is no such way.</summary>
    public bool Follow(Way way)
    {
        if (way.Status == WayStatus.None)
            return false;

        ClearWay();
        Track.Begin(Ground.Of(Object.Position), way);
        (Destination, HasWay) = (way.Goal, true);
        return true;
    }

    /// <summary>Forgets its way and stays where its object is.</summary>
    public void ClearWay()
    {
        Track.Clear(Ground.Of(Object.Position));
        passing.Clear();
        HasWay = IsWayPending = false;
        side = offset = Vector2.Zero;
        (InTheWay, waited) = (null, 0);
    }

    /// <summary>The place so many metres further on its way.</summary>
    public Vector3 Ahead(float metres) => Ground.Lift(Track.Ahead(metres), Object.Position.Y);

    protected override void OnDisable()
    {
        ClearWay();
        CurrentSpeed = 0;
    }

    internal void Plan()
    {
        if (!IsWayPending)
            return;

        ClearWay();
        if (!WayMap.Current.Find(Object.Position, Destination, planned) || !Follow(planned))
            EngineLog.Warning($"Walker: {Object.Name} finds no floor between {Object.Position} and {Destination}.");
    }

    internal bool IsPassing(WayBlocker other) => passing.Contains(other);

    /// <summary>Stops waiting for whoever is in the way.</summary>
    internal void SqueezePast()
    {
        passing.Add(InTheWay!);
        (InTheWay, waited) = (null, 0);
    }

    internal void Move(float seconds)
    {
        if (!HasWay || IsStopped)
        {
            CurrentSpeed = 0;
            return;
        }

        // A queue behind another walker always moves on in the end; only those who stand about use up patience.
        waited = IsHeldUp && InTheWay is not Walker { IsUnderWay: true } ? waited + seconds : 0;
        if (IsSqueezing)
            Squeeze();

        var floor = WayMap.Current.At(Track.Place);
        var wanted = WantedSpeed(floor) * Turn(floor, seconds);
        CurrentSpeed += Math.Clamp(wanted - CurrentSpeed, -2 * acceleration * seconds, acceleration * seconds);
        Track.Advance(Math.Clamp(Track.Remaining - StoppingDistance, 0, CurrentSpeed * seconds));

        var aside = (IsSteppingAside ? side * stepAside : StepBack()) - offset;
        offset += aside * MathF.Min(1, StepAsideSpeed * seconds / MathF.Max(aside.Length(), 1e-6f));
        Object.Position = Ground.Lift(Track.Place + offset, Object.Position.Y);
    }

    void Squeeze()
    {
        passing.RemoveAll(other => !IsBeside(other));
        if (!IsSqueezing)
            side = Vector2.Zero;
        else if (!IsSteppingAside)
            side = ChooseSide();
    }

    /// <summary>The side of those on its way on which it is already; none between rows, or where they stand clear.</summary>
    Vector2 ChooseSide()
    {
        // A step ahead, so that whoever comes out of a row turns off before walking into them.
        var ahead = Track.Ahead(stepAside);
        if (WayMap.Current.At(ahead) is { IsSideways: true })
            return Vector2.Zero;

        var right = Ground.RightOf(Towards(ahead, Track.Ahead(stepAside + Lead)));
        foreach (var other in passing)
        {
            if (MathF.Abs(Vector2.Dot(other.Place - ahead, right)) <= stepAside)
                return Vector2.Dot(Place - other.Place, right) < -DeadAhead ? -right : right;
        }
        return Vector2.Zero;
    }

    /// <summary>How far it goes back while it waits, to make room for somebody who squeezes past.</summary>
    Vector2 StepBack()
    {
        if (InTheWay is not Walker { IsSqueezing: true } other)
            return Vector2.Zero;
        var tooNear = Elbowroom - Vector2.Distance(Track.Place, other.Place);
        return -Towards(Track.Ahead(Lead / 2)) * Math.Clamp(tooNear, 0, stepAside);
    }

    bool IsBeside(WayBlocker other)
    {
        var distance = Vector2.Distance(Track.Place, other.Place);
        var isAhead = Vector2.Distance(Track.Ahead(0.1f), other.Place) < distance;
        return other.IsAlive() && other.Enabled && distance < (isAhead ? 2 * spacing : Radius + other.Radius);
    }

    float WantedSpeed(FloorPatch? floor)
    {
        var pace = MathF.Min(floor?.Pace ?? 1, WayMap.Current.At(Track.Ahead(Lead / 2))?.Pace ?? 1);
        if (IsSteppingAside)
            pace = MathF.Min(pace, SqueezePace);

        var free = MathF.Max(MathF.Min(Track.Remaining - StoppingDistance, Room), 0);
        return MathF.Min(Speed * pace, MathF.Sqrt(2 * acceleration * free));
    }

    /// <summary>Turns the body and answers the share of its speed that the turn leaves it.</summary>
    float Turn(FloorPatch? floor, float seconds)
    {
        var facing = floor is { IsSideways: true } ? floor.Forward
            : IsSteppingAside ? side
            : Towards(Track.Ahead(Lead));
        if (facing == Vector2.Zero)
            return 1;

        var yaw = Object.Forward.Yaw();
        var angle = Maths.DeltaAngle(yaw, Ground.Lift(facing, 0).Yaw());
        var turn = Math.Clamp(angle * Maths.Approach(TurnRate, seconds), -turnSpeed * seconds, turnSpeed * seconds);
        Object.Rotation = Rotations.Yaw(yaw + turn);
        return Math.Clamp(1.2f - MathF.Abs(angle) / 90, 0.15f, 1);
    }

    Vector2 Towards(Vector2 place) => Towards(Track.Place, place);

    static Vector2 Towards(Vector2 from, Vector2 to) =>
        Vector2.Distance(from, to) < 0.01f ? Vector2.Zero : Vector2.Normalize(to - from);
}

using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>
/// Sits on the anchor of what the body carries, and draws it in as far as it would reach into a wall or a seat.
/// What is held in both hands gives way by a hand's width; beyond that it is merely seen in front of the wall.
/// One on wheels stops a player who walks it against a wall, and stays where there is room for it when the player turns
/// to one. Beside the end of an aisle, it leads the player in.
/// </summary>
public sealed class LoadClearance : Component
{
    /// <summary>Metres of the ball that feels ahead. Slimmer than the player, it starts clear of everything.</summary>
    const float FeelerRadius = 0.17f;

    /// <summary>Metres a second. The load gives way faster than anybody runs, and comes back gently.</summary>
    const float InwardSpeed = 8, OutwardSpeed = 2;

    /// <summary>Metres by which a load on wheels gives way before the player has to, and before it swings.</summary>
    const float WheeledPlay = 0.08f, MostPlay = 0.25f;

    /// <summary>Metres and degrees within which a load on wheels is led into an aisle, and metres a second.</summary>
    const float MostAside = 1, MostAskew = 60, AsideSpeed = 1.5f;

    /// <summary>Degrees between the directions that are tried for room, and degrees a second of swinging.</summary>
    const float SwingStep = 5, SwingSpeed = 540;

    /// <summary>Metres by which a load in the hands gives way at most.</summary>
    const float HandsWidth = 0.09f;

    /// <summary>Degrees of tilt for each degree of a turn, the most of them, and how fast it stands up again.</summary>
    const float TiltPerDegree = 0.12f, MostTilt = 2.5f, StraightenUp = 8;

    /// <summary>Says how high a load in the hands is held.</summary>
    [Authored] HandsAtEdge hands = null!;

    readonly List<ShapeHit> hits = [];
    Vector3? stopNormal;
    float height, drawnIn, swing, turning, aside;
    float? facing;

    /// <summary>Whether the player pushes a trolley and isn't in the aisle, as when it has got there first.</summary>
    bool PushesFromGalley =>
        Interactor.Instance.IsPushing && MovementRestrictionZone.At(Object.Parent!.Position) is null;

    /// <summary>
    /// The part of a step that does not press a load on wheels into what it has run against. A step ahead also takes it
    /// towards the aisle that it has missed.
    /// </summary>
    public Vector3 FilterMove(Vector3 step)
    {
        float ahead = Math.Clamp(Vector3.Dot(step, Object.Parent!.Forward), 0, AsideSpeed * Clock.Delta);
        if (stopNormal is { } normal) step -= normal * MathF.Min(0, Vector3.Dot(step, normal));
        return step + Vector3.UnitX * Math.Clamp(aside, -ahead, ahead);
    }

    protected override void OnCreate() => height = Object.LocalPosition.Y;

    protected override void LateStep()
    {
        var load = Interactor.Instance.GetHeldObject() is { KeepWorldPosition: true } held ? held : null;
        bool isLed = aside != 0;
        (stopNormal, aside) = (null, PushesFromGalley ? WayToAisle(null) : 0);
        bool isWheeled = load?.HeldPosition.Y == 0;
        if (!isWheeled) (facing, turning) = (null, 0);
        if (load is null && (drawnIn, swing) == (0, 0)) return;

        swing = Maths.MoveTowards(swing, isWheeled ? SwingToRoom(load!) : 0, SwingSpeed * Clock.Delta);
        var (wanted, normal) = load is null ? default : Overreach(load, swing);
        if (isWheeled && wanted > WheeledPlay && swing == 0) stopNormal = normal.FlatDirection();
        if (isWheeled && (stopNormal is not null || swing != 0 || isLed)) aside = WayToAisle(load);

        bool isInHands = load?.Object.Get<HandGrip>() is not null;
        if (isInHands) wanted = MathF.Min(wanted, HandsWidth);
        drawnIn = Maths.MoveTowards(drawnIn, wanted, (wanted > drawnIn ? InwardSpeed : OutwardSpeed) * Clock.Delta);
        Object.LocalRotation = Rotations.Yaw(swing);
        if (isWheeled) Object.LocalRotation *= Rotations.About(Vector3.UnitZ, Tilt());
        Object.LocalPosition = Object.LocalRotation.Turn(new(0, height + (isInHands ? hands.Offset.Y : 0), -drawnIn));
    }

    /// <summary>Degrees by which a load on wheels leans out of a turn.</summary>
    float Tilt()
    {
        float yaw = Object.Parent!.Forward.Yaw();
        turning = (turning + Maths.DeltaAngle(facing ?? yaw, yaw)) * MathF.Exp(-StraightenUp * Clock.Delta);
        facing = yaw;
        return Math.Clamp(turning * TiltPerDegree, -MostTilt, MostTilt);
    }

    /// <summary>The least turn from straight ahead that leaves the load room; first on the side where it is.</summary>
    float SwingToRoom(HoldableObject load)
    {
        float side = swing < 0 ? -1 : 1;
        for (float turn = 0; turn <= 180; turn += SwingStep)
        {
            if (Overreach(load, side * turn).Metres <= MostPlay) return side * turn;
            float across = -side * (turn - MathF.Min(turn, MathF.Abs(swing) / 2));
            if (across != 0 && Overreach(load, across).Metres <= MostPlay) return across;
        }
        return swing;
    }

    /// <summary>
    /// Metres along x to an aisle close by that leads on. The load must get there or, if it has swung away or is pushed,
    /// the player.
    /// </summary>
    float WayToAisle(HoldableObject? load)
    {
        var body = Object.Parent!;
        if (CabinAisle.NearestByX(body.Position) is not { RailX: var rail }) return 0;
        float way = rail - body.ToWorld(load is not null && swing == 0 ? load.HeldPosition : default).X;
        float turn = Maths.DeltaAngle(body.Forward.Yaw(), body.Forward.Z < 0 ? 180 : 0);
        bool isNear = MathF.Abs(way) < MostAside && MathF.Abs(turn) < MostAskew;
        return isNear && (load is null || Overreach(load, turn, rail - body.Position.X).Metres <= 0) ? way : 0;
    }

    /// <summary>
    /// How far the load's front would be in something, if it were turned and moved along x. The ball's radius is room
    /// for its corners.
    /// </summary>
    (float Metres, Vector3 Normal) Overreach(HoldableObject load, float turn, float x = 0)
    {
        if (load.Object.Get<BoxShape>() is not { } box) return default;

        var (body, middle) = (Object.Parent!, load.HeldPosition + box.Center);
        float reach = middle.Z + box.Size.Z / 2;
        var start = body.ToWorld(new(middle.X, middle.Y + height, 0)) + Vector3.UnitX * x;
        Shapes.CastSphere(new(start, Rotations.Yaw(turn).Turn(body.Forward)), FeelerRadius, reach, hits, Layer.Default);
        foreach (var hit in hits)
            if (hit.Distance > 0 && !hit.Shape.Object.IsInside(load.Object)) return (reach - hit.Distance, hit.Normal);
        return default;
    }
}

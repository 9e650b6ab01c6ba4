namespace Engine.Figures;

/// <summary>
/// A hand turns to what is brought to it, closes round it, takes it to its place and opens again. On the whole way the
/// thing lies in it in the same manner.
/// </summary>
/// <param name="From">Where its grip waits, in the figure's own space.</param>
/// <param name="Thing">How the thing lies in it.</param>
/// <param name="TakenAt">When that arrives.</param>
internal readonly record struct Carrying(Vector3 From, InHand Thing, float TakenAt)
{
    /// <summary>Seconds from then until it is at its place; in the first of them the hand rests.</summary>
    public const float Seconds = 0.55f;

    const float TurningSeconds = 0.25f, RestSeconds = 0.05f, ReturnSeconds = 0.3f;

    /// <summary>It begins to close ahead of time, while the thing still slips between the fingers.</summary>
    const float ClosingSeconds = 0.15f, ClosingAhead = 0.1f, OpeningSeconds = 0.12f;

    /// <summary>Metres by which the way is arched, over an armrest.</summary>
    const float Rise = 0.09f;

    /// <summary>Where its grip arrives.</summary>
    public Vector3 To { get; init; } = From;

    /// <summary>Takes the hand from where the clips have it, and gives it back to them.</summary>
    public void Lead(Rig rig, Pose pose, int side)
    {
        var time = Clock.Time - TakenAt;
        if (time > Seconds + ReturnSeconds) return;
        var (hand, grip) = (Bone.HandL + side, rig.Physique.Grips[side]);
        var led = Share(time + TurningSeconds, TurningSeconds, Seconds + ReturnSeconds - time, ReturnSeconds);
        var way = Maths.SmoothStep((time - RestSeconds) / (Seconds - RestSeconds));
        var turn = Thing.GripTurn(side, way) * Quaternion.Conjugate(grip.Rotation);
        rig.Turn(hand, Quaternion.Slerp(rig.TurnOf(hand), turn, led));

        var place = Vector3.Lerp(From, To, way) + Vector3.UnitY * (Rise * 4 * way * (1 - way));
        var wrist = Vector3.Lerp(rig.PlaceOf(hand), place - turn.Turn(grip.Position), led);
        BendOver(rig, pose, side, wrist);
        rig.Reach(hand, wrist);

        var closed = Share(time + ClosingAhead, ClosingSeconds, Seconds + OpeningSeconds - time, OpeningSeconds);
        if (Thing.Radius > 0) Grasp.CloseRound(rig, side, Thing.PlaceIn(side), Thing.Radius, closed);
        else CloseFlat(rig, side, closed);
    }

    /// <summary>Whoever has too short an arm, as children have for the tray, bends over.</summary>
    static void BendOver(Rig rig, Pose pose, int side, Vector3 wrist)
    {
        const float MostDegrees = 35;
        var (shoulder, elbow) = (rig.PlaceOf(Bone.UpperArmL + side), rig.PlaceOf(Bone.ForeArmL + side));
        var arm = Vector3.Distance(shoulder, elbow) + Vector3.Distance(elbow, rig.PlaceOf(Bone.HandL + side));
        var missing = Vector3.Distance(shoulder, wrist) - arm;
        if (missing <= 0) return;
        var degrees = missing / (shoulder.Y - rig.PlaceOf(Bone.Spine).Y) * Maths.RadiansToDegrees;
        Leaning.Bend(rig, pose, Rotations.Euler(Math.Min(degrees, MostDegrees), 0, 0));
    }

    /// <summary>Stretches the fingers below something, and lays the thumb over its edge.</summary>
    static void CloseFlat(Rig rig, int side, float share)
    {
        const float Stretched = -2, TipsStretched = -12, ThumbUp = 22, ThumbIn = 45;
        var inwards = Grasp.Inwards(rig.Physique, side);
        Turn(Bone.FingersL, Bend(Stretched));
        Turn(Bone.TipsL, Bend(TipsStretched));
        Turn(Bone.ThumbL, Bend(ThumbUp) * Grasp.ThumbAcross(rig.Physique, side, ThumbIn));

        Quaternion Bend(float degrees) => Grasp.Bend(degrees * Maths.DegreesToRadians * inwards);

        void Turn(Bone bone, Quaternion turn) =>
            rig.Hang(bone + side, Quaternion.Lerp(rig.OwnTurnOf(bone + side), turn, share));
    }

    /// <summary>From 0 to 1 and back, by the seconds since the beginning and before the end.</summary>
    static float Share(float since, float rise, float before, float fall) =>
        Maths.SmoothStep(Math.Min(since / rise, before / fall));
}

/// <summary>How a thing lies in a hand.</summary>
/// <param name="Place">
/// Of its origin, in metres from the right hand's grip: along the fingers, towards the thumb and out of the palm.
/// </param>
/// <param name="Radius">
/// Of something upright and round, where the fingers lie. Something flat has none: it lies on them, under the thumb.
/// </param>
public readonly record struct InHand(Vector3 Place, float Radius = 0)
{
    /// <summary>
    /// Degrees by which fingers round a thing point outwards from ahead: where it is taken, so that it is seen, and
    /// where it is put down.
    /// </summary>
    const float OutAtFirst = 30, OutAtLast = -15;

    /// <summary>The place in either hand's grip.</summary>
    internal Vector3 PlaceIn(int side) => side == 0 ? Place with { X = -Place.X } : Place;

    /// <summary>
    /// How the grip is turned in the figure's space after a share of the way: with the thumb or the palm up.
    /// </summary>
    internal Quaternion GripTurn(int side, float way)
    {
        var outward = side == 0 ? -Vector3.UnitX : Vector3.UnitX;
        if (Radius == 0) return Rotations.Look(Vector3.UnitY, outward);
        var yaw = Rotations.Yaw(float.Lerp(OutAtFirst, OutAtLast, way) * outward.X);
        return yaw * Rotations.Look(-outward, Vector3.UnitY);
    }

    /// <summary>From the grip to the thing, in the figure's space.</summary>
    internal Vector3 FromGrip(int side, float way) => GripTurn(side, way).Turn(PlaceIn(side));
}

namespace Engine.Figures;

/// <summary>Closes a hand round an upright, round thing in it: fingers on one side, the thumb on the other.</summary>
/// <param name="Thing">Hangs on the hand's socket.</param>
/// <param name="Radius">Metres, where the fingers lie.</param>
/// <param name="Rim">Metres from the grip up to where one drinks from it.</param>
/// <param name="Since">When it was taken.</param>
internal readonly record struct Grasp(SceneObject Thing, float Radius, float Rim, float Since)
{
    /// <summary>Metres from a finger's bone to its skin, on an adult.</summary>
    const float FingerThickness = 0.009f;

    /// <summary>The same at a fingertip, which presses on what it holds.</summary>
    const float PressedThickness = 0.003f;

    const float ClosingSeconds = 0.15f, FurthestBend = 85 * Maths.DegreesToRadians;

    /// <summary>Metres of the thumb, on an adult, and how far it can be spread from the palm.</summary>
    const float ThumbLength = 0.068f, FurthestSpread = 70 * Maths.DegreesToRadians;

    /// <summary>Degrees by which a modelled thumb points away from the fingers at rest.</summary>
    const float ThumbAside = 28;

    /// <summary>A modelled fingertip is already bent by this much at rest.</summary>
    const float RestingBend = 14 * Maths.DegreesToRadians;

    public void Close(Rig rig, int side) =>
        CloseRound(rig, side, Thing.LocalPosition, Radius, Maths.SmoothStep((Clock.Time - Since) / ClosingSeconds));

    /// <summary>Works in the hand's own space at rest, where fingers bend about z.</summary>
    /// <param name="place">Of the thing's axis in the grip.</param>
    /// <param name="share">How far the hand closes from where the clips have it.</param>
    public static void CloseRound(Rig rig, int side, Vector3 place, float radius, float share)
    {
        var (body, grip) = (rig.Physique, rig.Physique.Grips[side]);
        var (knuckle, middle, thumb) = (Bone.FingersL + side, Bone.TipsL + side, Bone.ThumbL + side);
        var link = body.FromParent[(int)middle].AsVector2();
        var inwards = Inwards(body, side);
        var axis = grip.Position + grip.Rotation.Turn(place with { Y = 0 });
        var toAxis = (axis - body.FromParent[(int)knuckle]).AsVector2();
        var reach = radius + FingerThickness * body.Size;

        var thumbLink = Vector2.Normalize(link) * ThumbLength * body.Size;
        var toAxisFromThumb = (axis - body.FromParent[(int)thumb]).AsVector2();
        var spread = Math.Clamp(
            BendToTouch(thumbLink, toAxisFromThumb, reach, inwards, isThumb: true), 0, FurthestSpread);
        var first = Math.Clamp(BendToTouch(link, toAxis, reach, inwards), 0, FurthestBend);
        link = Vector2.Transform(link, Matrix3x2.CreateRotation(first * inwards));
        var pressed = radius + PressedThickness * body.Size;
        var second = Math.Clamp(
            BendToTouch(link, toAxis - link, pressed, inwards, withEnd: true) - RestingBend, 0, FurthestBend);

        Turn(knuckle, Bend(first * inwards));
        Turn(middle, Bend(second * inwards));
        Turn(thumb, Bend(spread * inwards) * ThumbAcross(body, side, ThumbAside));

        void Turn(Bone bone, Quaternion turn) => rig.Hang(bone, Quaternion.Lerp(rig.OwnTurnOf(bone), turn, share));
    }

    /// <summary>Small hands are nearer to the head that they touch, but a drink is as large for everybody.</summary>
    public void BringToLips(Rig rig, int side, float atHead)
    {
        var (hand, further) = (Bone.HandL + side, Rim * (1 - rig.Physique.Size) * atHead);
        if (further == 0) return;
        var up = rig.TurnOf(hand).Turn(rig.Physique.Grips[side].Rotation.Turn(Vector3.UnitY));
        rig.Reach(hand, rig.PlaceOf(hand) - up * further);
    }

    /// <summary>Lifts a hand whose thing would sink into a table, so that it stands there.</summary>
    public void StandOn(Table table, Rig rig, int side)
    {
        var (hand, grip) = (Bone.HandL + side, rig.Physique.Grips[side]);
        var place = rig.PlaceOf(hand);
        var foot = place + rig.TurnOf(hand).Turn(grip.Position + grip.Rotation.Turn(Thing.LocalPosition));
        if (foot.Y < table.Height && foot.Z > table.Edge && MathF.Abs(foot.X) < table.HalfWidth)
            rig.Reach(hand, place + Vector3.UnitY * ((table.Height - foot.Y) * table.Share));
    }

    /// <summary>The direction about z in which a hand's fingers close.</summary>
    public static int Inwards(Physique body, int side)
    {
        var link = body.FromParent[(int)Bone.TipsL + side].AsVector2();
        return MathF.Sign(Vector2.Cross(link, body.Grips[side].Rotation.Turn(Vector3.UnitZ).AsVector2()));
    }

    /// <summary>Turns the thumb by some degrees towards the fingers, and over the palm.</summary>
    public static Quaternion ThumbAcross(Physique body, int side, float degrees) =>
        Rotations.About(Vector3.Cross(Vector3.UnitZ, body.FromParent[(int)Bone.TipsL + side]), degrees);

    public static Quaternion Bend(float angle) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, angle);

    /// <summary>
    /// How far a link turns until it meets a circle: with its side or, if too short or if that is wanted, with its end.
    /// A thumb meets it from beyond.
    /// </summary>
    static float BendToTouch(
        Vector2 link, Vector2 toMiddle, float radius, int inwards, bool isThumb = false, bool withEnd = false)
    {
        var (length, distance) = (link.Length(), toMiddle.Length());
        var tangent = MathF.Sqrt(Math.Max(0, distance * distance - radius * radius));
        var cosine = length >= tangent && !withEnd
            ? tangent / distance
            : (tangent * tangent + length * length) / (2 * distance * length);
        var towards = MathF.Atan2(Vector2.Cross(link, toMiddle) * inwards, Vector2.Dot(link, toMiddle));
        var beside = MathF.Acos(Math.Min(1, cosine));
        return isThumb ? towards + beside : towards - beside;
    }
}

namespace Engine.Figures;

/// <summary>Eyes, lids, brows and mouth: eases into expressions, blinks, glances about and follows a point.</summary>
sealed class Face(Random whim)
{
    const float Radians = Maths.DegreesToRadians;

    /// <summary>Per second: how quickly expression, gaze and tilt change.</summary>
    const float Easing = 12, Darting = 25, Tilting = 3;

    /// <summary>Metres by which a shut eye sinks in, or its glint would shine through the flat lid.</summary>
    const float EyeSink = 0.003f;

    /// <summary>Metres within which eyes no longer turn further towards each other.</summary>
    const float NearestSight = 0.45f;

    const float BlinkSeconds = 0.12f, SyllableSeconds = 0.11f;

    /// <summary>How often somebody blinks who looks at something, against somebody who does not.</summary>
    const float Attentive = 0.5f;

    /// <summary>
    /// The eyes do this share of a turn as far as they get, and the head the rest; the neck does a share of the head's.
    /// </summary>
    const float EyeShare = 0.22f, NeckShare = 0.38f;

    /// <summary>Degrees by which a head tilts while it looks at something. A chin that sinks would look grim.</summary>
    const float LeastTilt = 2.5f, MostTilt = 6, HighestChin = 6;

    /// <summary>How far the lids follow the eyes. All the way down, whoever reads would look tired.</summary>
    const float LidsUp = 0.8f, LidsDown = 0.45f;

    /// <summary>
    /// From above, lids cover more of the eyes and brows press on them. For each degree, up to so many, from which a
    /// face is seen so, its lids open by these degrees and its brows go up by these metres.
    /// </summary>
    const float MostAbove = 40, LidsPerAbove = 0.35f, BrowsPerAbove = 0.0001f;

    /// <summary>Degrees up to which lids open for that; and of a lid that is meant to be heavy, and stays so.</summary>
    const float WidestOpen = -12, HeavyLid = 12;

    /// <summary>Metres by which a brow goes up, and the other down, for each degree that the mouth slants.</summary>
    const float BrowPerSlant = 0.0012f;

    /// <summary>How much further than an adult's a child's brows move: it shows what it feels.</summary>
    const float ChildsBrows = 1.5f;

    /// <summary>Yaw and pitch. Further out, an iris would vanish in the eye's corner.</summary>
    static readonly Vector2 HeadRange = new Vector2(78, 38) * Radians, EyeRange = new Vector2(14, 14) * Radians;

    /// <summary>
    /// Over the shoulder the head does nearly all of it: from the side, eyes in their corners are white. Yaw from which
    /// they do less and less, and from which they do least; and what they then leave to the head.
    /// </summary>
    const float OverShoulder = 45 * Radians, FarOverShoulder = 80 * Radians, LeftToHead = 0.8f;

    static readonly Bone[] Syllables =
        [Bone.MouthSmile, Bone.MouthOpen, Bone.MouthSoft, Bone.MouthOpen, Bone.MouthSmile, Bone.MouthSoft];

    /// <summary>The same of somebody who complains.</summary>
    static readonly Bone[] SadSyllables = [Bone.MouthSad, Bone.MouthRound];

    /// <summary>Brow turn, brow lift, upper lid, lower lid.</summary>
    Vector4 features;

    /// <summary>The side to which the mouth slants, 1 or -1; everybody has their own.</summary>
    readonly int slantSide = whim.Next(2) * 2 - 1;

    /// <summary>In degrees.</summary>
    float slant;

    /// <summary>Chin and tilt while it looks at something, in radians: now, and where they drift to.</summary>
    Vector2 bearing, nextBearing;

    bool isLooking;

    Vector2 gaze, glance;

    /// <summary>One over the metres to what both eyes meet at, or 0 for far away.</summary>
    float nearness;

    float untilBlink = whim.NextSingle() * 4, untilGlance, untilBearing;

    public Bone Mouth { get; private set; }

    /// <summary>The mouth of somebody in this mood who will be speaking for so many more seconds.</summary>
    public static Bone Speaking(float seconds, Expression mood)
    {
        var syllables = mood.Mouth == Bone.MouthSad ? SadSyllables : Syllables;
        return syllables[(int)(seconds / SyllableSeconds) % syllables.Length];
    }

    /// <summary>
    /// Turns the head towards a point in the figure's space. At ease it tilts a little, now to one side and then to the
    /// other.
    /// </summary>
    public void TurnHead(Rig rig, Vector3 point, float weight, bool isAtEase, float seconds)
    {
        var isNewLook = weight > 0 && !isLooking;
        isLooking = weight > 0;
        if (!isLooking) return;
        if (isAtEase) Tilt(seconds, isNewLook);
        var now = Angles(Vector3.Transform(Vector3.UnitZ, rig.TurnOf(Bone.Head)));
        var whole = Angles(point - Eyes(rig));
        var range = EyeRangeFor(whole.X);
        // The neck turns as far from shoulders that are turned themselves.
        var chest = new Vector2(Angles(Vector3.Transform(Vector3.UnitZ, rig.TurnOf(Bone.Chest))).X, 0);
        var wanted = Vector2.Clamp(whole - Vector2.Clamp(whole * EyeShare, -range, range),
            Vector2.Min(chest, default) - HeadRange, Vector2.Max(chest, default) + HeadRange);
        var then = Vector2.Lerp(now, wanted, weight);
        var tilt = Quaternion.CreateFromYawPitchRoll(0, bearing.X * weight, bearing.Y * weight);
        rig.TurnHead(Turn(then) * tilt * Quaternion.Conjugate(Turn(now)), NeckShare);
    }

    /// <summary>Puts the next blink off for so many seconds at least.</summary>
    public void KeepOpen(float seconds)
    {
        if (untilBlink > 0) untilBlink = MathF.Max(untilBlink, seconds);
    }

    /// <param name="viewer">Who sees it, in the figure's space, if it plays to them.</param>
    public void Pose(Rig rig, FaceCue cue, Vector3 point, float weight, Vector3? viewer, float seconds)
    {
        var (_, browTurn, browLift, upperLid, lowerLid, mouth, _) = cue.Expression;
        var brows = new Vector2(browTurn, browLift) * (rig.Physique.IsChild ? ChildsBrows : 1);
        features = Vector4.Lerp(features, new(brows, upperLid, lowerLid), Math.Min(1, Easing * seconds));
        slant = float.Lerp(slant, cue.Expression.Slant * slantSide, Math.Min(1, Easing * seconds));
        Mouth = cue.Mouth ?? mouth;
        MoveEyes(rig, point, weight, seconds);

        var above = viewer is { } eye ? DegreesAbove(rig, eye) * Maths.InverseLerp(HeavyLid, 0, features.Z) : 0;

        // The lids follow the eyes up and down, or they would stare.
        var followed = gaze.Y / Radians * (gaze.Y > 0 ? LidsDown : LidsUp);
        var own = features.Z + followed;
        var open = Math.Max(own - above * LidsPerAbove, Math.Min(own, WidestOpen));
        var lid = float.Lerp(open, Expression.Shut, Blink(seconds));
        var upper = Turn(new(0, Math.Min(lid, Expression.Shut) * Radians));
        var lower = Turn(new(0, -features.W * Radians));
        var sunk = -Vector3.UnitZ * EyeSink * Maths.InverseLerp(Expression.Shut / 3f, Expression.Shut * 0.7f, lid);
        for (var side = 0; side < 2; side++)
        {
            var brow = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, features.X * Radians * (side == 0 ? 1 : -1));
            var inwards = -MathF.Atan(rig.Physique.FromParent[(int)Bone.EyeL + side].X * nearness);
            rig.Hang(Bone.EyeL + side, Turn(gaze with { X = gaze.X + inwards }), sunk);
            rig.Hang(Bone.UpperLidL + side, upper);
            rig.Hang(Bone.LowerLidL + side, lower);
            var raised = slant * BrowPerSlant * (side == 0 ? 1 : -1);
            rig.Hang(Bone.BrowL + side, brow, new Vector3(0, features.Y + raised + above * BrowsPerAbove, 0));
        }

        rig.Hang(Mouth, Quaternion.CreateFromAxisAngle(Vector3.UnitZ, slant * Radians));
    }

    void Tilt(float seconds, bool isNewLook)
    {
        untilBearing -= seconds;
        if (isNewLook || untilBearing < 0)
        {
            untilBearing = 2 + whim.NextSingle() * 4;
            var tilt = float.Lerp(LeastTilt, MostTilt, whim.NextSingle()) * (whim.Next(2) * 2 - 1);
            nextBearing = new Vector2(float.Lerp(-HighestChin, 1, whim.NextSingle()), tilt) * Radians;
        }

        bearing = isNewLook ? nextBearing : Vector2.Lerp(bearing, nextBearing, Math.Min(1, Tilting * seconds));
    }

    void MoveEyes(Rig rig, Vector3 point, float weight, float seconds)
    {
        untilGlance -= seconds;
        if (untilGlance < 0)
        {
            untilGlance = 0.7f + whim.NextSingle() * 2.2f;
            glance = new Vector2(whim.NextSingle() - 0.5f, whim.NextSingle() - 0.5f) * EyeRange;
        }

        // Eyes lead the head: they look further the way that it is turned.
        var head = rig.TurnOf(Bone.Head);
        var wanted = glance + Angles(Vector3.Transform(Vector3.UnitZ, head)) * 0.22f;
        var range = EyeRange;
        nearness = 0;
        if (weight > 0)
        {
            var way = point - Eyes(rig);
            wanted = Vector2.Lerp(wanted, Angles(Quaternion.Conjugate(head).Turn(way)), weight);
            range = Vector2.Lerp(range, EyeRangeFor(Angles(way).X), weight);
            nearness = weight / Math.Max(NearestSight, way.Length());
        }

        gaze = Vector2.Lerp(gaze, Vector2.Clamp(wanted, -range, range), Math.Min(1, Darting * seconds));
    }

    /// <summary>How far a blink has shut the eyes.</summary>
    float Blink(float seconds)
    {
        untilBlink -= untilBlink > 0 && isLooking ? seconds * Attentive : seconds;
        if (untilBlink < -BlinkSeconds) untilBlink = 3 + whim.NextSingle() * 7;
        return untilBlink < 0 ? Math.Min(1, 3 * MathF.Sin(-untilBlink / BlinkSeconds * MathF.PI)) : 0;
    }

    /// <summary>How far above the line of the face somebody sees it from.</summary>
    static float DegreesAbove(Rig rig, Vector3 viewer)
    {
        var way = Quaternion.Conjugate(rig.TurnOf(Bone.Head)).Turn(viewer - Eyes(rig));
        return Math.Clamp(-Angles(way).Y / Radians, 0, MostAbove);
    }

    static Vector2 EyeRangeFor(float yaw)
    {
        var share = Maths.Ramp(OverShoulder, FarOverShoulder, MathF.Abs(yaw));
        return EyeRange with { X = EyeRange.X * (1 - LeftToHead * share) };
    }

    static Vector3 Eyes(Rig rig) => rig.PlaceOf(Bone.Head)
        + Vector3.Transform(rig.Physique.FromParent[(int)Bone.EyeL] with { X = 0, Z = 0 }, rig.TurnOf(Bone.Head));

    /// <summary>Yaw and pitch of a direction.</summary>
    static Vector2 Angles(Vector3 way) =>
        new(MathF.Atan2(way.X, way.Z), MathF.Atan2(-way.Y, MathF.Sqrt(way.X * way.X + way.Z * way.Z)));

    static Quaternion Turn(Vector2 angles) => Quaternion.CreateFromYawPitchRoll(angles.X, angles.Y, 0);
}

namespace Engine.Figures;

/// <summary>Eyes, lids, brows and mouth: eases into expressions, blinks, glances about and follows a point.</summary>
sealed class Face(Random whim)
{
    const float Radians = Maths.DegreesToRadians;

    /// <summary>Per second: how quickly expression, gaze and tilt change.</summary>
    const float Easing = 12, Darting = 25, Tilting = 3;

    /// <summary>Metres by which a shut eye sinks in, or its glint would shine through the flat lid.</summary>
    const float EyeSink = 0.003f;

    const float BlinkSeconds = 0.12f, SyllableSeconds = 0.11f;

    /// <summary>
    /// The eyes do this share of a turn as far as they get, and the head the rest; the neck does a share of the head's.
    /// </summary>
    const float EyeShare = 0.22f, NeckShare = 0.38f;

    /// <summary>The most by which a head tilts to one side, or its chin goes up, while it looks at something.</summary>
    const float MostTilt = 6 * Radians;

    /// <summary>How far the lids follow the eyes. All the way down, whoever reads would look tired.</summary>
    const float LidsFollow = 0.5f;

    /// <summary>Yaw and pitch. Further out, an iris would vanish in the eye's corner.</summary>
    static readonly Vector2 HeadRange = new Vector2(78, 38) * Radians, EyeRange = new Vector2(12, 12) * Radians;

    static readonly Bone[] Syllables =
        [Bone.MouthSmile, Bone.MouthOpen, Bone.MouthSoft, Bone.MouthOpen, Bone.MouthSmile, Bone.MouthSoft];

    /// <summary>The same of somebody who complains.</summary>
    static readonly Bone[] SadSyllables = [Bone.MouthSad, Bone.MouthRound];

    /// <summary>How far the brows are turned and lifted, and how far the upper and lower lids are shut.</summary>
    Vector2 brows, lids;

    /// <summary>Chin and tilt while it looks at something, in radians: now, and where they drift to.</summary>
    Vector2 bearing, nextBearing;

    bool isLooking;

    Vector2 gaze, glance;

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
        // The neck turns as far from shoulders that are turned themselves.
        var chest = new Vector2(Angles(Vector3.Transform(Vector3.UnitZ, rig.TurnOf(Bone.Chest))).X, 0);
        var wanted = Vector2.Clamp(whole - Vector2.Clamp(whole * EyeShare, -EyeRange, EyeRange),
            Vector2.Min(chest, default) - HeadRange, Vector2.Max(chest, default) + HeadRange);
        var then = Vector2.Lerp(now, wanted, weight);
        var tilt = Quaternion.CreateFromYawPitchRoll(0, bearing.X * weight, bearing.Y * weight);
        rig.TurnHead(Turn(then) * tilt * Quaternion.Conjugate(Turn(now)), NeckShare);
    }

    public void Pose(Rig rig, FaceCue cue, Vector3 point, float weight, float seconds)
    {
        var (_, browTurn, browLift, upperLid, lowerLid, mouth) = cue.Expression;
        var eased = Math.Min(1, Easing * seconds);
        brows = Vector2.Lerp(brows, new(browTurn, browLift), eased);
        lids = Vector2.Lerp(lids, new(upperLid, lowerLid), eased);
        Mouth = cue.Mouth ?? mouth;
        MoveEyes(rig, point, weight, seconds);

        // The lids follow the eyes up and down, or they would stare.
        var lid = float.Lerp(lids.X + gaze.Y / Radians * LidsFollow, Expression.Shut, Blink(seconds));
        var upper = Turn(new(0, Math.Min(lid, Expression.Shut) * Radians));
        var lower = Turn(new(0, -lids.Y * Radians));
        var sunk = -Vector3.UnitZ * EyeSink * Maths.InverseLerp(0, Expression.Shut, lid);
        for (var side = 0; side < 2; side++)
        {
            var brow = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, brows.X * Radians * (side == 0 ? 1 : -1));
            rig.Hang(Bone.EyeL + side, Turn(gaze), sunk);
            rig.Hang(Bone.UpperLidL + side, upper);
            rig.Hang(Bone.LowerLidL + side, lower);
            rig.Hang(Bone.BrowL + side, brow, new Vector3(0, brows.Y, 0));
        }

        rig.Hang(Mouth, Quaternion.Identity);
    }

    void Tilt(float seconds, bool isNewLook)
    {
        untilBearing -= seconds;
        if (isNewLook || untilBearing < 0)
        {
            untilBearing = 2 + whim.NextSingle() * 4;
            // A chin that sinks would look grim.
            nextBearing = new Vector2(-whim.NextSingle(), whim.NextSingle() * 2 - 1) * MostTilt;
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
        var wanted = glance + Angles(Vector3.Transform(Vector3.UnitZ, head)) * EyeShare;
        if (weight > 0)
            wanted = Vector2.Lerp(wanted, Angles(Quaternion.Conjugate(head).Turn(point - Eyes(rig))), weight);
        gaze = Vector2.Lerp(gaze, Vector2.Clamp(wanted, -EyeRange, EyeRange), Math.Min(1, Darting * seconds));
    }

    /// <summary>How far a blink has shut the eyes.</summary>
    float Blink(float seconds)
    {
        untilBlink -= seconds;
        if (untilBlink < -BlinkSeconds) untilBlink = 3 + whim.NextSingle() * 7;
        return untilBlink < 0 ? Math.Min(1, 3 * MathF.Sin(-untilBlink / BlinkSeconds * MathF.PI)) : 0;
    }

    static Vector3 Eyes(Rig rig) => rig.PlaceOf(Bone.Head)
        + Vector3.Transform(rig.Physique.FromParent[(int)Bone.EyeL] with { X = 0, Z = 0 }, rig.TurnOf(Bone.Head));

    /// <summary>Yaw and pitch of a direction.</summary>
    static Vector2 Angles(Vector3 way) =>
        new(MathF.Atan2(way.X, way.Z), MathF.Atan2(-way.Y, MathF.Sqrt(way.X * way.X + way.Z * way.Z)));

    static Quaternion Turn(Vector2 angles) => Quaternion.CreateFromYawPitchRoll(angles.X, angles.Y, 0);
}

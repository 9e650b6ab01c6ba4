namespace Engine.Figures;

/// <summary>
/// Fits a pose to the body that takes it. Clips are made for one adult; seats, tables and floors don't grow with
/// whoever uses them, and heads and bellies grow in their own way.
/// </summary>
static class Limbs
{
    /// <summary>Metres from a joint of the hand to its skin, and a little air.</summary>
    const float HandThickness = 0.024f;

    /// <summary>Metres before a table's edge from which a hand rises over it.</summary>
    const float TableApproach = 0.07f;

    /// <summary>Metres from the middle at which a hand lies on the armrest instead.</summary>
    const float BesideTable = 0.21f;

    /// <summary>
    /// Metres by which a hand is lifted once it rests on its heel, how far its fingers stretch for that, and how much
    /// they rise from there.
    /// </summary>
    const float RestsAfter = 0.03f, Stretch = 0.35f, Slope = 0.15f;

    /// <summary>Metres from a seat's middle to its side, and by how much further out a knee is on its way out.</summary>
    const float HalfSeat = 0.226f, LeavesSeat = 0.16f;

    public static void Fit(Rig rig, Pose pose, Table? table)
    {
        var seated = pose.Channels[Pose.Hips].W;
        for (var side = 0; side < 2; side++)
        {
            var (hand, foot) = (Bone.HandL + side, Bone.FootL + side);
            if (seated > 0 && rig.Physique.DanglingLegs is null)
                rig.Reach(foot, OnFloor(rig, foot, seated), BetweenArmrests(rig, side) * seated);
            var pin = pose.Channels[Pose.PinL + side];
            var wrist = OnThigh(rig, side, pin, AroundBelly(rig, Pinned(rig, side, pin, seated)));
            if (table is { } top)
            {
                // What was meant to lie on the thigh lies on the table, and not on its finger tips.
                if (pin.Z > 0) Rest(rig, side, pin.Z * Maths.Ramp(0, RestsAfter, LiftOver(top, rig, side, wrist)));
                wrist.Y += LiftOver(top, rig, side, wrist);
            }

            rig.Reach(hand, wrist);
        }
    }

    /// <summary>Lays down the heel of a hand, whose fingers stay a little bent.</summary>
    static void Rest(Rig rig, int side, float share)
    {
        var (hand, turned) = (Bone.HandL + side, rig.TurnOf(Bone.HandL + side));
        var way = Vector3.Normalize(turned.Turn(rig.Physique.FromParent[(int)Bone.FingersL + side]));
        var raised = Rotations.FromTo(way, Vector3.Normalize(way with { Y = Slope }));
        rig.Turn(hand, Quaternion.Slerp(Quaternion.Identity, raised, share) * turned);
        foreach (var joint in (ReadOnlySpan<Bone>)[Bone.FingersL, Bone.TipsL])
        {
            var turn = rig.OwnTurnOf(joint + side);
            rig.Hang(joint + side, Quaternion.Slerp(turn, Quaternion.Identity, share * Stretch));
        }
    }

    /// <summary>
    /// Where a wrist has to be to touch the same place, or the same part of the face, as in the clip.
    /// </summary>
    static Vector3 Pinned(Rig rig, int side, Vector4 pin, float seated)
    {
        var body = rig.Physique;
        var wrist = rig.PlaceOf(Bone.HandL + side);
        var narrowed = new Vector3(side == 0 ? body.ShoulderSurplus : -body.ShoulderSurplus, 0, 0);
        var fixedPoint = body.Seat * seated;
        var atPlace = fixedPoint + (wrist + narrowed - fixedPoint) / body.Size;
        var atHead = wrist + narrowed + Vector3.Transform(body.MouthSurplus, rig.TurnOf(Bone.Head));
        return wrist + (atPlace - wrist) * pin.X + (atHead - wrist) * pin.Y;
    }

    static Vector3 AroundBelly(Rig rig, Vector3 wrist)
    {
        var body = rig.Physique;
        if (body.BellySurplus < 0.01f) return wrist;
        var trunk = rig.TurnOf(Bone.Spine);
        var local = Vector3.Transform(wrist - rig.PlaceOf(Bone.Spine), Quaternion.Conjugate(trunk)) / body.Size;
        var inFront = Maths.Ramp(0.04f, 0.12f, local.Z) * Maths.Ramp(0.36f, 0.2f, local.Z);
        var nearness = inFront * Maths.Ramp(0.24f, 0.12f, MathF.Abs(local.X))
            * Maths.Ramp(0.25f, 0.1f, MathF.Abs(local.Y - 0.03f));
        return wrist + Vector3.Transform(Vector3.UnitZ, trunk) * (body.BellySurplus * nearness);
    }

    /// <summary>Thighs differ in girth and, with the length of the shins, in slope.</summary>
    static Vector3 OnThigh(Rig rig, int side, Vector4 pin, Vector3 wrist)
    {
        if (pin.Z <= 0) return wrist;
        var hip = rig.PlaceOf(Bone.ThighL + side);
        var along = Vector3.Normalize(rig.PlaceOf(Bone.ShinL + side) - hip);
        var up = Vector3.Normalize(Vector3.UnitY - along * along.Y);
        var wanted = rig.Physique.ThighThickness + pin.W * rig.Physique.Size;
        return wrist + up * ((wanted - Vector3.Dot(wrist - hip, up)) * pin.Z);
    }

    static float LiftOver(Table table, Rig rig, int side, Vector3 wrist)
    {
        var knuckles = rig.PlaceOf(Bone.FingersL + side);
        var middle = rig.PlaceOf(Bone.TipsL + side);
        var tips = middle + rig.TurnOf(Bone.TipsL + side).Turn(rig.Physique.FromParent[(int)Bone.TipsL + side]);
        var shift = wrist - rig.PlaceOf(Bone.HandL + side);
        var lowest = Math.Min(wrist.Y, Math.Min(knuckles.Y, Math.Min(middle.Y, tips.Y)) + shift.Y);
        var furthest = Math.Max(wrist.Z, Math.Max(knuckles.Z, tips.Z) + shift.Z);
        var thumb = rig.PlaceOf(Bone.ThumbL + side);
        var innermost = Math.Min(MathF.Abs(thumb.X + shift.X), MathF.Abs(tips.X + shift.X));
        var over = Maths.Ramp(table.Edge - HandThickness - TableApproach, table.Edge - HandThickness, furthest)
            * Maths.Ramp(BesideTable, table.HalfWidth, innermost);
        return Math.Max(0, table.Height + HandThickness - lowest) * over * table.Share;
    }

    static Vector3 OnFloor(Rig rig, Bone foot, float seated)
    {
        var body = rig.Physique;
        var ankle = rig.PlaceOf(foot);
        return ankle with { Y = ankle.Y - body.Seat.Y * (1 - body.Size) * seated };
    }

    /// <summary>
    /// How far a knee has to come in for a thick leg not to stand in the side of the seat. One that is turned to the
    /// aisle has left the seat.
    /// </summary>
    static Vector3 BetweenArmrests(Rig rig, int side)
    {
        var knee = rig.PlaceOf(Bone.ShinL + side).X;
        var surplus = Math.Max(0, MathF.Abs(knee) + rig.Physique.ThighThickness - HalfSeat);
        return new Vector3(-MathF.Sign(knee) * surplus * Maths.Ramp(LeavesSeat, LeavesSeat / 2, surplus), 0, 0);
    }
}

/// <summary>A level surface in front of a figure, in the figure's own space, that its hands keep above.</summary>
/// <param name="Height">Of its top.</param>
/// <param name="Edge">How far ahead it begins.</param>
/// <param name="HalfWidth">From its middle to either side.</param>
/// <param name="Share">From 0 to 1: lets the hands rise and sink as it comes and goes.</param>
public readonly record struct Table(float Height, float Edge, float HalfWidth = 0.19f, float Share = 1);

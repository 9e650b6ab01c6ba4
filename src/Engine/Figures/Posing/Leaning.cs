namespace Engine.Figures;

/// <summary>Turns the upper body, and lets somebody seated rise or sink.</summary>
static class Leaning
{
    /// <summary>Metres by which a child has got up once it kneels, and from the middle of a knee to its skin.</summary>
    const float OnKnees = 0.08f, HalfKnee = 0.06f;

    /// <summary>Degrees by which its feet are stretched then.</summary>
    const float PointedToes = 65;

    /// <summary>How far hips, spine, chest, neck, head and shoulders take part. Heads stay level.</summary>
    static readonly float[] Shares = [0, 1, 1, 0.6f, 0.1f, 1, 1];

    /// <summary>Leaves behind what stands on the floor or lies on something while the hips rise or sink.</summary>
    public static void KeepLimbs(Rig rig, Pose pose, Vector3 way)
    {
        for (var side = 0; side < 2; side++)
        {
            var pin = pose.Channels[Pose.PinL + side];
            Lower(Bone.HandL + side, MathF.Max(pin.X, pin.Z));
            if (rig.Physique.DanglingLegs is null) Lower(Bone.FootL + side, 1);
        }

        void Lower(Bone end, float share) => rig.Reach(end, rig.PlaceOf(end) - way * share);
    }

    /// <summary>A child who gets up from the seat kneels on it: its feet don't reach the floor.</summary>
    public static void Kneel(Rig rig, float seated)
    {
        var body = rig.Physique;
        var share = seated * Maths.Ramp(0, OnKnees, rig.PlaceOf(Bone.Hips).Y - body.SeatedHips.Y);
        if (share == 0) return;
        for (var side = 0; side < 2; side++)
        {
            var hip = rig.PlaceOf(Bone.ThighL + side);
            var thigh = Vector3.Distance(hip, rig.PlaceOf(Bone.ShinL + side));
            var slope = MathF.Acos(Math.Clamp((hip.Y - body.Seat.Y - HalfKnee * body.Size) / thigh, 0, 1));
            Swing(Bone.ThighL + side, Bone.Hips, -float.RadiansToDegrees(slope));
            Swing(Bone.ShinL + side, Bone.ThighL + side, 90);
            Swing(Bone.FootL + side, Bone.ShinL + side, 90 + PointedToes);
        }

        void Swing(Bone bone, Bone parent, float degreesBack)
        {
            var turn = Quaternion.Slerp(rig.TurnOf(bone), Rotations.Euler(degreesBack, 0, 0), share);
            rig.Hang(bone, Quaternion.Conjugate(rig.TurnOf(parent)) * turn);
        }
    }

    /// <summary>Turns the upper body. Hands stay where they are, unless they are at the head.</summary>
    public static void Bend(Rig rig, Pose pose, Quaternion turn)
    {
        var (head, headTurn) = (rig.PlaceOf(Bone.Head), rig.TurnOf(Bone.Head));
        var (left, right) = (rig.PlaceOf(Bone.HandL), rig.PlaceOf(Bone.HandR));
        rig.Lean(turn, Shares);
        Keep(Bone.HandL, left, pose.Channels[Pose.PinL].Y);
        Keep(Bone.HandR, right, pose.Channels[Pose.PinR].Y);

        void Keep(Bone hand, Vector3 place, float atHead)
        {
            var onHead = Quaternion.Conjugate(headTurn).Turn(place - head);
            rig.Reach(hand, Vector3.Lerp(place, rig.PlaceOf(Bone.Head) + rig.TurnOf(Bone.Head).Turn(onHead), atHead));
        }
    }
}

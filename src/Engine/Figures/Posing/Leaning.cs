namespace Engine.Figures;

/// <summary>Bends a seated body aside, out of somebody's way, turns its shoulders and lets it rise or sink.</summary>
static class Leaning
{
    /// <summary>Who leans aside comes ahead a little, past the wing of the headrest.</summary>
    const float AheadPerAside = 0.3f;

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

    public static void Bend(Rig rig, Pose pose, float aside, float bowed, float turned)
    {
        var (head, headTurn) = (rig.PlaceOf(Bone.Head), rig.TurnOf(Bone.Head));
        var (left, right) = (rig.PlaceOf(Bone.HandL), rig.PlaceOf(Bone.HandR));
        rig.Lean(Rotations.Euler(bowed + MathF.Abs(aside) * AheadPerAside, turned, -aside), Shares);
        Keep(Bone.HandL, left, pose.Channels[Pose.PinL].Y);
        Keep(Bone.HandR, right, pose.Channels[Pose.PinR].Y);

        void Keep(Bone hand, Vector3 place, float atHead)
        {
            var onHead = Quaternion.Conjugate(headTurn).Turn(place - head);
            rig.Reach(hand, Vector3.Lerp(place, rig.PlaceOf(Bone.Head) + rig.TurnOf(Bone.Head).Turn(onHead), atHead));
        }
    }
}

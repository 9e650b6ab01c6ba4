namespace Engine.Figures;

/// <summary>Bends a seated body out of somebody's way.</summary>
static class Leaning
{
    /// <summary>Who leans aside comes ahead a little, past the wing of the headrest.</summary>
    const float AheadPerAside = 0.3f;

    /// <summary>
    /// How far hips, spine, chest, neck, head and shoulders take part. A head stays more level than the chest, and the
    /// arms keep their directions.
    /// </summary>
    static readonly float[] Shares = [0, 1, 1, 0.8f, 0.5f, 1, 1];

    public static void Bend(Rig rig, Pose pose, Vector2 lean)
    {
        var (head, headTurn) = (rig.PlaceOf(Bone.Head), rig.TurnOf(Bone.Head));
        var (left, right) = (rig.PlaceOf(Bone.HandL), rig.PlaceOf(Bone.HandR));
        rig.Lean(Rotations.Euler(lean.Y + MathF.Abs(lean.X) * AheadPerAside, 0, -lean.X), Shares);
        Keep(Bone.HandL, left, pose.Channels[Pose.PinL].Y);
        Keep(Bone.HandR, right, pose.Channels[Pose.PinR].Y);

        void Keep(Bone hand, Vector3 place, float atHead)
        {
            var onHead = Quaternion.Conjugate(headTurn).Turn(place - head);
            rig.Reach(hand, Vector3.Lerp(place, rig.PlaceOf(Bone.Head) + rig.TurnOf(Bone.Head).Turn(onHead), atHead));
        }
    }
}

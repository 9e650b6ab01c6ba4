namespace Engine.Figures;

/// <summary>Keeps the head of somebody on their feet under what hangs low.</summary>
static class Stooping
{
    /// <summary>Degrees by which the back bends for each metre that the head is too high. The knees do the rest.</summary>
    const float BowPerMetre = 90;

    /// <summary>How far hips, spine, chest, neck and head take part.</summary>
    static readonly float[] Shares = [0, 1, 1, 0.5f, 0];

    public static void Fit(Rig rig, SceneObject figure, Overhangs overhangs)
    {
        var excess = Excess(rig, figure, overhangs);
        if (excess <= 0) return;
        var (head, hips) = (rig.PlaceOf(Bone.Head), rig.TurnOf(Bone.Hips));
        rig.Lean(hips * Rotations.Euler(excess * BowPerMetre, 0, 0) * Quaternion.Conjugate(hips), Shares);

        // Hips go back, or the head would meet whoever or whatever is ahead.
        rig.Shift((head - rig.PlaceOf(Bone.Head)).Flat());
        rig.Shift(-Vector3.UnitY * MathF.Max(0, Excess(rig, figure, overhangs)));
    }

    static float Excess(Rig rig, SceneObject figure, Overhangs overhangs)
    {
        var excess = float.NegativeInfinity;
        foreach (var point in rig.Physique.Crown)
        {
            var place = rig.PlaceOf(Bone.Head) + rig.TurnOf(Bone.Head).Turn(point);
            excess = MathF.Max(excess, overhangs.Excess(figure.ToWorld(place)));
        }
        return excess;
    }
}

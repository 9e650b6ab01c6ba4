namespace Engine.Figures;

/// <summary>A hand closes from below round what was laid on its open palm, and takes it to a place.</summary>
/// <param name="To">Where its grip arrives, in the figure's own space.</param>
/// <param name="IsFlat">Whether the fingers stay below it and only the thumb closes, as on a napkin.</param>
/// <param name="Since">When the thing was laid there.</param>
internal readonly record struct Carrying(Vector3 To, bool IsFlat, float Since)
{
    /// <summary>Seconds until it arrives; in the first of them only the fingers move.</summary>
    public const float Seconds = ClosingSeconds + 0.4f;

    const float ClosingSeconds = 0.15f, ReturnSeconds = 0.3f;

    /// <summary>Metres by which the way is arched, over an armrest.</summary>
    const float Rise = 0.09f;

    /// <summary>Takes the hand from where the clips have it, and gives it back to them.</summary>
    public void Lead(Rig rig, int side)
    {
        var time = Clock.Time - Since;
        if (time > Seconds + ReturnSeconds) return;
        var hand = Bone.HandL + side;
        var grip = rig.PlaceOf(hand) + Vector3.Transform(rig.Physique.Grips[side].Position, rig.TurnOf(hand));
        var share = Share(
            time - ClosingSeconds, Seconds - ClosingSeconds, Seconds + ReturnSeconds - time, ReturnSeconds);
        var rise = Vector3.UnitY * (Rise * 4 * share * (1 - share));
        rig.Reach(hand, rig.PlaceOf(hand) + (To - grip) * share + rise);

        var closed = Share(time, ClosingSeconds, Seconds + ClosingSeconds - time, ClosingSeconds);
        var inwards = Grasp.Inwards(rig.Physique, side);
        Bend(Bone.FingersL + side, IsFlat ? 2 : 20);
        Bend(Bone.TipsL + side, IsFlat ? 4 : 62);
        Bend(Bone.ThumbL + side, IsFlat ? 42 : 20);

        void Bend(Bone bone, float degrees) => rig.Hang(bone, Quaternion.Lerp(
            rig.OwnTurnOf(bone), Grasp.Bend(degrees * Maths.DegreesToRadians * inwards), closed));
    }

    /// <summary>From 0 to 1 and back, by the seconds since the beginning and before the end.</summary>
    static float Share(float since, float rise, float before, float fall) =>
        Maths.SmoothStep(Maths.Clamp01(Math.Min(since / rise, before / fall)));
}

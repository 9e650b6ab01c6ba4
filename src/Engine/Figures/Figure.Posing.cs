using Engine.Picture;

namespace Engine.Figures;

// From the clips' pose to the one that is seen: fitted to the body, the seat, the hands and what is looked at.
public sealed partial class Figure
{
    /// <summary>How firmly a hand is at the head when it covers the mouth.</summary>
    const float HandAtMouth = 0.3f;

    /// <summary>
    /// How much less its eyes follow a point while a hand is there, since the head doesn't: they would roll up.
    /// </summary>
    const float EyesAtMouth = 0.7f;

    /// <summary>Whoever gets up comes ahead by this share of it, or the legs would go through the cushion.</summary>
    const float AheadPerRise = 0.3f;

    /// <summary>Takes the animator's pose now, without waiting for its turn.</summary>
    public void TakePose()
    {
        var seconds = Clock.Time - lastPosed;
        lastPosed = Clock.Time;
        var (rig, pose) = (Rig, Animator.PoseUpTo(null));
        var seated = pose.Channels[Pose.Hips].W;
        SitBack(pose, seated);

        // A hand at the mouth would be left behind by a head that turns away.
        var handAtHead = Math.Max(pose.Channels[Pose.PinL].Y, pose.Channels[Pose.PinR].Y);
        var look = Maths.SmoothStep(LookWeight) * (1 - handAtHead);
        var point = LookWeight > 0 ? Object.ToLocal(LookPoint) : default;
        if (look > 0 && Manner is not null) TurnShoulders(pose, point, look * (1 - LapFree));

        var rise = new Vector3(0, Raised, MathF.Max(0, Raised) * AheadPerRise) * seated;
        pose.Channels[Pose.Hips] += new Vector4(rise / Size, 0);
        rig.Take(pose);
        if (rise.Y != 0) Leaning.KeepLimbs(rig, pose, rise);
        if (rig.Physique.DanglingLegs is not null) Leaning.Kneel(rig, seated);
        if (Turned != 0) Leaning.Bend(rig, pose, Rotations.Yaw(Turned * seated));

        face ??= new Face(Animator.Whim);
        face.TurnHead(rig, point, look, isAtEase: Manner is not null, seconds);
        if (seated < 1) Stooping.Fit(rig, Object, World.Local<Overhangs>());
        Limbs.Fit(rig, pose, Table);
        CloseHands(rig, pose);
        rig.RoundJoints();
        PoseFace(face, rig, point, handAtHead, seconds);
        // The lap belt stays on the seat, whatever the hips do.
        rig.Hang(Bone.Belt, Quaternion.Identity);
        rig.Hang(Bone.BeltAnchor, Quaternion.Identity, Quaternion.Conjugate(rig.TurnOf(Bone.Hips)).Turn(-rise));

        rig.Write(Skin.Bones, face.Mouth, WearsBelt && seated > 0.97f);
        Skin.Posed();
        MoveSockets(rig);
    }

    /// <summary>Fits the clip to the seat, and to what lies on the lap.</summary>
    void SitBack(Pose pose, float seated)
    {
        if (seated > 0 && Rig.Physique.DanglingLegs is { } legs) Dangle(pose, legs, seated);
        if (LapFree > 0) ClearLap(pose);
        if (Recline > 0) LeanBack(pose, Recline * seated);
    }

    /// <summary>Takes the legs from the clip and leaves the hips to the pose.</summary>
    static void Dangle(Pose pose, Clip legs, float seated)
    {
        var (place, turn) = (pose.Channels[Pose.Hips], pose.Channels[(int)Bone.Hips]);
        legs.LayOver(pose, Clock.Time / legs.Length, mirrored: false, seated);
        (pose.Channels[Pose.Hips], pose.Channels[(int)Bone.Hips]) = (place, turn);
    }

    /// <summary>A hand on its way to a thigh or from there passes above what lies on it.</summary>
    void ClearLap(Pose pose)
    {
        var clips = Animator.Table.Clips.Clips;
        Fold(clips["foldLeft"], Pose.PinL);
        Fold(clips["foldRight"], Pose.PinR);

        void Fold(Clip arm, int pin) =>
            arm.LayOver(pose, 0, mirrored: false, LapFree * Maths.Clamp01(2 * pose.Channels[pin].Z));
    }

    /// <summary>The thighs stay on the seat, and the head comes forward a little to see.</summary>
    static void LeanBack(Pose pose, float degrees)
    {
        const float UprightLean = 10, HipsPerBackRest = 1.3f, NeckShare = 0.4f;
        var spine = Vector4.Normalize(pose.Channels[(int)Bone.Hips]).AsQuaternion().Turn(Vector3.UnitY);
        var ownLean = Math.Max(0, float.RadiansToDegrees(MathF.Asin(-spine.Z)) - UprightLean);
        var lean = Math.Max(0, degrees * HipsPerBackRest - ownLean);
        Pitch(Bone.Hips, -lean);
        Pitch(Bone.ThighL, lean);
        Pitch(Bone.ThighR, lean);
        Pitch(Bone.Neck, lean * NeckShare);

        void Pitch(Bone bone, float by) => pose.Channels[(int)bone] =
            (Rotations.Euler(new Vector3(by, 0, 0)) * pose.Channels[(int)bone].AsQuaternion()).AsVector4();
    }

    /// <summary>Somebody at ease turns to what they look at with the shoulders too.</summary>
    static void TurnShoulders(Pose pose, Vector3 point, float share)
    {
        const float PerYaw = 0.12f, Most = 9;
        var turn = Rotations.Yaw(Math.Clamp(point.Flat().Yaw() * PerYaw, -Most, Most) * share);
        foreach (var bone in (ReadOnlySpan<Bone>)[Bone.Spine, Bone.Chest])
            pose.Channels[(int)bone] = (turn * pose.Channels[(int)bone].AsQuaternion()).AsVector4();
    }

    void CloseHands(Rig rig, Pose pose)
    {
        for (var side = 0; side < grasps.Length; side++)
        {
            carried[side]?.Lead(rig, pose, side);
            if (grasps[side] is { Thing.IsActive: true } grasp && grasp.Thing.Parent == Socket(Bone.HandL + side))
            {
                grasp.BringToLips(rig, side, pose.Channels[Pose.PinL + side].Y);
                if (Table is { } top) grasp.StandOn(top, rig, side);
                grasp.Close(rig, side);
            }
        }
    }

    void PoseFace(Face posed, Rig rig, Vector3 point, float handAtHead, float seconds)
    {
        var sight = EyesOn is { } seen ? Object.ToLocal(seen) : point;
        var weight = LookWeight * (1 - handAtHead * EyesAtMouth);
        posed.Pose(rig, Cue(canSpeak: handAtHead <= HandAtMouth), sight, weight, seconds);
    }

    FaceCue Cue(bool canSpeak)
    {
        var cue = Animator.Face(Animator.Table.Clips.Expressions[Temper]);
        if (Clock.Time < passing?.Until) cue = cue with { Expression = passing.Value.Expression };
        if (canSpeak && Clock.Time < SpeaksUntil)
            cue = cue with { Mouth = Face.Speaking(SpeaksUntil - Clock.Time, cue.Expression) };
        if (Manner is null) return cue;
        var own = Animator.Table.Clips.Manners[Manner];
        return cue with { Expression = own.GetValueOrDefault(cue.Expression, cue.Expression) };
    }

    void MoveSockets(Rig rig)
    {
        for (var i = 0; i < Sockets.Length; i++)
        {
            var bone = Sockets[i].Bone;
            var (place, turn) = (rig.PlaceOf(bone), rig.TurnOf(bone));
            if (bone is Bone.HandL or Bone.HandR)
            {
                var grip = rig.Physique.Grips[bone - Bone.HandL];
                (place, turn) = (place + Vector3.Transform(grip.Position, turn), turn * grip.Rotation);
            }

            (SocketObjects[i].LocalPosition, SocketObjects[i].LocalRotation) = (place, turn);
        }
    }
}

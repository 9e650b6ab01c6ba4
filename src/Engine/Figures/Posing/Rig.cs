namespace Engine.Figures;

/// <summary>One body in a pose: where each joint is and how each bone is turned, in the figure's own space.</summary>
sealed class Rig(Physique physique)
{
    static readonly Vector3 Smallest = new(0.0001f);

    readonly Vector3[] places = new Vector3[physique.Rest.Length];
    readonly Quaternion[] turns = new Quaternion[physique.Rest.Length];

    public Physique Physique => physique;

    public Vector3 PlaceOf(Bone bone) => places[(int)bone];

    public Quaternion TurnOf(Bone bone) => turns[(int)bone];

    /// <summary>How a bone is turned against the one that it hangs on.</summary>
    public Quaternion OwnTurnOf(Bone bone) => Quaternion.Conjugate(turns[physique.Parent[(int)bone]]) * TurnOf(bone);

    /// <summary>Takes a pose from the hips outwards.</summary>
    public void Take(Pose pose)
    {
        var hips = pose.Channels[Pose.Hips];
        places[0] = Vector3.Lerp(physique.Rest[0], physique.SeatedHips, hips.W) + hips.AsVector3() * physique.Size;
        turns[0] = Vector4.Normalize(pose.Channels[0]).AsQuaternion();
        for (var bone = 1; bone < Pose.Turns; bone++)
            Hang((Bone)bone, Vector4.Normalize(pose.Channels[bone]).AsQuaternion());
    }

    /// <summary>Places a bone on its parent, turned and shifted relative to it.</summary>
    public void Hang(Bone bone, Quaternion turn, Vector3 shift = default)
    {
        var parent = physique.Parent[(int)bone];
        places[(int)bone] = places[parent] + Vector3.Transform(physique.FromParent[(int)bone] + shift, turns[parent]);
        turns[(int)bone] = turns[parent] * turn;
    }

    /// <summary>Turns a hand in the figure's space, where it is; its fingers go with it.</summary>
    public void Turn(Bone hand, Quaternion turn)
    {
        Span<Quaternion> fingers = [default, default, default];
        for (var finger = 0; finger < fingers.Length; finger++) fingers[finger] = OwnTurnOf(hand + 2 + finger * 2);
        turns[(int)hand] = turn;
        for (var finger = 0; finger < fingers.Length; finger++) Hang(hand + 2 + finger * 2, fingers[finger]);
    }

    /// <summary>Turns the head further, in the figure's space; the neck takes a share of it.</summary>
    public void TurnHead(Quaternion further, float neckShare)
    {
        var head = further * TurnOf(Bone.Head);
        turns[(int)Bone.Neck] = Quaternion.Lerp(Quaternion.Identity, further, neckShare) * TurnOf(Bone.Neck);
        Hang(Bone.Head, Quaternion.Conjugate(TurnOf(Bone.Neck)) * head);
    }

    /// <summary>Turns the first bones further, in the figure's space, by a share of each. Arms keep their turns.</summary>
    public void Lean(Quaternion further, ReadOnlySpan<float> shares)
    {
        for (var bone = (int)Bone.Spine; bone < (int)Bone.ThighL; bone++)
        {
            var parent = physique.Parent[bone];
            places[bone] = places[parent] + Vector3.Transform(physique.FromParent[bone], turns[parent]);
            if (bone < shares.Length)
                turns[bone] = Quaternion.Lerp(Quaternion.Identity, further, shares[bone]) * turns[bone];
        }
    }

    /// <summary>Moves the whole body but its feet.</summary>
    public void Shift(Vector3 way)
    {
        var (left, right) = (PlaceOf(Bone.FootL), PlaceOf(Bone.FootR));
        for (var bone = 0; bone < Pose.Turns; bone++) places[bone] += way;
        Reach(Bone.FootL, left);
        Reach(Bone.FootR, right);
    }

    /// <summary>Two-bone reach: bends the limb above a hand or foot to bring it to a place, turned as it was.</summary>
    /// <param name="end">The hand or foot.</param>
    /// <param name="target">Where it comes to lie.</param>
    /// <param name="aim">How far the elbow or knee swings aside meanwhile.</param>
    public void Reach(Bone end, Vector3 target, Vector3 aim = default)
    {
        var (lower, tip) = (physique.Parent[(int)end], places[(int)end]);
        if (Vector3.DistanceSquared(tip, target) < 1e-6f && aim == default) return;
        var upper = physique.Parent[lower];
        var (root, joint) = (places[upper], places[lower]);
        var (upperLength, lowerLength) = (Vector3.Distance(root, joint), Vector3.Distance(joint, tip));

        var way = Vector3.Normalize(target - root);
        var distance = Math.Clamp(Vector3.Distance(root, target), 0.05f, (upperLength + lowerLength) * 0.999f);
        var along = (upperLength * upperLength - lowerLength * lowerLength + distance * distance) / (2 * distance);
        var outward = Across(Across(joint + aim - root, Vector3.Normalize(tip - root)), way);
        var aside = MathF.Sqrt(Math.Max(0, upperLength * upperLength - along * along));
        var newJoint = root + way * along + outward * aside;
        var newTip = root + way * distance;

        turns[upper] = Rotations.FromTo(joint - root, newJoint - root) * turns[upper];
        turns[lower] = Rotations.FromTo(tip - joint, newTip - newJoint) * turns[lower];
        (places[lower], places[(int)end]) = (newJoint, newTip);
        if (end is not (Bone.HandL or Bone.HandR)) return;
        for (var finger = (int)end + 2; finger <= (int)Bone.ThumbR; finger += 2) places[finger] += newTip - tip;
    }

    /// <summary>Elbows and knees turn half as far as the limb below them, which keeps a bent one round.</summary>
    public void RoundJoints()
    {
        for (var side = 0; side < 2; side++)
        {
            Hang(Bone.ElbowL + side, Quaternion.Lerp(Quaternion.Identity, OwnTurnOf(Bone.ForeArmL + side), 0.5f));
            Hang(Bone.KneeL + side, Quaternion.Lerp(Quaternion.Identity, OwnTurnOf(Bone.ShinL + side), 0.5f));
        }
    }

    /// <summary>
    /// Writes every bone's way from rest to pose. Unused mouths and an unworn belt shrink to nothing.
    /// </summary>
    public void Write(Matrix4x4[] matrices, Bone mouth, bool wearsBelt)
    {
        for (var bone = 0; bone < places.Length; bone++)
        {
            var isShown = bone < (int)Bone.MouthSoft || bone == (int)mouth || (bone >= (int)Bone.Belt && wearsBelt);
            var matrix = isShown ? Matrix4x4.CreateFromQuaternion(turns[bone]) : Matrix4x4.CreateScale(Smallest);
            var place = isShown ? places[bone] : places[physique.Parent[bone]];
            matrix.Translation = place - Vector3.TransformNormal(physique.Rest[bone], matrix);
            matrices[physique.SkinIndex[bone]] = matrix;
        }
    }

    /// <summary>The direction in which a vector leaves an axis.</summary>
    static Vector3 Across(Vector3 vector, Vector3 axis)
    {
        var rest = vector - axis * Vector3.Dot(vector, axis);
        return rest.LengthSquared() > 1e-10f ? Vector3.Normalize(rest) : Vector3.UnitZ;
    }
}

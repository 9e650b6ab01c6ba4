using Engine.Ways;

namespace Engine.Figures;

/// <summary>Turns the ground that an object really covers into steps, so that no foot slides at any speed.</summary>
sealed class Gait
{
    /// <summary>Metres a second above which a move is a jump to another place and takes no steps.</summary>
    const float Fastest = 5;

    /// <summary>Metres a second that are no walk.</summary>
    const float Standstill = 0.02f;

    /// <summary>Below this share of a clip's speed, steps get shorter instead of slower.</summary>
    const float SlowestFullStride = 0.55f;

    /// <summary>Per second: how quickly the stride follows a change of speed.</summary>
    const float Readiness = 12;

    /// <summary>The same for the step aside, which bends and leans the whole body.</summary>
    const float AsideReadiness = 5;

    /// <summary>Metres that somebody turned along a row goes backwards before turning round.</summary>
    const float Backwards = 0.35f;

    /// <summary>Seconds in which somebody who went to one side leans over to the other.</summary>
    const float TurnSeconds = 0.4f;

    Vector3? lastPlace;
    float aheadTime, asideTime, aheadShare, asideShare, rightShare, wentBack;
    bool goesRight;

    /// <summary>Lets the next move count from wherever the object is then.</summary>
    public void Forget() => (lastPlace, aheadShare, asideShare) = (null, 0, 0);

    /// <param name="walker">What is moved.</param>
    /// <param name="playback">Its state has the walks.</param>
    /// <param name="size">Of the body, against the one for which the clips are made.</param>
    /// <param name="seconds">Since the last call.</param>
    public void Advance(SceneObject walker, in Playback playback, float size, float seconds)
    {
        var state = playback.State;
        if (state.Ahead is null && state.Aside is null)
        {
            lastPlace = null;
            return;
        }

        // A table's sides are made for somebody with the aisle on the right, which is where one gets up to go.
        if (lastPlace is null)
            (goesRight, rightShare, asideShare) =
                (!playback.IsMirrored, playback.IsMirrored ? 0 : 1, IsHemmedIn(walker, state) ? 1 : 0);

        // Measured against the parent: whoever stands on something that moves takes no steps.
        var moved = walker.LocalPosition - (lastPlace ?? walker.LocalPosition);
        lastPlace = walker.LocalPosition;
        var velocity = Vector3.Transform(moved, Quaternion.Conjugate(walker.LocalRotation)) / seconds;
        if (velocity.Length() > Fastest) return;

        velocity /= size;
        var isAside = state.Aside is not null && MathF.Abs(velocity.X) > 1.5f * MathF.Abs(velocity.Z);
        var isHemmedIn = IsHemmedIn(walker, state);
        if (isAside && IsTurningRound(velocity.X * seconds, isHemmedIn)) goesRight = !goesRight;
        rightShare = Maths.MoveTowards(rightShare, goesRight ? 1 : 0, asideShare > 0 ? seconds / TurnSeconds : 1);
        var aside = !isAside ? 0 : goesRight ? velocity.X : -velocity.X;
        var ahead = MathF.CopySign(new Vector2(velocity.X, velocity.Z).Length(), velocity.Z);
        Step(state.Ahead, isAside ? 0 : ahead, seconds, Readiness, ref aheadTime, ref aheadShare);
        if (isHemmedIn) Shuffle(state.Aside!, aside, seconds);
        else Step(state.Aside, aside, seconds, AsideReadiness, ref asideTime, ref asideShare);
    }

    public void LayOver(Pose pose, Clip? ahead, Clip? aside)
    {
        if (aheadShare > 0) ahead?.LayOver(pose, aheadTime, mirrored: false, aheadShare);
        if (asideShare > 0 && rightShare < 1) aside?.LayOver(pose, asideTime, mirrored: false, asideShare);
        if (asideShare > 0 && rightShare > 0)
            aside?.LayOver(pose, asideTime, mirrored: true, asideShare * Maths.SmoothStep(rightShare));
    }

    /// <summary>Whether it goes the other way along a row, and not only makes room for somebody.</summary>
    bool IsTurningRound(float metres, bool isHemmedIn)
    {
        wentBack = metres > 0 == goesRight ? 0 : wentBack + MathF.Abs(metres);
        return wentBack > (isHemmedIn ? Backwards : 0);
    }

    /// <summary>Whether it stands where nobody can turn, and so has to stay in the pose of the step aside.</summary>
    static bool IsHemmedIn(SceneObject walker, State state) =>
        state.Aside is not null && WayMap.Current.IsHemmedIn(Ground.Of(walker.Position));

    /// <summary>
    /// Keeps the pose of the step aside at any speed. Who stops puts down the foot that is in the air, which a step does
    /// at its beginning and in its middle.
    /// </summary>
    void Shuffle(Clip clip, float speed, float seconds)
    {
        asideShare += (1 - asideShare) * Math.Min(1, Readiness * seconds);
        asideTime = MathF.Abs(speed) < Standstill
            ? Maths.MoveTowards(asideTime, MathF.Ceiling(asideTime * 2) / 2, seconds)
            : (asideTime + speed / clip.Speed * seconds / clip.Length) % 1;
    }

    static void Step(Clip? clip, float speed, float seconds, float readiness, ref float time, ref float share)
    {
        if (clip is null) return;
        var pace = speed / clip.Speed;
        var stride = Math.Min(1, MathF.Abs(pace) / SlowestFullStride);
        share += (stride - share) * Math.Min(1, readiness * seconds);
        if (MathF.Abs(stride - share) < 0.002f) share = stride;
        if (stride > 0.01f) time = (time + pace / stride * seconds / clip.Length) % 1;
    }
}

using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Gives a hand's pose in the world, or nothing once its work is done.</summary>
public delegate (Vector3 Position, Quaternion Rotation)? HandWork();

/// <summary>One hand of the player: it comes up from below the picture, does its work and goes down again.</summary>
sealed class HandAtWork(CrewHand hand, Foreground foreground, Vector3 rest)
{
    /// <summary>Seconds of the way up, and of the way down.</summary>
    const float ComingSeconds = 0.12f, LeavingSeconds = 0.25f;

    /// <summary>Metres below the eyes at which a hand on its way back has left the picture.</summary>
    const float OutOfSight = -0.7f;

    /// <summary>
    /// Metres from the eyes to which it reaches, and to which it hands something over. Beyond, things move by
    /// themselves.
    /// </summary>
    const float ArmsLength = 1, GivingLength = 1.3f;

    /// <summary>How an empty hand comes back, in line with its arm.</summary>
    static readonly Quaternion Relaxed = Rotations.Euler(-50, -15, 0);

    HandWork? work;
    Func<bool> isBeforeEyes = static () => false;
    (Vector3 Position, Quaternion Rotation) pose, start;

    /// <summary>Where it held the thing before it handed it over. It goes back that way, past the same faces.</summary>
    Vector3? cameFrom;

    /// <summary>How it is closed once it is there.</summary>
    HandHold grip;

    float share;

    /// <summary>What it holds or hands over. A hand without a thing can turn to something else at any time.</summary>
    public SceneObject? Thing { get; private set; }

    /// <summary>Whether it has arrived where it works.</summary>
    public bool IsThere => work is not null && share == 1;

    /// <summary>Whether it does nothing, or is on its way down.</summary>
    public bool IsIdle => work is null;

    bool IsAtRest => !hand.Object.IsActiveSelf;

    /// <param name="hold">How it is closed.</param>
    /// <param name="thing">What it holds.</param>
    /// <param name="isBeforeEyes">Whether both are before the scene. Further off, seats hide them.</param>
    /// <param name="next">Where to be.</param>
    public void Begin(HandHold hold, SceneObject? thing, Func<bool> isBeforeEyes, HandWork next)
    {
        if (IsAtRest && next() is var (_, turn))
            pose = (rest, Quaternion.Conjugate(hand.Object.Parent!.Rotation) * turn);
        bool isNew = work is null || thing is null || thing != Thing;
        cameFrom = isNew ? null : pose.Position;
        if (isNew) (start, share) = (pose, 0);
        (work, Thing, grip, this.isBeforeEyes) = (next, thing, hold, isBeforeEyes);
        Shape(thing is null || share == 1 ? hold : HandHold.Open);
        hand.Object.SetActive(true);
    }

    /// <summary>Places it for the picture.</summary>
    public void Follow(SceneObject eyes)
    {
        if (IsAtRest) return;
        if (work?.Invoke() is var (position, rotation))
        {
            var (way, turn) = (eyes.ToLocal(position), Quaternion.Conjugate(eyes.Rotation) * rotation);
            float reach = cameFrom is null ? ArmsLength : GivingLength;
            GoOn(way * MathF.Min(1, reach / way.Length()), turn, ComingSeconds, Ease.InOutSine);
            if (share == 1) Shape(grip);
            foreground.Enabled = isBeforeEyes();
        }
        else
        {
            if (work is not null) (work, Thing, start, share) = (null, null, pose, 0);
            // A thumb stays up until it is out of sight, and a hand from a trolley's bar sinks without a wave.
            if (grip is not (HandHold.Thumb or HandHold.Fist)) Shape(HandHold.Open);
            var end = cameFrom is { } past ? past with { Y = OutOfSight }
                : grip == HandHold.Fist ? start.Position with { Y = OutOfSight } : rest;
            GoOn(end, cameFrom is null ? start.Rotation : Relaxed, LeavingSeconds, Ease.OutQuad, cameFrom);
            foreground.Enabled |= pose.Position.Length() < PlayerHands.BeforeSeats;
            if (share == 1) hand.Object.SetActive(false);
        }
        hand.Object.SetPose(eyes.ToWorld(pose.Position), eyes.Rotation * pose.Rotation);
        hand.ReachForShoulder();
    }

    /// <summary>Asked for in every frame, it only touches the models when something changes.</summary>
    void Shape(HandHold hold)
    {
        if (hand.Hold != hold) hand.Hold = hold;
    }

    /// <param name="past">Where the way bends, if it is not straight.</param>
    void GoOn(Vector3 position, Quaternion rotation, float seconds, Ease ease, Vector3? past = null)
    {
        share = Maths.MoveTowards(share, 1, Clock.Delta / seconds);
        float eased = ease.At(share);
        var corner = past ?? Vector3.Lerp(start.Position, position, 0.5f);
        pose = (Transit.Bend(start.Position, corner, position, eased),
            Quaternion.Slerp(start.Rotation, rotation, eased));
    }
}

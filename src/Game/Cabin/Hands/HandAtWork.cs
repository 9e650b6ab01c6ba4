using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Gives a hand's pose in the world, or nothing once its work is done.</summary>
public delegate (Vector3 Position, Quaternion Rotation)? HandWork();

/// <summary>
/// One hand of the player. It comes up from below the picture, does its work, and drops out of the picture again as
/// soon as it has nothing to do.
/// </summary>
sealed class HandAtWork(CrewHand hand, Foreground foreground)
{
    /// <summary>Seconds of the way to its work.</summary>
    public const float ComingSeconds = 0.13f;

    const float LeavingSeconds = 0.2f;

    /// <summary>Its height from the eyes, in metres, once it has left the picture.</summary>
    const float OutOfSight = -0.7f;

    /// <summary>Metres from the eyes to which it reaches. Beyond, things move by themselves.</summary>
    const float ArmsLength = 1.3f;

    HandWork? work;
    Func<bool> isBeforeEyes = static () => false;
    (Vector3 Position, Quaternion Rotation) pose, start;
    float share;

    /// <summary>What it holds or hands over. A hand without a thing can turn to something else at any time.</summary>
    public SceneObject? Thing { get; private set; }

    /// <summary>Whether it has arrived where it works.</summary>
    public bool IsThere => work is not null && share == 1;

    /// <summary>Whether it is out of the picture, with nothing to do.</summary>
    public bool IsAtRest => !hand.Object.IsActiveSelf;

    /// <param name="hold">How it is closed.</param>
    /// <param name="thing">What it holds.</param>
    /// <param name="isBeforeEyes">Whether both are before the scene. Further off, seats hide them.</param>
    /// <param name="next">Where to be.</param>
    /// <param name="isThere">Whether it is there at once.</param>
    public void Begin(
        HandHold hold, SceneObject? thing, Func<bool> isBeforeEyes, HandWork next, bool isThere = false)
    {
        if (IsAtRest && next() is var (position, rotation))
        {
            var eyes = hand.Object.Parent!;
            pose = (Below(eyes.ToLocal(position)), Quaternion.Conjugate(eyes.Rotation) * rotation);
        }
        if (work is null || thing is null || thing != Thing) (start, share) = (pose, isThere ? 1 : 0);
        (work, Thing, this.isBeforeEyes) = (next, thing, isBeforeEyes);
        hand.Hold = hold;
        hand.Object.SetActive(true);
    }

    /// <summary>Places it for the picture.</summary>
    public void Follow(SceneObject eyes)
    {
        if (IsAtRest) return;
        if (work?.Invoke() is var (position, rotation))
        {
            var place = eyes.ToLocal(position);
            place *= MathF.Min(1, ArmsLength / place.Length());
            Approach(place, Quaternion.Conjugate(eyes.Rotation) * rotation, ComingSeconds);
            foreground.Enabled = isBeforeEyes();
        }
        else
        {
            if (work is not null) (work, Thing, start, share) = (null, null, pose, 0);
            Approach(Below(start.Position), start.Rotation, LeavingSeconds);
            foreground.Enabled |= pose.Position.Length() < PlayerHands.BeforeSeats;
            if (share == 1) hand.Object.SetActive(false);
        }
        hand.Object.SetPose(eyes.ToWorld(pose.Position), eyes.Rotation * pose.Rotation);
        hand.ReachForShoulder();
    }

    /// <summary>Out of the picture, straight below a place in it.</summary>
    static Vector3 Below(Vector3 place) => place with { Y = OutOfSight };

    void Approach(Vector3 place, Quaternion turn, float seconds)
    {
        share = Maths.MoveTowards(share, 1, Clock.Delta / seconds);
        float eased = Ease.OutQuad.At(share);
        pose = (Vector3.Lerp(start.Position, place, eased), Quaternion.Slerp(start.Rotation, turn, eased));
    }
}

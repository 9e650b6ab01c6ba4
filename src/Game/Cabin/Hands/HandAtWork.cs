using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Gives a hand's pose in the world, or nothing once its work is done.</summary>
public delegate (Vector3 Position, Quaternion Rotation)? HandWork();

/// <summary>One hand of the player: it comes up from below the picture, does its work and goes down again.</summary>
sealed class HandAtWork(CrewHand hand, Foreground foreground, Vector3 rest)
{
    /// <summary>Seconds of the way up, and of the way down.</summary>
    const float ComingSeconds = 0.12f, LeavingSeconds = 0.25f;

    /// <summary>Metres from the eyes to which it reaches. What is further off moves on by itself.</summary>
    const float ArmsLength = 1.1f;

    HandWork? work;
    (Vector3 Position, Quaternion Rotation) pose;
    float share;

    public CrewHand Hand => hand;

    /// <summary>What it holds or hands over.</summary>
    public SceneObject? Thing { get; private set; }

    /// <summary>Whether nothing is seen of it.</summary>
    public bool IsAtRest => work is null && share == 0;

    /// <summary>Whether it has arrived where it works.</summary>
    public bool IsThere => work is not null && share == 1;

    /// <param name="hold">How it is closed.</param>
    /// <param name="thing">What it holds.</param>
    /// <param name="isBeforeEyes">Whether both are before the scene. Further off, seats hide them.</param>
    /// <param name="next">Where to be.</param>
    public void Begin(HandHold hold, SceneObject? thing, bool isBeforeEyes, HandWork next)
    {
        (work, Thing, hand.Hold, foreground.Enabled) = (next, thing, hold, isBeforeEyes);
        hand.Object.SetActive(true);
    }

    /// <summary>Places it for the picture.</summary>
    public void Follow(SceneObject eyes)
    {
        if (IsAtRest) return;
        if (work?.Invoke() is var (position, rotation))
        {
            var way = eyes.ToLocal(position);
            pose = (way * MathF.Min(1, ArmsLength / way.Length()), Quaternion.Conjugate(eyes.Rotation) * rotation);
            share = Maths.MoveTowards(share, 1, Clock.Delta / ComingSeconds);
        }
        else
        {
            if (work is not null) (work, Thing, hand.Hold) = (null, null, HandHold.Open);
            share = Maths.MoveTowards(share, 0, Clock.Delta / LeavingSeconds);
            if (share == 0) hand.Object.SetActive(false);
        }
        var place = Vector3.Lerp(rest, pose.Position, Ease.InOutSine.At(share));
        hand.Object.SetPose(eyes.ToWorld(place), eyes.Rotation * pose.Rotation);
        hand.ReachForShoulder();
    }
}

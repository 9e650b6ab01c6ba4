using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>What a hand does as the player uses something.</summary>
public enum HandGesture
{
    None,

    /// <summary>It reaches out and gives a push.</summary>
    Push,

    /// <summary>It says hello or goodbye.</summary>
    Wave,
}

// Hands that hold nothing.
public sealed partial class PlayerHands
{
    /// <summary>Seconds until a hand is at what it pushes: until then, that is not seen to move.</summary>
    public const float SecondsToPush = HandAtWork.ComingSeconds;

    const float PushSeconds = 0.2f, WaveSeconds = 0.9f, WavesPerSecond = 2, WaveDegrees = 14, ThumbSeconds = 1.2f;

    /// <summary>
    /// Metres from the eyes within which a hand is seen to push. What is further off, such as a window's shade, lies
    /// behind guests, and the arm would cross their faces.
    /// </summary>
    const float FarthestPush = 1.6f;

    /// <summary>Metres from the eyes to where the right arm comes from.</summary>
    static readonly Vector3 Shoulder = new(0.4f, -0.45f, 0.05f);

    /// <summary>How the right hand is raised, seen from the eyes.</summary>
    [Authored] HandPlace hello = null!, thumbUp = null!;

    /// <summary>Whether the right hand holds something, so that the left one makes the gestures.</summary>
    bool IsRightBusy => rights.Exists(static hand => hand.Thing is not null);

    /// <summary>Makes the gesture that goes with using something.</summary>
    public void Make(HandGesture gesture, SceneObject with)
    {
        if (gesture == HandGesture.Push) Push(with.Get<Shape>()?.Bounds.Center ?? with.Position);
        else if (gesture == HandGesture.Wave) Raise(hello, WaveSeconds, WaveDegrees);
    }

    /// <summary>Tells somebody that all is well.</summary>
    public void ShowThumb() => Raise(thumbUp, ThumbSeconds, swing: 0);

    void Push(Vector3 point)
    {
        if (Vector3.Distance(point, Object.Position) > FarthestPush) return;
        bool isLeft = IsRightBusy || IsCurtainBefore(Shoulder);
        if (isLeft && IsCurtainBefore(Shoulder with { X = -Shoulder.X })) return;
        float end = Clock.Time + PushSeconds;
        var turn = Rotations.Look(point - Object.Position);
        HandFor(null, isLeft ? lefts : rights).Begin(
            HandHold.Open, null, static () => false, () => Clock.Time < end ? (point, turn) : null);

        // What lies in a wall itself, such as a door, is pushed all the same.
        bool IsCurtainBefore(Vector3 shoulder) =>
            Partitions.LieBetween(Object.ToWorld(shoulder), point) && !Partitions.LieBetween(Object.Position, point);
    }

    void Raise(HandPlace raised, float seconds, float swing)
    {
        float start = Clock.Time;
        bool isLeft = IsRightBusy;
        if (isLeft) raised = raised.InOtherHand();
        HandFor(null, isLeft ? lefts : rights).Begin(raised.Hold, null, static () => true, () =>
        {
            float time = Clock.Time - start;
            if (time >= seconds) return null;
            var (position, rotation) = raised.On(Object, Object.Rotation);
            var wave = Rotations.About(Object.Forward, swing * MathF.Sin(time * WavesPerSecond * MathF.Tau));
            return (position, wave * rotation);
        });
    }
}

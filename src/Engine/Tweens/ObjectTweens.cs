namespace Engine;

/// <summary>Tweens of an object's pose. Each starts from where the object is when its time comes.</summary>
public static class ObjectTweens
{
    public static Tween TweenMove(this SceneObject thing, Vector3 to, float seconds) =>
        Tween.To(thing, () => thing.Position, value => thing.Position = value, to, seconds, Vector3.Lerp);

    public static Tween TweenLocalMove(this SceneObject thing, Vector3 to, float seconds) =>
        Tween.To(thing, () => thing.LocalPosition, value => thing.LocalPosition = value, to, seconds, Vector3.Lerp);

    public static Tween TweenScale(this SceneObject thing, Vector3 to, float seconds) =>
        Tween.To(thing, () => thing.LocalScale, value => thing.LocalScale = value, to, seconds, Vector3.Lerp);

    public static Tween TweenScale(this SceneObject thing, float to, float seconds) =>
        thing.TweenScale(new Vector3(to), seconds);

    /// <summary>Grows from nothing to its full size, overshooting a little.</summary>
    public static Tween PopIn(this SceneObject thing)
    {
        thing.LocalScale = Vector3.Zero;
        return thing.TweenScale(1, 0.25f).Eased(Ease.OutBack);
    }

    /// <summary>Turns the shortest way to a rotation in the world.</summary>
    public static Tween TweenRotation(this SceneObject thing, Quaternion to, float seconds) =>
        Tween.To(thing, () => thing.Rotation, value => thing.Rotation = value, to, seconds, Quaternion.Slerp);

    /// <summary>Turns the shortest way to a local rotation.</summary>
    public static Tween TweenLocalRotation(this SceneObject thing, Quaternion to, float seconds) =>
        Tween.To(thing, () => thing.LocalRotation, value => thing.LocalRotation = value, to, seconds, Quaternion.Slerp);

    /// <summary>Turns by angles as plain numbers: from 0 to 720 is two full turns.</summary>
    public static Tween TweenLocalEuler(this SceneObject thing, Vector3 to, float seconds) =>
        Tween.To(thing, () => thing.LocalEuler, value => thing.LocalEuler = value, to, seconds, Vector3.Lerp);

    /// <summary>Swells by an amount and swings back to the scale it had.</summary>
    public static Tween TweenPunchScale(this SceneObject thing, Vector3 punch, float seconds, int swings = 3) =>
        Tween.To(thing, () => thing.LocalScale, value => thing.LocalScale = value, punch, seconds, Punching(swings));

    /// <summary>Trembles about its place, less and less, and ends there.</summary>
    public static Tween TweenShake(this SceneObject thing, Vector3 strength, float seconds, float perSecond) =>
        Tween.To(thing, () => thing.LocalPosition, value => thing.LocalPosition = value, strength, seconds,
            Shaking(seconds * perSecond));

    static Func<Vector3, Vector3, float, Vector3> Punching(int swings) => (rest, punch, share) =>
        rest + punch * (MathF.Sin(share * swings * MathF.PI) * (1 - share));

    // Three waves whose lengths never line up look random and need no random numbers.
    static Func<Vector3, Vector3, float, Vector3> Shaking(float swings) => (rest, strength, share) =>
        rest + strength * (1 - share) * Vector3.Sin(new Vector3(1, 1.37f, 0.79f) * (share * swings * MathF.PI));
}

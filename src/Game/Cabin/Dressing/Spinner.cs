namespace Sunmerra.Cabin;

/// <summary>Turns its object for ever, like a fan.</summary>
public sealed class Spinner : Component
{
    /// <summary>Degrees a second about each of its own axes.</summary>
    [Authored] Vector3 speed = new(0, 90, 0);

    protected override void Step() =>
        Object.LocalRotation = Quaternion.Normalize(Object.LocalRotation * Rotations.Euler(speed * Clock.Delta));
}

using Engine.Bodies;

namespace Sunmerra.Passengers;

/// <summary>
/// Shrinks the shape that the crosshair finds to head and chest while its passenger sits. Nothing hides a target, so
/// the legs and the air above would be hit through the people in front.
/// </summary>
public sealed class SeatedAim : Component
{
    /// <summary>The capsule's middle in the seat.</summary>
    [Authored] Vector3 center = new(0, 1.07f, -0.03f);

    /// <summary>Its height there, in metres.</summary>
    [Authored(Min = 0)] float height = 0.85f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] CapsuleShape shape = null!;

    (Vector3 Center, float Height) standing;
    bool isSeated;

    protected override void OnCreate() => standing = (shape.Center, shape.Height);

    protected override void Step()
    {
        if (passenger.IsSitting == isSeated) return;
        isSeated = passenger.IsSitting;
        (shape.Center, shape.Height) = isSeated ? (center, height) : standing;
    }
}

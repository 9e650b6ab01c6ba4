using Engine.Bodies;

namespace Sunmerra.Passengers;

/// <summary>
/// Shrinks the shape that the crosshair finds to head and chest while its passenger sits. Nothing hides a target, so
/// the legs and the air above would be hit through the people in front.
/// </summary>
public sealed class SeatedAim : Component
{
    /// <summary>The capsule's middle in the seat.</summary>
    [Authored] Vector3 center = new(0, 1.1f, -0.03f);

    /// <summary>Its height there, in metres.</summary>
    [Authored(Min = 0)] float height = 0.75f;

    /// <summary>Its radius there: hardly more than a head's.</summary>
    [Authored(Min = 0)] float radius = 0.16f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] CapsuleShape shape = null!;

    (Vector3 Center, float Height, float Radius) standing;
    bool isSeated;

    /// <summary>Takes a seated passenger away from the crosshair while somebody else is in the way.</summary>
    public void Mask(bool isBehindSomebody) => shape.IsMasked = isBehindSomebody && isSeated;

    protected override void OnDisable() => Mask(false);

    protected override void OnCreate() => standing = (shape.Center, shape.Height, shape.Radius);

    protected override void Step()
    {
        if (passenger.IsSitting == isSeated) return;
        isSeated = passenger.IsSitting;
        (shape.Center, shape.Height, shape.Radius) = isSeated ? (center, height, radius) : standing;
    }
}

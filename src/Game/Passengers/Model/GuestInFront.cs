using Engine.Bodies;
using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// The crosshair picks through people. So while it rests on the head or chest of a seated guest, those who sit
/// further off mask their shapes. The shield is smaller than the body, so whoever can be seen can be picked.
/// </summary>
public sealed class GuestInFront : Component
{
    /// <summary>Balls inside a body: a joint, the metres from there up to the middle, and the radius.</summary>
    static readonly (Bone Joint, float Rise, float Radius)[] Shield =
        [(Bone.Head, 0.17f, 0.14f), (Bone.Neck, 0, 0.06f), (Bone.Chest, 0, 0.13f)];

    /// <summary>Metres from the eyes beyond which nobody is within reach.</summary>
    const float Range = 3.5f;

    bool isMasking;

    /// <summary>The seated guest whose head or chest a line of sight meets first.</summary>
    public static NpcPassenger? On(Ray sight)
    {
        (NpcPassenger? Guest, float Distance) first = (null, Range);
        foreach (var guest in NpcSpawner.Boarded)
        {
            if (!guest.IsActive || !guest.IsSitting) continue;
            float distance = Ground.Distance(sight.Origin, guest.Object.Position);
            if (distance < first.Distance && Meets(sight, guest.Object.Require<Figure>())) first = (guest, distance);
        }
        return first.Guest;
    }

    protected override void LateStep()
    {
        // A free pointer clicks on people wherever the crosshair is.
        var eyes = Input.IsCaptured ? Camera.Main?.Object : null;
        var front = eyes is null ? null : On(new Ray(eyes.Position, eyes.Forward));
        if (front is null && !isMasking) return;

        isMasking = front is not null;
        foreach (var guest in NpcSpawner.Boarded)
            guest.Object.Get<SeatedAim>()?.Mask(front is not null && IsBehind(guest, front, eyes!.Position));
    }

    static bool IsBehind(NpcPassenger guest, NpcPassenger front, Vector3 eyes) =>
        Ground.Distance(eyes, guest.Object.Position) > Ground.Distance(eyes, front.Object.Position);

    static bool Meets(Ray sight, Figure body)
    {
        foreach (var (joint, rise, radius) in Shield)
        {
            var middle = body.PlaceOf(joint) + Vector3.UnitY * rise;
            float along = Vector3.Dot(middle - sight.Origin, sight.Direction);
            if (along > 0 && Vector3.Distance(sight.At(along), middle) < radius) return true;
        }
        return false;
    }
}

/// <summary>
/// Shrinks the shape that the crosshair finds to head and chest while its passenger sits, and moves it with them.
/// Nothing hides a target, so the legs and the air above would be hit through the people in front.
/// </summary>
public sealed class SeatedAim : Component
{
    /// <summary>About which a body leans back.</summary>
    static readonly Vector3 Hips = new(0, 0.5f, 0);

    /// <summary>The capsule's middle in an upright seat.</summary>
    [Authored] Vector3 center = new(0, 1.1f, -0.03f);

    /// <summary>Its height there, in metres.</summary>
    [Authored(Min = 0)] float height = 0.75f;

    /// <summary>Its radius there: hardly more than a head's.</summary>
    [Authored(Min = 0)] float radius = 0.16f;

    [Child(".")] NpcPassenger passenger = null!;
    [Child(".")] Figure figure = null!;
    [Child(".")] CapsuleShape shape = null!;

    (Vector3 Center, float Height, float Radius) standing;
    bool isSeated;
    float recline, raised;

    /// <summary>Takes a seated passenger away from the crosshair while somebody else is in the way.</summary>
    public void Mask(bool isBehindSomebody) => shape.IsMasked = isBehindSomebody && isSeated;

    protected override void OnDisable() => Mask(false);

    protected override void OnCreate() => standing = (shape.Center, shape.Height, shape.Radius);

    protected override void Step()
    {
        if ((passenger.IsSitting, figure.Recline, figure.Raised) == (isSeated, recline, raised)) return;
        (isSeated, recline, raised) = (passenger.IsSitting, figure.Recline, figure.Raised);
        var leaning = Hips + Rotations.Euler(-recline, 0, 0).Turn(center - Hips) + Vector3.UnitY * raised;
        (shape.Center, shape.Height, shape.Radius) = isSeated ? (leaning, height, radius) : standing;
    }
}

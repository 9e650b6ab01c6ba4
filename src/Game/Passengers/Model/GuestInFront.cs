using Engine.Bodies;
using Engine.Figures;
using Sunmerra.Cabin;

namespace Sunmerra.Passengers;

/// <summary>
/// Looks and presses pick through people. So when one meets the upper body of a seated guest, those who sit further off
/// mask their shapes and, if that guest waits for the player, so do those nearer: she looks past them, but their shapes
/// reach further than they do. The shield is smaller than the body, so whoever can be seen can be picked.
/// </summary>
public sealed class GuestInFront : Component
{
    /// <summary>Balls inside a body: a joint, the metres from there up to the middle, and the radius.</summary>
    static readonly (Bone Joint, float Rise, float Radius)[] Shield =
    [
        (Bone.Head, 0.15f, 0.13f), (Bone.Chest, 0.04f, 0.15f), (Bone.UpperArmL, 0, 0.08f), (Bone.UpperArmR, 0, 0.08f),
    ];

    /// <summary>Metres from the eyes beyond which nobody is within reach.</summary>
    const float Range = 3.5f;

    [Child(".")] Interactor hands = null!;

    bool isMasking;

    /// <summary>The seated guest whose upper body a line of sight meets first.</summary>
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

    protected override void OnCreate() => hands.OnAiming += MaskOthers;

    void MaskOthers(Ray sight)
    {
        var front = On(sight);
        if (front is null && !isMasking) return;

        isMasking = front is not null;
        BaseObject? point = front?.PaymentPoint is { Enabled: true } payment ? payment : front?.Interactable;
        bool isWaiting = point?.IsInteractable() == true;
        foreach (var guest in NpcSpawner.Boarded)
            guest.Object.Get<SeatedAim>()?.Mask(
                front is not null && guest != front && (isWaiting || IsBehind(guest, front, sight.Origin)));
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

    /// <summary>Takes a seated passenger away from the crosshair while somebody else is meant.</summary>
    public void Mask(bool isSomebodyElseMeant) => shape.IsMasked = isSomebodyElseMeant && isSeated;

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

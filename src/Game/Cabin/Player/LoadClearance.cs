using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>
/// Sits on the anchor of what the body carries, and draws it in as far as it would reach into a wall or a seat.
/// </summary>
public sealed class LoadClearance : Component
{
    /// <summary>Metres of the ball that feels ahead. Slimmer than the player, it starts clear of everything.</summary>
    const float FeelerRadius = 0.17f;

    /// <summary>Metres a second. The load gives way faster than anybody runs, and comes back gently.</summary>
    const float InwardSpeed = 8, OutwardSpeed = 2;

    readonly List<ShapeHit> hits = [];

    protected override void LateStep()
    {
        float present = -Object.LocalPosition.Z;
        float wanted = Interactor.Instance.GetHeldObject() is { KeepWorldPosition: true } load ? Overreach(load) : 0;
        if (wanted == present) return;

        float speed = wanted > present ? InwardSpeed : OutwardSpeed;
        float drawnIn = Maths.MoveTowards(present, wanted, speed * Clock.Delta);
        Object.LocalPosition = Object.LocalPosition with { Z = -drawnIn };
    }

    /// <summary>Metres by which the load's front is too far ahead. The ball's radius is room for its corners.</summary>
    float Overreach(HoldableObject load)
    {
        if (load.Object.Get<BoxShape>() is not { } box) return 0;

        var middle = load.HeldPosition + box.Center;
        float reach = middle.Z + box.Size.Z / 2;
        var ahead = new Ray(Object.ToWorld(middle with { Z = -Object.LocalPosition.Z }), Object.Forward);
        Shapes.CastSphere(ahead, FeelerRadius, reach, hits, Layer.Default);
        foreach (var hit in hits)
            if (hit.Distance > 0 && !hit.Shape.Object.IsInside(load.Object))
                return reach - hit.Distance;
        return 0;
    }
}

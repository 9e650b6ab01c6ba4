using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>
/// Sits on the anchor of what the body carries, and draws it in as far as it would reach into a wall or a seat.
/// A load on wheels can come in only so far before it is out of sight, so there it stops the player.
/// </summary>
public sealed class LoadClearance : Component
{
    /// <summary>Metres of the ball that feels ahead. Slimmer than the player, it starts clear of everything.</summary>
    const float FeelerRadius = 0.17f;

    /// <summary>Metres a second. The load gives way faster than anybody runs, and comes back gently.</summary>
    const float InwardSpeed = 8, OutwardSpeed = 2;

    /// <summary>Metres by which a load on wheels gives way before the player has to.</summary>
    const float WheeledPlay = 0.25f;

    readonly List<ShapeHit> hits = [];
    Vector3? stopNormal;

    /// <summary>The part of a step that does not press a load on wheels into what it has run against.</summary>
    public Vector3 FilterMove(Vector3 step) =>
        stopNormal is { } normal ? step - normal * MathF.Min(0, Vector3.Dot(step, normal)) : step;

    protected override void LateStep()
    {
        stopNormal = null;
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
        {
            if (hit.Distance <= 0 || hit.Shape.Object.IsInside(load.Object)) continue;
            if (load.HeldPosition.Y == 0 && reach - hit.Distance > WheeledPlay) stopNormal = hit.Normal.FlatDirection();
            return reach - hit.Distance;
        }
        return 0;
    }
}

namespace Sunmerra.Cabin;

/// <summary>Keeps a pushed cart on the rail of the aisle in which its pusher walks.</summary>
static class AisleRail
{
    const float AisleAlignTolerance = 0.05f;

    /// <summary>Where a cart may go that wants to reach a target.</summary>
    public static Vector3 Constrain(Vector3 cart, Vector3 target, Vector3 pusher)
    {
        if (MovementRestrictionZone.All.Count == 0) return target;
        if (MovementRestrictionZone.At(pusher) is not { } zone) return target with { X = pusher.X };

        bool isInOtherAisle = MathF.Abs(cart.X - zone.RailX) > AisleAlignTolerance
            && MovementRestrictionZone.At(cart) is { } other
            && other != zone && (other.Aisle is null || other.Aisle != zone.Aisle);
        return isInOtherAisle ? cart with { Y = target.Y } : target with { X = zone.RailX };
    }
}

using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Tests.Flights;

namespace Tests.Cabin;

/// <summary>Places to walk to or to put something. Those on a guest are reached through the guest.</summary>
class PlaceHandling : Handling
{
    public override bool Covers(BaseObject thing) => thing is WalkMarker or ReleaseAreaGrid;

    public override bool CallsForAttention(BaseObject thing) => thing is ReleaseAreaGrid
        ? thing.IsMarked && (Hands.IsBusy || InteractionAvailability.OffersAdPath(thing))
            && thing.Object.GetInParents<NpcPassenger>() is null
        : base.CallsForAttention(thing);

    /// <summary>
    /// Whoever has pushed a trolley past its place pulls it back, and whoever stands there with one in the hands turns
    /// the way that the place points.
    /// </summary>
    public override Vector3 AimPoint(BaseObject thing)
    {
        if (thing is not ReleaseAreaGrid { AutoRelease: true }) return base.AimPoint(thing);
        if (Hands.Pushing is { } trolley && Body.DistanceTo(thing) < Body.DistanceTo(trolley))
            return Body.Eyes.Position + thing.Object.Position - trolley.Object.Position;
        return Body.DistanceTo(thing) < 0.2f ? Body.Eyes.Position + thing.Object.Forward : base.AimPoint(thing);
    }

    public override bool IsWalkedInto(BaseObject thing) => thing is WalkMarker or ReleaseAreaGrid { AutoRelease: true };
}

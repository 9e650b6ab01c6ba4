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

    /// <summary>Whoever stands on a trolley's place turns the way that it points.</summary>
    public override Vector3 AimPoint(BaseObject thing) =>
        thing is ReleaseAreaGrid { AutoRelease: true } && Body.DistanceTo(thing) < 0.2f
            ? Body.Eyes.Position + thing.Object.Forward
            : base.AimPoint(thing);

    public override bool IsWalkedInto(BaseObject thing) => thing is WalkMarker or ReleaseAreaGrid { AutoRelease: true };
}

using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Passengers;

namespace Tests.Service;

/// <summary>Serves a guest who shows an order, with the stock whose picture is in the bubble.</summary>
class OrderHandling : GuestHandling
{
    /// <summary>Metres from row to row.</summary>
    const float Row = 0.8f;

    /// <summary>Seconds in which neighbours make room, and a hand is held out for what is brought.</summary>
    const float ReachingSeconds = 1;

    /// <summary>Metres from the neck up to the middle of a face.</summary>
    const float ToFace = 0.15f;

    /// <summary>Metres to either side of it that nobody else is to cover.</summary>
    const float Room = 0.13f;

    /// <summary>Who serves from a trolley stops where its near end is beside the row.</summary>
    public override float ReachAlongTheAisle => 0.95f;

    public override float ViewAlongTheAisle => ReachAlongTheAisle;

    /// <summary>Who is in plain view comes first, and before all others who wants what is in the hand.</summary>
    public override float WayTo(BaseObject thing) => base.WayTo(thing)
        + (ShowsItsFace(thing) ? 0 : 2 * Row) - (AreaOf(thing)!.IsObjectTypeAllowed(Hands.GetHeldObject()) ? 2 * Row : 0);

    public override bool Covers(BaseObject thing) => AreaOf(thing) is not null;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable();

    public override BaseObject? FirstStop(BaseObject thing) =>
        CartServeModeGate.RequiresManualStockServe && !AreaOf(thing)!.IsObjectTypeAllowed(Hands.GetHeldObject())
        && !InteractionAvailability.OffersAdPath(thing)
            ? World.All<BaseObject>().Where(stock => stock is ICartServiceStock && stock.IsInteractable()
                && stock.GetInteractionHoldIconOverride() == thing.GetInteractionHoldIconOverride())
                .MinBy(Body.DistanceTo)
            : thing;

    /// <summary>Whoever serves somebody looks at their face.</summary>
    public override Vector3 AimPoint(BaseObject thing)
    {
        if (AreaOf(thing) is null) return base.AimPoint(thing);
        var face = thing.Object.FindDeep("neck")!.Position + Vector3.UnitY * 0.1f;
        return IsSeen(thing, face) ? face : base.AimPoint(thing);
    }

    /// <summary>Nothing is given before a hand is out for it.</summary>
    public override void Use(BaseObject thing)
    {
        var isGiving = Hands.GetHeldObject() is not null;
        if (isGiving) Player.Watch(AimPoint(thing), ReachingSeconds);
        Player.ObeyThePrompt(moment: isGiving ? "serving by hand" : TestPlayer.Task);
    }

    /// <summary>Whether nobody is before it or close to it.</summary>
    static bool ShowsItsFace(BaseObject guest)
    {
        var face = guest.Object.FindDeep("neck")!.Position + Vector3.UnitY * ToFace;
        var aside = Vector3.Cross(Vector3.UnitY, (face - Body.Eyes.Position).Normalized()) * Room;
        return IsSeen(guest, face + aside) && IsSeen(guest, face - aside);
    }

    static ReleaseAreaGrid? AreaOf(BaseObject thing) => (thing as NPCInteractable)?.GetServingArea();
}

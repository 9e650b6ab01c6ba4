using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Passengers;

namespace Tests.Service;

/// <summary>Serves a guest who shows an order, with the stock whose picture is in the bubble.</summary>
class OrderHandling : GuestHandling
{
    /// <summary>Who pushes a trolley stops when the next guest is well in view, and not when beside the seat.</summary>
    public override float ReachAlongTheAisle => 1.75f;

    public override float ViewAlongTheAisle => ReachAlongTheAisle;

    public override bool Covers(BaseObject thing) => AreaOf(thing) is not null;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable();

    public override BaseObject? FirstStop(BaseObject thing) =>
        CartServeModeGate.RequiresManualStockServe && !AreaOf(thing)!.IsObjectTypeAllowed(Hands.GetHeldObject())
        && !InteractionAvailability.OffersAdPath(thing)
            ? World.All<BaseObject>().Where(stock => stock is ICartServiceStock && stock.IsInteractable()
                && stock.GetInteractionHoldIconOverride() == thing.GetInteractionHoldIconOverride())
                .MinBy(Body.DistanceTo)
            : thing;

    public override void Use(BaseObject thing)
    {
        var isMeal = AreaOf(thing) is FoodServiceRelease;
        Player.ObeyThePrompt(moment: Hands.GetHeldObject() is null ? TestPlayer.Task : "serving by hand");
        Player.LingerOnce(isMeal ? "enjoying the meal" : "refreshed", AimPoint(thing), seconds: isMeal ? 3.5f : 1.5f);
    }

    static ReleaseAreaGrid? AreaOf(BaseObject thing) => (thing as NPCInteractable)?.GetServingArea();
}

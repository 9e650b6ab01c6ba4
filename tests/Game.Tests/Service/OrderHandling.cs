using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Sunmerra.Service;
using Tests.Flights;
using Tests.Passengers;

namespace Tests.Service;

/// <summary>Serves a guest who shows an order, with the stock whose picture is in the bubble.</summary>
class OrderHandling : GuestHandling
{
    /// <summary>Metres from row to row, and within which somebody who walks comes to a stop.</summary>
    const float Row = 0.8f, StoppingWay = 0.25f;

    /// <summary>Metres from the neck up to the middle of a face.</summary>
    const float ToFace = 0.15f;

    /// <summary>Metres from there to either cheek.</summary>
    const float Cheek = 0.1f;

    /// <summary>Who pushes a trolley stops when the next guest is well in view, and not when beside the seat.</summary>
    public override float ReachAlongTheAisle => 1.55f;

    public override float ViewAlongTheAisle => ReachAlongTheAisle;

    /// <summary>Who is in plain view comes first, and before all others who wants what is in the hand.</summary>
    public override float WayTo(BaseObject thing) => base.WayTo(thing)
        + (ShowsItsFace(thing) ? 0 : 2 * Row) - (AreaOf(thing)!.IsObjectTypeAllowed(Hands.GetHeldObject()) ? 2 * Row : 0);

    /// <summary>
    /// Between two rows, where no head is at the elbow: two rows ahead of the guest, or one if neighbours hide the face
    /// from there.
    /// </summary>
    public override bool IsWellPlaced(BaseObject thing)
    {
        var distance = MathF.Abs(thing.Object.Position.Z - Body.Eyes.Position.Z);
        return distance < Row || distance > ReachAlongTheAisle - StoppingWay && ShowsItsFace(thing);
    }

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

    /// <summary>Whether nobody hides a cheek.</summary>
    static bool ShowsItsFace(BaseObject guest)
    {
        var face = guest.Object.FindDeep("neck")!.Position + Vector3.UnitY * ToFace;
        var aside = Vector3.Cross(Vector3.UnitY, (face - Body.Eyes.Position).Normalized()) * Cheek;
        return IsSeen(guest, face + aside) && IsSeen(guest, face - aside);
    }

    static ReleaseAreaGrid? AreaOf(BaseObject thing) => (thing as NPCInteractable)?.GetServingArea();
}

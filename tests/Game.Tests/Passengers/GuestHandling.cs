using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Tests.Flights;

namespace Tests.Passengers;

/// <summary>Speaks to guests who are marked, greets those who come near, and goes to meet those who are leaving.</summary>
class GuestHandling : Handling
{
    const float GreetingDistance = 2.2f;

    public override float ViewAlongTheAisle => 0.7f;

    public override bool IsSomebody => true;

    public override bool Covers(BaseObject thing) => thing is NPCInteractable;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable() && (IsPassing(thing)
        ? IsNear(thing) || CanBeMetOnTheWayOut(thing)
        : thing.IsMarked);

    public override Vector3 AimPoint(BaseObject thing) => thing.Object.FindDeep("neck")!.Position;

    static bool IsNear(BaseObject guest) =>
        Body.DistanceTo(guest) < GreetingDistance && !Body.IsBehindTheDivider(guest.Object.Position);

    static bool CanBeMetOnTheWayOut(BaseObject guest) => guest.InteractionText == EInteractionText.Goodbye
        && !InputLocks.IsLocked(Controls.Feet) && guest.Object.Position.Z < Body.Eyes.Position.Z
        && Body.ZoneOf(guest.Object.Position) == 0;

    static bool IsPassing(BaseObject guest) =>
        guest.InteractionText is EInteractionText.Greet or EInteractionText.Goodbye;
}

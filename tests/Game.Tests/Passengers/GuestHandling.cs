using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Tests.Flights;

namespace Tests.Passengers;

/// <summary>Speaks to guests who are marked, and greets those who come near.</summary>
class GuestHandling : Handling
{
    const float GreetingDistance = 2.2f;

    public override float ViewAlongTheAisle => 0.7f;

    public override bool IsSomebody => true;

    public override bool Covers(BaseObject thing) => thing is NPCInteractable;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable() && (IsPassing(thing)
        ? Body.DistanceTo(thing) < GreetingDistance && !Body.IsBehindTheDivider(thing.Object.Position)
        : thing.IsMarked);

    public override Vector3 AimPoint(BaseObject thing) => thing.Object.FindDeep("neck")!.Position;

    static bool IsPassing(BaseObject guest) =>
        guest.InteractionText is EInteractionText.Greet or EInteractionText.Goodbye;
}

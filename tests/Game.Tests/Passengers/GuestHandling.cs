using Sunmerra.Cabin;
using Sunmerra.Passengers;
using Tests.Flights;

namespace Tests.Passengers;

/// <summary>Speaks to marked guests, greets those who come near, and goes to meet those who are leaving.</summary>
class GuestHandling : Handling
{
    const float GreetingDistance = 2.2f;

    /// <summary>Metres from the neck: higher and higher, and then beside that.</summary>
    static readonly Vector3[] Aims =
    [
        .. from side in new[] { 0, 0.1f, -0.1f }
           from rise in new[] { 0, 0.1f, 0.2f, 0.3f }
           select new Vector3(0, rise, side),
    ];

    public override float ViewAlongTheAisle => 0.7f;

    public override bool IsSomebody => true;

    public override bool Covers(BaseObject thing) => thing is NPCInteractable;

    public override bool CallsForAttention(BaseObject thing) => thing.IsInteractable() && (IsPassing(thing)
        ? IsNear(thing) || CanBeMetOnTheWayOut(thing)
        : thing.IsMarked);

    /// <summary>The neck, or what the neighbours leave of head and shoulders to be seen.</summary>
    public override Vector3 AimPoint(BaseObject thing)
    {
        var neck = thing.Object.FindDeep("neck")!.Position;
        return Aims.Select(aim => neck + aim).FirstOrDefault(point => IsSeen(thing, point), neck);
    }

    public override bool IsHidden(BaseObject thing) => !IsPassing(thing) && !IsSeen(thing, AimPoint(thing));

    protected static bool IsSeen(BaseObject guest, Vector3 point) =>
        GuestInFront.On(new(Body.Eyes.Position, (point - Body.Eyes.Position).Normalized())) is not { } met
        || Body.DistanceTo(met) >= Body.DistanceTo(guest);

    static bool IsNear(BaseObject guest) =>
        Body.DistanceTo(guest) < GreetingDistance && !Body.IsBehindTheDivider(guest.Object.Position);

    static bool CanBeMetOnTheWayOut(BaseObject guest) => guest.InteractionText == EInteractionText.Goodbye
        && !InputLocks.IsLocked(Controls.Feet) && guest.Object.Position.Z < Body.Eyes.Position.Z
        && Body.ZoneOf(guest.Object.Position) == 0;

    static bool IsPassing(BaseObject guest) =>
        guest.InteractionText is EInteractionText.Greet or EInteractionText.Goodbye;
}

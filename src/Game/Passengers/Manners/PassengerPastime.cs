using Engine.Figures;
using Engine.Picture;

namespace Sunmerra.Passengers;

/// <summary>
/// What a passenger has brought along for the flight. It is out only while they idle, and it is nothing that the crew
/// hands out or objects to, so that it never looks like a task.
/// </summary>
public sealed class PassengerPastime : Component
{
    const float AppearSeconds = 0.35f;

    /// <summary>
    /// Where the upper side of what they hold looks, in the figure's own space: up, and a little ahead. If it looked at
    /// the reader, whoever stands in the aisle would see only its edge.
    /// </summary>
    static readonly Vector3 Up = Vector3.Normalize(new(0, 1, 0.25f));

    static readonly StateId Parameter = "Pastime";

    /// <summary>One of these is drawn for each flight.</summary>
    [Authored] Pastime[] pastimes = [];

    /// <summary>The share of the passengers who have any.</summary>
    [Authored(Min = 0, Max = 1)] float share = 0.55f;

    /// <summary>
    /// The share of a party that does, and where others sleep: whoever leans over a book hides a neighbour whom the
    /// crew has to wake.
    /// </summary>
    [Authored(Min = 0, Max = 1)] float shareOfParty = 0.85f, shareOfPartyAtNight = 0.3f;

    /// <summary>For covers and cushions.</summary>
    [Authored] Color[] colors = [];

    [Child(".")] Figure figure = null!;
    [Child(".")] Animator animator = null!;
    [Child(".")] PassengerAttention attention = null!;

    NpcPassenger? passenger;
    Pastime? own;
    SceneObject? thing;

    /// <summary>Its colours, the passenger's favourite first.</summary>
    Color[] hues = [];

    float shown;
    bool isNight;

    /// <summary>What keeps both hands busy, if it is out: others may want to see it too.</summary>
    public SceneObject? InHands => IsOut && own?.WornOn is null ? thing : null;

    /// <summary>Whether it is in sight.</summary>
    bool IsOut => shown > 0;

    public override void Check(Problems problems) => problems.Require(colors.Length > 0, nameof(colors), "needs one");

    protected override void OnEnable()
    {
        passenger = Object.Get<NpcPassenger>();
        isNight = PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Sleep) > 0;
        var party = Object.Get<PartyWear>()?.Party;
        var (choice, chance) = party is { Pastimes.Length: > 0 }
            ? (party.Pastimes, isNight ? shareOfPartyAtNight : shareOfParty)
            : (pastimes, share);
        if (Cast.Find(figure.Body) is { HidesShoulders: true })
            choice = [.. choice.Where(one => one.WornOn != Bone.Neck)];
        if (passenger is null || choice.Length == 0 || Chance.Value >= chance) return;

        own = Chance.Pick(choice);
        thing = Model.Spawn(own.Model, own.WornOn is { } bone ? figure.Socket(bone) : Object).Object;
        hues = party is { ThingColors.Length: > 0 } ? party.ThingColors : colors;
        int first = Chance.Range(0, hues.Length);
        hues = [.. hues[first..], .. hues[..first]];
        thing.LocalPosition = own.Position;
        thing.SetActive(false);
        WhileEnabled.Add(() =>
        {
            thing.Destroy();
            (own, thing, shown) = (null, null, 0);
        });
    }

    protected override void LateStep()
    {
        if (own is null || thing is null) return;
        bool isAtLeisure = passenger is { IsSitting: true, Serve.IsConsuming: false, IsAwaitingFixSeat: false }
            && figure.WearsBelt;

        // Nobody naps beside the player, nor at night, when she has to find those who really sleep.
        bool mustNotNap = own.WornOn is not null && (isNight || attention.IsWithCrew);
        animator.SetFloat(Parameter, isAtLeisure && !mustNotNap ? own.Number : 0);

        bool isUsed = own.State is { } state ? passenger!.Anim.IsBoundFor(state)
            : isAtLeisure || (IsOut && passenger!.IsSitting); // What is worn stays on until its wearer gets up.
        if (isUsed && !IsOut) Dye();
        shown = Maths.MoveTowards(shown, isUsed ? 1 : 0, Clock.Delta / AppearSeconds);
        thing.SetActive(IsOut);
        if (!IsOut) return;
        thing.LocalScale = new Vector3(Maths.SmoothStep(shown) * figure.Size);
        if (own.WornOn is null) HoldBetweenHands(thing);
    }

    /// <summary>Waits until the passenger is dressed, so that a cushion is seen on its wearer.</summary>
    void Dye() => (thing!.FindDeep("cover") ?? thing).GetInChildren<MeshRenderer>()!.Tint =
        Likeness.FirstBefore(Object.Get<TopDye>()?.Color ?? Color.White, hues);

    /// <summary>It turns with the line from one hand to the other.</summary>
    void HoldBetweenHands(SceneObject held)
    {
        var (left, right) = (figure.Socket(Bone.HandL).LocalPosition, figure.Socket(Bone.HandR).LocalPosition);
        held.LocalPosition = (left + right) / 2 + own!.Position * figure.Size;
        held.LocalRotation = Rotations.Look(Vector3.Cross(left - right, Up), Up);
    }
}

/// <summary>One way of passing a flight.</summary>
public sealed class Pastime : Asset
{
    /// <summary>The thing. Its node "cover", or else all of it, gets a colour.</summary>
    [Authored] public ModelFile Model { get; init; } = null!;

    /// <summary>The value of the animator's parameter "Pastime" that leads to its state.</summary>
    [Authored] public int Number { get; init; }

    /// <summary>The state in which it is held; none for something that is worn.</summary>
    [Authored] public string? State { get; init; }

    /// <summary>The bone on which it is worn.</summary>
    [Authored] public Bone? WornOn { get; init; }

    /// <summary>Its place on that bone, or from the middle between an adult's hands.</summary>
    [Authored] public Vector3 Position { get; init; }
}

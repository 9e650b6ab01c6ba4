using Engine.Interface;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Passengers;

namespace Tests.Flights;

/// <summary>
/// Logs as errors what no guest may do: jump, stand in another, sit idly with food in the hand, or eat without any.
/// </summary>
sealed class GuestWatch : WorldSystem
{
    /// <summary>Metres in a frame, for the fastest walker.</summary>
    const float Jump = 0.06f;

    /// <summary>Metres between two who stand or walk, and between one of them and the knees of a seated one.</summary>
    const float Apart = 0.3f, FromKnees = 0.22f;

    /// <summary>Seconds for which shoulders may touch, where somebody squeezes past the player.</summary>
    const float Brush = 0.5f;

    static readonly Prop[] Food =
    [
        Prop.WaterTier1, Prop.WaterTier2, Prop.WaterTier3, Prop.CoffeeCup, Prop.WhiskeyCup, Prop.Beer, Prop.Wine,
        Prop.Painkiller, Prop.Fork, Prop.Hamburger, Prop.Nuts, Prop.Popcorn, Prop.Chocolate,
    ];

    static readonly HashSet<string> Meals =
        ["Drink", "EatingFromPlate_Transition", "EatingFromPlate", "EatingFromBowl", "EatingFromHand"];

    readonly Dictionary<NpcPassenger, Vector3> places = [];
    readonly Dictionary<string, float> seconds = [];
    readonly HashSet<string> wrongs = [];

    public override Phase Phase => Phase.Sound;

    static bool IsInCabin => Scenes.Active.Name == "Cabin" && !World.Current.IsSuspended
        && LoadingScreenUI.InstanceIfExists is { IsShown: false } && NpcSpawner.InstanceIfExists is not null
        && !Scenes.All.Any(scene => scene.Name.StartsWith("Cutscene", StringComparison.Ordinal)) && !IsDark;

    /// <summary>Before the safety briefing everybody is seated at once, which nobody sees.</summary>
    static bool IsDark => IngameUIManager.Instance.Object.FindDeep("BlackScreen")!.Require<Group>().Alpha > 0.99f;

    public static void Begin() => World.Local<GuestWatch>();

    public override void Step()
    {
        if (!IsInCabin || Clock.Delta <= 0)
        {
            places.Clear();
            return;
        }

        wrongs.Clear();
        var present = NpcSpawner.Boarded.Where(guest => guest.IsActive).ToList();
        foreach (var gone in places.Keys.Except(present).ToList()) places.Remove(gone);
        foreach (var guest in present) Watch(guest, present);

        foreach (var mended in seconds.Keys.Except(wrongs).ToList()) seconds.Remove(mended);
    }

    void Watch(NpcPassenger guest, List<NpcPassenger> present)
    {
        var place = guest.Object.Position;
        if (places.TryGetValue(guest, out var before) && Vector3.Distance(before, place) > Jump)
            Complain($"{guest} jumps from {before:0.00} to {place:0.00}", patience: 0);
        places[guest] = place;

        string pose = guest.Anim.Animator.Current().Id.Name ?? "";
        bool isEating = Meals.Contains(pose);
        var inHand = Food.Where(guest.Props.IsShown).ToList();
        if (inHand.Count > 0 && !isEating && pose is not ("FoodGrab" or "SandwichGrab"))
            Complain($"{guest} has {inHand[0]} in the hand in the pose {pose}", patience: 1);
        if (inHand.Count == 0 && isEating) Complain($"{guest} has nothing in the hand in the pose {pose}", patience: 1);

        if (guest.IsSitting || guest.IsInToilet) return;
        foreach (var other in present)
        {
            if (other == guest || other.IsInToilet) continue;
            float distance = other.IsSitting
                ? Ground.Distance(place, Flight.KneesOf(other)) + Apart - FromKnees
                : Ground.Distance(place, other.Object.Position);
            if (distance < Apart) Complain($"{guest} stands in {other}", Brush);
        }
    }

    void Complain(string what, float patience)
    {
        wrongs.Add(what);
        float past = seconds.GetValueOrDefault(what);
        seconds[what] = past + Clock.Delta;
        if (past > patience || past + Clock.Delta <= patience) return;
        Log.Error($"{what}, at {Clock.Time:0} s of '{TestPlayer.Task}'.");
    }
}

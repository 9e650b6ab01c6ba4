using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Service;
using Tests.Flights;

namespace Tests.Requests;

/// <summary>A seated cabin with extras aboard, and an attendant who serves by aim and key.</summary>
sealed class RequestFlight : IDisposable
{
    readonly Flight flight;

    public RequestFlight(LevelPassengerConfigSO config, params ItemType[] extras)
    {
        flight = Flight.Seated(6, config);
        var supplies = ContentManager.Instance;
        foreach (var supply in supplies.GetAllCategories().SelectMany(category => category.SubCategories))
            if (extras.Contains(supply.ItemType))
                supplies.ForceGrant(supply);
        var box = Content.Template("DeliveryBox").Spawn<DeliveryBoxObject>();
        box.FulfillAutoOrder();
        box.InstantUnpackAndPlaceAll();
        Game.Step(2);
    }

    public GameHost Game => flight.Game;

    public IReadOnlyList<NpcPassenger> Passengers => flight.Passengers;

    /// <summary>Those who show a bubble, from the aisle outwards, since they hide one another.</summary>
    public List<NpcPassenger> Asking => [.. Passengers.Where(guest => guest.BubbleController.IsShown)
        .OrderBy(guest => MathF.Abs(guest.Object.Position.X))];

    /// <summary>Results of a type: how many were scored, and how many charged as missed.</summary>
    public static (int Done, int Missed) Tally(SatisfactionType type)
    {
        var tally = FlightEndSummaryTracker.Instance.GetTally(type.ToString());
        return (tally.Successes, tally.Failures);
    }

    /// <summary>The dollars in a row of the flight's earnings.</summary>
    public static int Earned(string label) => FlightEndSummaryTracker.Instance.GetSnapshot().EarningLines
        .Where(line => line.Label.Contains(label)).Sum(line => line.Value);

    /// <summary>Makes it a later flight than the one which introduces special requests.</summary>
    public RequestFlight AfterTheFirstRound()
    {
        var levels = LevelManager.Instance;
        levels.Database.Levels[levels.CurrentLevelIndex + 1] = levels.Database.Levels[levels.CurrentLevelIndex];
        SaveGameBridge.Data!.SceneLevel++;
        return this;
    }

    /// <summary>Starts a task, and waits until its body runs. A wait after it keeps the flight from ending.</summary>
    public void Start(BaseTaskSo task)
    {
        flight.Start(task, new WaitUISelection { Delay = 0 });
        Game.Run(task.Delay + 0.2f);
    }

    /// <summary>Starts shipped tasks.</summary>
    public void Start(params string[] tasks) => flight.Start(tasks);

    public bool HasEnded(BaseTaskSo task) => !TaskRunner.Instance.GetActiveTaskList().Contains(task);

    public void StandBy(NpcPassenger guest) => StandAt(0, guest.Object.Position.Z + 0.25f);

    public void StandAt(float x, float z) => flight.PutPlayerAt(x, z);

    /// <summary>Aims at something, which must then be the target, and presses a key.</summary>
    public void Press(Key key, BaseObject target)
    {
        new ServiceRound(Game).AimAt(target);
        Game.Tap(key);
    }

    /// <summary>Looks at somebody for long enough to read what they offer.</summary>
    public void LookAt(BaseObject target)
    {
        new ServiceRound(Game).AimAt(target);
        Game.Run(0.3f);
    }

    /// <summary>Looks at somebody, and presses the key beside one of the offer's answers.</summary>
    public void Answer(string answer, BaseObject target)
    {
        LookAt(target);
        Game.Tap(new TestPlayer(Game).KeyOf($"{answer}/KeyName")!.Value);
    }

    /// <summary>Steps up to a guest and presses the action key, and waits until the player is her own again.</summary>
    public void Attend(NpcPassenger guest)
    {
        StandBy(guest);
        Press(GameKeys.Take, guest.Interactable);
        Game.RunUntil(() => InputLocks.Locked == Controls.None, seconds: 4);
    }

    /// <summary>Gives a guest a need, and turns to them as the task for it would have the player do.</summary>
    public void Address(NpcPassenger guest, NpcBehavior behavior, EInteractionText mode)
    {
        PassengerAssignmentService.PickAndAssignForBehavior(behavior, [guest], count: 1);
        TaskManager.Instance.RegisterActiveTaskTypeSoft(typeof(NPCInteractable));
        guest.Interactable.BeginDirectInteraction(mode);
        StandBy(guest);
        Press(GameKeys.Take, guest.Interactable);
    }

    public void Dispose() => flight.Dispose();
}

using Engine.Ways;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Service;

namespace Tests;

/// <summary>The real cabin with a level of the test's own, and no flow until the test starts one.</summary>
sealed class Flight : IDisposable
{
    /// <param name="passengers">How many board; 0 for a full cabin.</param>
    /// <param name="config">What they bring and want.</param>
    /// <param name="files">Content files of the test's own.</param>
    /// <param name="tasks">What the level's flow holds; it is not run.</param>
    public Flight(
        int passengers, LevelPassengerConfigSO? config = null, (string Name, string Text)[]? files = null,
        params BaseTaskSo[] tasks)
    {
        Game = GameHost.InFlight(flight: 2, files: files ?? []);
        TaskRunner.Instance.AbandonRunningTasks();
        var levels = LevelManager.Instance;
        levels.Database.Levels[levels.CurrentLevelIndex] = new LevelSO
        {
            SceneName = "Cabin", PassengerCount = passengers, PassengerConfig = config ?? new(),
            TaskFlow = FlowRig.Flow(tasks),
        };
        World.First<GreetHoldButtonTutorial>()!.Enabled = false;
        PutPlayerAt(0, -3);
        Game.Run(seconds: 1);
    }

    public GameHost Game { get; }

    public IReadOnlyList<NpcPassenger> Passengers => NpcSpawner.Boarded;

    public FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    public TaskFlowSatisfactionData Books => Game.Data.GetTaskFlowSatisfactionDataView();

    /// <inheritdoc cref="Seat"/>
    public static Flight Seated(int passengers, LevelPassengerConfigSO? config = null, params BaseTaskSo[] tasks) =>
        new Flight(passengers, config, tasks: tasks).Seat();

    public static void Order(NpcPassenger guest, OrderType order)
    {
        guest.RuntimeProfile = guest.RuntimeProfile with { OrderType = order, WillOrder = true };
        guest.ApplyAssignedProfile();
    }

    /// <summary>
    /// Puts a thing on the tray and lets it announce itself, as it does when it leaves the player's hand.
    /// </summary>
    public static SceneObject Serve(NpcPassenger guest, string template, OrderType order, ReleaseAreaGrid area)
    {
        Order(guest, order);
        var item = Content.Template(template).Spawn<ServedItem>(area.Object);
        item.Release();
        return item.Object;
    }

    public static Vector3 KneesOf(NpcPassenger seated) =>
        seated.Object.Parent!.Position + seated.Object.Parent.Forward * 0.35f;

    /// <summary>Everybody aboard and at rest, with the player out of the way.</summary>
    public Flight Seat()
    {
        Board();
        Game.RunUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 240);
        return this;
    }

    /// <summary>Lines the passengers up without showing them to their seats.</summary>
    public Flight LineUp()
    {
        Game.Await(LevelController.Instance.SpawnNpcAsync());
        return this;
    }

    public void Board()
    {
        PutPlayerAt(0.55f, 0.7f);
        LineUp();
        NpcSpawner.Instance.InvokeNpcMovement().Forget();
    }

    public void PutPlayerAt(float x, float z) =>
        Player.TeleportTo(new Vector3(x, Player.Object.Position.Y, z), Quaternion.Identity);

    /// <summary>Runs shipped tasks, by name, as a flow of their own.</summary>
    public Task Start(params string[] tasks) => Start([.. tasks.Select(Content.Asset<BaseTaskSo>)]);

    public Task Start(params BaseTaskSo[] tasks) =>
        TaskRunner.Instance.RunFlow(FlowRig.Flow(tasks), applyAirportTicketSatisfaction: false);

    /// <summary>Plays one scene at the door, pressing the action key on the first so many who come in view.</summary>
    public void SpeakTo(int count, SatisfactionType scene)
    {
        Game.RunUntil(() => Game.Data.IsSatisfactionOpportunityActive(scene), seconds: 60);
        Game.RunUntil(() =>
        {
            if (count > 0 && Interactor.Instance is { Current: NPCInteractable, CanBeginHold: true })
            {
                Game.Tap(GameKeys.Take);
                count--;
            }
            return !Game.Data.IsSatisfactionOpportunityActive(scene);
        }, seconds: 90);
    }

    /// <summary>
    /// Steps until something holds, and fails as soon as anybody jumps, leaves the floor or runs into another.
    /// </summary>
    public void WatchUntil(Func<bool> done, float seconds)
    {
        var before = new Dictionary<NpcPassenger, Vector3>();
        Game.RunUntil(() =>
        {
            var present = Passengers.Where(passenger => passenger.IsActive).ToList();
            foreach (var passenger in present)
            {
                var place = passenger.Object.Position;
                Assert.InRange(Vector3.Distance(before.GetValueOrDefault(passenger, place), place), 0, 0.04f);
                before[passenger] = place;
                if (passenger.Agent.CurrentSpeed > 0)
                    AssertClear(passenger, present);
            }
            return done();
        }, seconds);
    }

    public void Dispose() => Game.Dispose();

    void AssertClear(NpcPassenger walking, List<NpcPassenger> present)
    {
        var place = walking.Object.Position;

        // The aisle is wider than the way through it, and whoever gets past somebody needs all of it.
        var astray = MathF.Abs(place.X) < 0.27f ? 0.27f : 0.01f;
        Assert.True(WayMap.Current.TryNearest(place, out _, astray), $"{walking} is off the floor at {place}.");
        Assert.True(
            Ground.Distance(place, Player.Object.Position) > 0.42f, $"{walking} runs into the player at {place}.");
        foreach (var other in present)
        {
            if (other != walking && Ground.Distance(place, other.Object.Position) < 0.34f)
                Assert.Fail($"{walking} at {place} runs into {other} at {other.Object.Position}.");
            if (other.IsSitting && Ground.Distance(place, KneesOf(other)) < 0.25f)
                Assert.Fail($"{walking} at {place} walks through the knees of {other}.");
        }
    }
}

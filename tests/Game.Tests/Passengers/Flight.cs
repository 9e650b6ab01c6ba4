using Engine.Ways;
using Sunmerra.Core;
using Sunmerra.Interaction;
using Sunmerra.Levels;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Tasks;

namespace Tests.Passengers;

/// <summary>The real cabin with a level of the test's own, and no flow until the test starts one.</summary>
sealed class Flight : IDisposable
{
    public Flight(
        int passengers, LevelPassengerConfigSO? config = null, bool knowsGreeting = true, params BaseTaskSo[] tasks)
    {
        Game = GameHost.InFlight(flight: 2);
        TaskRunner.Instance.AbandonRunningTasks();
        var levels = LevelManager.Instance;
        levels.Database.Levels[levels.CurrentLevelIndex] = new LevelSO
        {
            SceneName = "Cabin", PassengerCount = passengers, PassengerConfig = config ?? new(),
                TaskFlow = FlowOf(tasks),
        };
        if (knowsGreeting)
            World.First<GreetHoldButtonTutorial>()!.Enabled = false;
        Game.Run(seconds: 1);
    }

    public GameHost Game { get; }

    public IReadOnlyList<NpcPassenger> Passengers => NpcSpawner.Boarded;

    public FirstPersonController Player => ObjectManager.Instance.FirstPersonController!;

    public TaskFlowSatisfactionData Books => Game.Data.GetTaskFlowSatisfactionDataView();

    /// <summary>Everybody aboard and at rest, with the player out of the way.</summary>
    public static Flight Seated(int passengers, LevelPassengerConfigSO? config = null, params BaseTaskSo[] tasks)
    {
        var flight = new Flight(passengers, config, tasks: tasks);
        flight.Board();
        flight.Game.RunUntil(() => NpcSpawner.Instance.SitEveryone, seconds: 90);
        return flight;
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
    public Task Start(params string[] tasks) =>
        TaskRunner.Instance.RunFlow(FlowOf([.. tasks.Select(Content.Asset<BaseTaskSo>)]), false);

    /// <summary>Plays one scene at the door, pressing the action key on the first so many who come in view.</summary>
    public void SpeakTo(int count, SatisfactionType scene)
    {
        Game.RunUntil(() => Game.Data.IsSatisfactionOpportunityActive(scene), seconds: 60);
        Game.RunUntil(() =>
        {
            if (count > 0 && Interactor.Instance is { Current: NPCInteractable, CanBeginHold: true })
            {
                Game.Tap(Key.E);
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
                Assert.InRange(Vector3.Distance(before.GetValueOrDefault(passenger, place), place), 0, 0.03f);
                before[passenger] = place;
                if (passenger.Agent.CurrentSpeed > 0)
                    AssertClear(passenger, present);
            }
            return done();
        }, seconds);
    }

    public void Dispose() => Game.Dispose();

    static TaskFlowSO FlowOf(BaseTaskSo[] tasks) =>
        new() { FlowEntries = [.. tasks.Select(task => new TaskFlowSO.FlowTaskEntry { Task = task })] };

    void AssertClear(NpcPassenger walking, List<NpcPassenger> present)
    {
        var place = walking.Object.Position;
        Assert.True(WayMap.Current.TryNearest(place, out _, 0.01f), $"{walking} is off the floor at {place}.");
        Assert.True(
            Ground.Distance(place, Player.Object.Position) > 0.42f, $"{walking} runs into the player at {place}.");
        foreach (var other in present)
        {
            if (other != walking && Ground.Distance(place, other.Object.Position) < 0.34f)
                Assert.Fail($"{walking} at {place} runs into {other} at {other.Object.Position}.");
        }
    }
}

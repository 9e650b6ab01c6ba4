using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>
/// The two scenes at the door: the player goes there, and has a word for each passenger who comes aboard or leaves.
/// When it is ended from outside, everybody is at once where they were going.
/// </summary>
public sealed class GreetToPointTask : BaseTaskSo
{
    /// <summary>The class that is marked while the player walks to the door.</summary>
    [Authored, BaseObjectType] string targetObjectTypeName = "";

    /// <summary>The farewell instead of the welcome.</summary>
    [Authored] public bool Goodbye { get; init; }

    /// <summary>
    /// Whether the farewell is entered in the flight's books as something that could have been earned.
    /// </summary>
    [Authored] public bool TrackFarewellOpportunity { get; init; } = true;

    public override string TargetObjectTypeName => targetObjectTypeName;

    SatisfactionType Score => Goodbye ? SatisfactionType.Farewell : SatisfactionType.Greeting;

    bool IsScored => !Goodbye || TrackFarewellOpportunity;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (TaskTypes.Resolve(targetObjectTypeName) is not { } marked)
            return;

        await WalkToTheDoor(marked, token);

        // Only now is it known how many have really boarded.
        if (IsScored) FlightScore.Current.Expect(Score, NpcSpawner.Boarded.Count);
        await LetThemPass(token);
        if (IsScored) FlightScore.Current.StopExpecting(Score, chargeMissing: true);
    }

    public override void ForceComplete()
    {
        if (IsScored) FlightScore.Current.StopExpecting(Score, chargeMissing: false);
        if (Goodbye) NpcSpawner.Instance.SendEverybodyOutAtOnce();
        else LevelController.Instance.SeatEverybodyAtOnce().Forget();
    }

    static bool AllHaveSatDown() =>
        NpcSpawner.Instance.SitEveryone
        || NpcSpawner.Boarded.All(passenger => !passenger.IsActive || passenger.IsSitting);

    static bool AllHaveLeft() => NpcSpawner.Boarded.All(passenger => !passenger.IsActive);

    async Task WalkToTheDoor(Type marked, CancellationToken token)
    {
        var objects = ObjectManager.Instance;
        await Wait.Until(
            () => objects.GetObjectCountOfType<GreetPointObject>() > 0 && objects.FirstPersonController is not null,
            token);
        var point = objects.GetFirstOrDefaultObject<GreetPointObject>()!;

        using var run = BeginRun();
        run.Activate(marked);
        run.ShowProgress(0, -1);
        point.RegisterWalking(objects.FirstPersonController!.Object, Goodbye);
        run.Scope.Add(() => point.IfAlive()?.UnregisterWalking());
        if (Goodbye) run.Activate(typeof(NPCInteractable));
        await Wait.Until(() => point.IsArrived, token);
        await point.WaitUntilPassengersSpawnedAsync(token);
    }

    async Task LetThemPass(CancellationToken token)
    {
        var passengers = NpcSpawner.Boarded;
        if (passengers.Count == 0)
            return;

        using var run = BeginRun();
        InputLocks.Hold(run.Scope, Controls.Feet);
        run.Activate(typeof(NPCInteractable));
        if (Goodbye)
            NpcSpawner.Instance.ReleaseNpc();
        else
            GreetingLight.Raise(run.Scope);

        var kind = Goodbye ? PassengerCheckpointKind.Goodbye : PassengerCheckpointKind.Boarding;
        if (PassengerAisleCheckpoint.Get(kind) is { } checkpoint)
        {
            checkpoint.BeginSession(passengers.Count, passengers, TaskName);
            run.Scope.Add(checkpoint.ResetSession);
            await checkpoint.WaitUntilAllCrossedAsync(token);
        }
        else
            await Wait.Until(Goodbye ? AllHaveLeft : AllHaveSatDown, token);
        NpcSpawner.Instance.EndTheTimeOfGreeting();
    }
}

using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>
/// The two scenes at the door: the player goes there, and has a word for each passenger who comes aboard or leaves.
/// Ending the task from outside does not cut the scene short; leaving the flight does.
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

    /// <inheritdoc/>
    public override string TargetObjectTypeName => targetObjectTypeName;

    /// <inheritdoc/>
    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (TaskTypes.Resolve(targetObjectTypeName) is not { } marked)
            return;

        var flight = runner.FlowLifetime;
        await WalkToTheDoor(marked, flight);

        // Only now is it known how many have really boarded.
        var score = Goodbye ? SatisfactionType.Farewell : SatisfactionType.Greeting;
        var isScored = !Goodbye || TrackFarewellOpportunity;
        if (isScored) FlightScore.Current.Expect(score, NpcSpawner.Boarded.Count);
        await LetThemPass(flight);
        if (isScored) FlightScore.Current.StopExpecting(score, chargeMissing: true);
    }

    static bool AllHaveSatDown() =>
        NpcSpawner.Instance.SitEveryone
        || NpcSpawner.Boarded.All(passenger => !passenger.IsActive || passenger.IsSitting);

    static bool AllHaveLeft() => NpcSpawner.Boarded.All(passenger => !passenger.IsActive);

    async Task WalkToTheDoor(Type marked, CancellationToken flight)
    {
        var objects = ObjectManager.Instance;
        await Wait.Until(
            () => objects.GetObjectCountOfType<GreetPointObject>() > 0 && objects.FirstPersonController is not null,
            flight);
        var point = objects.GetFirstOrDefaultObject<GreetPointObject>()!;

        using var run = BeginRun();
        run.Activate(marked);
        run.ShowProgress(0, -1);
        point.RegisterWalking(objects.FirstPersonController!.Object, Goodbye);
        run.Scope.Add(() => point.IfAlive()?.UnregisterWalking());
        if (Goodbye) run.Activate(typeof(NPCInteractable));
        await Wait.Until(() => point.IsArrived, flight);
        await point.WaitUntilPassengersSpawnedAsync(flight);
    }

    async Task LetThemPass(CancellationToken flight)
    {
        var passengers = NpcSpawner.Boarded;
        if (passengers.Count == 0)
            return;

        using var run = BeginRun();
        InputLocks.Hold(run.Scope, Controls.Feet);
        run.Activate(typeof(NPCInteractable));
        if (Goodbye)
            NpcSpawner.Instance.ReleaseNpc();

        var kind = Goodbye ? PassengerCheckpointKind.Goodbye : PassengerCheckpointKind.Boarding;
        if (PassengerAisleCheckpoint.Get(kind) is { } checkpoint)
        {
            checkpoint.BeginSession(passengers.Count, passengers, TaskName);
            run.Scope.Add(checkpoint.ResetSession);
            await checkpoint.WaitUntilAllCrossedAsync(flight);
        }
        else
            await Wait.Until(Goodbye ? AllHaveLeft : AllHaveSatDown, flight);

        // Else the next task that makes passengers a target would offer the greeting all over again.
        var points = passengers.Select(passenger => passenger.Interactable);
        foreach (var point in points.Where(point => point.InteractionText == EInteractionText.Greet))
            point.ChangeState();
    }
}

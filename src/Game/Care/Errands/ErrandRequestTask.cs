using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>An errand's first step: somebody calls for help, and the player answers.</summary>
/// <typeparam name="TAnswered">What the press on the passenger raises.</typeparam>
public abstract class ErrandRequestTask<TAnswered> : BaseTaskSo where TAnswered : struct, IPassengerNews
{
    public override TaskLane Lane => TaskLane.Passenger;

    public override bool IsDisabledByPassengerConfig => Errand.IsDisabled;

    protected abstract Errand Errand { get; }

    // Else the later steps, started beside this one, would go by the flags of an earlier flight.
    public override void PrepareWorldAtFlowStart() => Errand.Reset();

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var errand = Errand;
        errand.Reset();
        using var run = BeginRun();
        run.Scope.Add(() =>
        {
            if (errand.RequestAccepted) return;
            errand.CameToNothing = true;
            errand.ReleaseAssignedPassenger();
        });
        errand.AssignedPassenger = PickPassenger();
        if (errand.AssignedPassenger is not { } passenger || !TryBegin(passenger)) return;

        run.ActivateSoft(typeof(NPCInteractable));
        passenger.Interactable.BeginDirectInteraction(EInteractionText.Help);
        run.Scope.Add(() =>
        {
            if (!passenger.IsAlive()) return;
            passenger.Interactable.EndDirectInteraction(EInteractionText.Help);
            passenger.BubbleController.HideAllBubbles();
        });
        FlightScore.Current.Expect(errand.Score, 1);
        EventManager.Subscribe<TAnswered>(answered =>
        {
            if (answered.Passenger != passenger || errand.RequestAccepted) return;
            errand.RequestAccepted = true;
            Reply(passenger);
        }, run.Scope);
        await TaskRun.Until(() => errand.RequestAccepted, token);
    }

    public override void ForceComplete()
    {
        if (CurrentRun is null) Errand.CameToNothing = true;
        else Errand.RequestAccepted = true;
    }

    /// <summary>Sets the scene, and gives the passenger the pose and the bubble; false if that cannot be.</summary>
    protected abstract bool TryBegin(NpcPassenger passenger);

    /// <summary>What the passenger does on being answered.</summary>
    protected virtual void Reply(NpcPassenger passenger) { }

    NpcPassenger? PickPassenger()
    {
        var picked = PassengerAssignmentService.PickAndAssignForBehavior(Errand.Behavior, NpcSpawner.Boarded);

        // An errand has room for one, and the others would stay busy until the landing.
        foreach (var other in picked.Skip(1)) Errand.Relieve(other);
        if (picked.Count > 0) return picked[0];

        var lack = NpcSpawner.Boarded.Count == 0 ? "no used NPCs" : $"no passenger assigned for {Errand.Behavior}";
        Log.Warning($"{GetType().Name}: {lack}.");
        return null;
    }
}

using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>The player has some passengers show their passes. It is over when the last is put away again.</summary>
public sealed class VerifyBoardingPassTask : BaseTaskSo
{
    public override TaskLane Lane => TaskLane.Passenger;

    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.BoardingPass) < 1;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var chosen = PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.BoardingPass, NpcSpawner.Boarded);
        if (chosen.Count == 0)
        {
            var lack = NpcSpawner.Boarded.Count == 0 ? "no used NPCs" : "no boarding-pass passengers assigned";
            Log.Warning($"VerifyBoardingPassTask: {lack}.");
            return;
        }

        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        foreach (var passenger in chosen)
        {
            passenger.Interactable.BeginDirectInteraction(EInteractionText.Check);
            run.Scope.Add(() => LetGo(passenger));
        }

        run.Expect(SatisfactionType.VerifyBoardingPass, chosen.Count);
        ITaskList.Current?.UpdateTaskDescription(TaskName, TaskDescription.Replace("{0}", $"{chosen.Count}"));
        await run.UntilEachHasFinished<BoardingPassCheckStarted, BoardingPassVerified>(chosen, token);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static void LetGo(NpcPassenger passenger)
    {
        if (!passenger.IsAlive()) return;
        passenger.Interactable.EndDirectInteraction(EInteractionText.Check);
        passenger.BoardingPass.ForceCancel();
    }
}

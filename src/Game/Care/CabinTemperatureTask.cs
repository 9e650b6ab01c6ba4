/*
 * Picks one boarded passenger at random who can complain, starts a complaint of heat or cold, and
 * opens the passenger to the player's direct interaction. RunAsync then waits for the run to see
 * that passenger's adjustment resolved. LetGo hangs on the run's scope, so the interaction and the
 * complaint are closed together with the run.
 */
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Care;

/// <summary>Somebody is too hot or too cold, and the player puts it right on her tablet.</summary>
public sealed class CabinTemperatureTask : BaseTaskSo
{
    public override TaskLane Lane => TaskLane.Passenger;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var eligible = NpcSpawner.Boarded.Where(CanComplain).ToList();
        if (eligible.Count == 0)
        {
            // Tells an empty cabin from one where everybody is busy, standing or already
            // complaining.
            var lack = NpcSpawner.Boarded.Count == 0 ? "no used NPCs" : "no eligible passenger";
            Log.Warning($"CabinTemperatureTask: {lack}.");
            return;
        }

        var passenger = Chance.Pick(eligible);
        passenger.RuntimeProfile = passenger.RuntimeProfile.With(NpcBehavior.CabinTemperature);
        passenger.SetInTask(true);
        passenger.CabinTemperature.BeginComplaint(
            Chance.Value < 0.5f ? CabinTemperatureKind.Hot : CabinTemperatureKind.Cold);

        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        passenger.Interactable.BeginDirectInteraction(EInteractionText.Adjust);
        run.Scope.Add(() => LetGo(passenger));
        run.Expect(SatisfactionType.ResolveCabinTemperature, 1);
        await run.UntilEachHasFinished<CabinTemperatureAdjustStarted, CabinTemperatureResolved>([passenger], token);
    }

    /// <summary>
    /// Does nothing when no run is under way.
    /// </summary>
    public override void ForceComplete() => CurrentRun?.Complete();

    /// <summary>
    /// Somebody whose temperature already needs adjusting is left out, so no second complaint
    /// starts on top of the first.
    /// </summary>
    static bool CanComplain(NpcPassenger passenger) => passenger is
    { IsActive: true, IsSitting: true, IsFreeForTask: true, HoldsExclusivePose: false }
        && !passenger.NeedsCabinTemperatureAdjust;

    static void LetGo(NpcPassenger passenger)
    {
        // The passenger can be gone by the time the scope closes.
        if (!passenger.IsAlive()) return;
        passenger.Interactable.EndDirectInteraction(EInteractionText.Adjust);
        passenger.CabinTemperature.ForceCancel();
    }
}

using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Requests;

/// <summary>The player wakes every sleeper. It is over when the last of them has come to.</summary>
public sealed class WakeSleepingPassengerTask : BaseTaskSo
{
    /// <summary>
    /// When the task starts and no passenger sleeps, it assigns passengers itself and puts them to sleep at once.
    /// When off, it only wakes passengers put to sleep earlier.
    /// </summary>
    [Authored] public bool AssignIfNoneSleeping { get; init; } = true;

    public override TaskLane Lane => TaskLane.Passenger;

    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Sleep) < 1;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var sleepers = FindSleepers();
        if (sleepers.Count == 0)
        {
            string lack = NpcSpawner.Boarded.Count == 0 ? "no used NPCs" : "no sleeping passengers to wake";
            Log.Warning($"WakeSleepingPassengerTask: {lack}.");
            return;
        }
        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        foreach (var sleeper in sleepers)
        {
            sleeper.Interactable.BeginDirectInteraction(EInteractionText.WakeUp);
            run.Scope.Add(() => WakeAnyway(sleeper));
        }
        run.Expect(SatisfactionType.WakeSleepingPassenger, sleepers.Count);
        await run.UntilEachHasFinished<PassengerWakeStarted, PassengerWokeUp>(sleepers, token);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static void WakeAnyway(NpcPassenger sleeper)
    {
        if (!sleeper.IsAlive()) return;
        sleeper.Interactable.EndDirectInteraction(EInteractionText.WakeUp);
        sleeper.Sleep.ForceWakeUp();
    }

    List<NpcPassenger> FindSleepers()
    {
        var sleepers = SleepingPassengerService.CollectSleepingPassengers(NpcSpawner.Boarded);
        return sleepers.Count == 0 && AssignIfNoneSleeping ? [.. SleepingPassengerService.AssignAndSleep()] : sleepers;
    }
}

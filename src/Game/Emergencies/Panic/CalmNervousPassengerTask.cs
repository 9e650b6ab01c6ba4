using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>The player calms everybody who panics. It is over when the last of them has breathed out.</summary>
public sealed class CalmNervousPassengerTask : BaseTaskSo
{
    /// <summary>What has frightened them.</summary>
    public enum ETriggerSource
    {
        /// <summary>A fire that was not put out in time. Without one the task is skipped.</summary>
        Fire,

        /// <summary>Flying as such: the task picks them itself.</summary>
        TakeOffLanding,
    }

    /// <inheritdoc cref="ETriggerSource"/>
    [Authored] public ETriggerSource TriggerSource { get; init; } = ETriggerSource.TakeOffLanding;

    public override TaskLane Lane => TaskLane.Passenger;

    public override bool IsDisabledByPassengerConfig => 1 > (FollowsFire
        ? PassengerAssignmentService.GetConfiguredFireNervousCount()
        : PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Nervous));

    public override bool ShouldSkipAfterActionable => FollowsFire && !NervousPassengerService.HasAnyNervousPassenger();

    bool FollowsFire => TriggerSource == ETriggerSource.Fire;

    public override Task WaitUntilActionableAsync(CancellationToken token) =>
        FollowsFire ? TaskRun.Until(() => !NervousPassengerService.IsAnyFireActive(), token) : Task.CompletedTask;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var nervous = FollowsFire ? NervousPassengerService.CollectNervousPassengers(NpcSpawner.Boarded) : Frighten();
        if (nervous.Count == 0)
        {
            string lack = NpcSpawner.Boarded.Count == 0 ? "no used NPCs" : "no nervous passengers assigned";
            Log.Warning($"CalmNervousPassengerTask: {lack}.");
            return;
        }

        if (FollowsFire)
            await TutorialManager.Instance.TriggerEventAndWaitBlockingAsync(
                Consts.PlayerPrefKeys.Tutorials.Calming, token);
        using var run = BeginRun();
        run.ActivateSoft(typeof(NPCInteractable));
        nervous.ForEach(guest => guest.Interactable.BeginDirectInteraction(EInteractionText.Calm));
        run.Scope.Add(() => nervous.ForEach(CalmAnyway));
        run.Expect(SatisfactionType.CalmNervousPassenger, nervous.Count);
        await run.UntilEachHasFinished<PassengerCalmStarted, PassengerCalmed>(nervous, token);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static void CalmAnyway(NpcPassenger guest)
    {
        guest.IfAlive()?.Interactable.EndDirectInteraction(EInteractionText.Calm);
        guest.IfAlive()?.Emergency.ForceCalmDown();
    }

    static List<NpcPassenger> Frighten()
    {
        var picked = PassengerAssignmentService.PickAndAssignForBehavior(NpcBehavior.Nervous, NpcSpawner.Boarded);
        picked.ForEach(guest => guest.Emergency.StartPanic());
        return picked;
    }
}

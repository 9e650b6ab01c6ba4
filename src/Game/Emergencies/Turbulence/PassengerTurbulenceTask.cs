using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>The cabin shakes, somebody is hurt, and the player brings them the first-aid kit.</summary>
public sealed class PassengerTurbulenceTask : EmergencyTask
{
    /// <summary>The row's second line while the cabin shakes.</summary>
    [Authored] string shakingDescription = "";

    /// <summary>Short pause after first aid resolves, before the next flow task.</summary>
    [Authored(Min = 0)] float postEmergencyWaitDuration = 2.5f;

    public override string PickupItemTypeName => nameof(FirstAidKitObject);

    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Turbulence) < 1;

    protected override Equipment Gear => Equipment.FirstAidKit;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (runner.ShouldSkipEntireTaskForConsumedAdSkip(this)) return;
        if (TurbulenceManager.InstanceIfExists is not { } manager)
        {
            Log.Warning("PassengerTurbulenceTask: TurbulenceManager missing.");
            return;
        }

        using var run = BeginRun();
        var isLost = false;
        EventManager.Subscribe<TurbulenceFirstAidDone>(_ => run.Complete(), run.Scope);
        EventManager.Subscribe<TurbulenceTaskFailed>(_ =>
        {
            isLost = true;
            run.Complete();
        }, run.Scope);

        Present(TaskName, shakingDescription);
        manager.StartTurbulence(runner.ChainOf(this));
        await TaskRun.Until(() => !manager.IsShaking, token);
        if (token.IsCancellationRequested || !CanBeEquipped) return;
        if (manager.InjuredPassenger is not { } injured)
        {
            Log.Warning("PassengerTurbulenceTask: No injured passenger after turbulence.");
            return;
        }

        ((PatientRelease)injured.Serve.FirstAidServe).Open(run);
        await Equip(run, injured.Interactable.EnableInteract, token);
        await run.UntilDone(token);
        if (isLost) ReportLost(runner, token);
        float until = Clock.Time + postEmergencyWaitDuration;
        await TaskRun.Until(() => Clock.Time >= until, token);
    }

    public override void ForceComplete() => Settle(new TurbulenceFirstAidDone(Success: true));

    public override void ForceFail() => Settle(new TurbulenceTaskFailed(Passenger: null));

    void Settle<TOutcome>(TOutcome outcome) where TOutcome : struct
    {
        if (CurrentRun is null || TurbulenceManager.InstanceIfExists is not { InjuredPassenger: not null } manager)
            return;
        manager.StopTurbulence();
        EventManager.Trigger(outcome);
    }
}

using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Only starts the turbulence. Other tasks must lead the player to the kit.</summary>
public sealed class StartTurbulenceTask : BaseTaskSo
{
    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Turbulence) < 1;

    // Forced before it has begun, it would leave the steps that follow with nobody to help, and waiting for ever.
    public override bool EndsByItself => true;

    public override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var chain = runner.ChainOf(this);
        TurbulenceManager.Instance.StartTurbulence(chain);

        // With nobody to hurt, the steps that follow would wait for ever.
        if (TurbulenceManager.Instance.InjuredPassenger is null)
            runner.SkipOrComplete(failed: false, TaskSkipReason.ParentChainSkip, chain);
        return Task.CompletedTask;
    }
}

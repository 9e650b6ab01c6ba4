using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Emergencies;

/// <summary>Only starts the turbulence. Other tasks must lead the player to the kit.</summary>
public sealed class StartTurbulenceTask : BaseTaskSo
{
    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredBehaviorCount(NpcBehavior.Turbulence) < 1;

    public override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        TurbulenceManager.Instance.StartTurbulence();
        return Task.CompletedTask;
    }
}

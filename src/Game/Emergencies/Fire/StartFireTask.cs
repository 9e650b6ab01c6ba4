using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>Only starts a fire. It runs its course with no task waiting for it.</summary>
public sealed class StartFireTask : BaseTaskSo
{
    // Forced before it has begun, it would leave the steps that follow without a fire, and waiting for ever.
    public override bool EndsByItself => true;

    public override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        FireManager.Instance.StartNextFire(runner.ChainOf(this));
        return Task.CompletedTask;
    }
}

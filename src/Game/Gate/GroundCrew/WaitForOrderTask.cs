using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Gate;

/// <summary>Waits until the supplies are ordered, so that nobody takes the caterer's box while it is empty.</summary>
public sealed class WaitForOrderTask : BaseTaskSo
{
    public override bool IsWork => false;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        EventManager.Subscribe(Consts.EventNames.OrderRequested, run.Complete, run.Scope);
        await run.UntilDone(token);
    }

    /// <summary>What has been chosen by now is ordered.</summary>
    public override void ForceComplete() => EventManager.Trigger(Consts.EventNames.OrderRequested);
}

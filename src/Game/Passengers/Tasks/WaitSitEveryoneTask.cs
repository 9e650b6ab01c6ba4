using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Holds the flow until every passenger has sat down.</summary>
public class WaitSitEveryoneTask : BaseTaskSo
{
    /// <inheritdoc/>
    public override Task RunAsync(TaskRunner runner, CancellationToken token) =>
        TaskRun.Until(static () => NpcSpawner.Instance.SitEveryone, token);
}

/// <summary>Marks the place in a flow from which on passengers can be given things to want and do.</summary>
public sealed class AssignPassengersAfterSeatedTask : WaitSitEveryoneTask;

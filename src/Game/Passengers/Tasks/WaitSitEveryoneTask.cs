using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Holds the flow until every passenger has sat down.</summary>
public class WaitSitEveryoneTask : BaseTaskSo
{
    /// <summary>Seconds in which its row can be read.</summary>
    const float ReadingSeconds = 2;

    public override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var earliest = TaskName.Length > 0 ? Clock.Time + ReadingSeconds : 0;
        return TaskRun.Until(() => NpcSpawner.Instance.SitEveryone && Clock.Time >= earliest, token);
    }
}

/// <summary>Marks the place in a flow from which on passengers can be given things to want and do.</summary>
public sealed class AssignPassengersAfterSeatedTask : WaitSitEveryoneTask;

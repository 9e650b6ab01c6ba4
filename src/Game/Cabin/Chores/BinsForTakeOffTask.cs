using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>No aircraft takes off with open bins: those that nobody was asked to close do so by themselves.</summary>
public sealed class BinsForTakeOffTask : InstantTask
{
    protected override void Run(TaskRunner runner) =>
        TaskTargets.Objects<LuggageBehavior>().ForEach(bin => bin.ForceClose());
}

using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>No aircraft takes off with open bins: those that nobody was asked to close do so by themselves.</summary>
public sealed class BinsForTakeOffTask : BaseTaskSo
{
    /// <inheritdoc/>
    public override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        foreach (var bin in TaskTargets.Objects<LuggageBehavior>()) bin.ForceClose();
        return Task.CompletedTask;
    }
}

namespace Sunmerra.Flow;

/// <summary>A task that changes the cabin in one step and leaves nothing for the player to do.</summary>
public abstract class InstantTask : BaseTaskSo
{
    public sealed override Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        Run(runner);
        return Task.CompletedTask;
    }

    /// <summary>Makes the change.</summary>
    protected abstract void Run(TaskRunner runner);
}

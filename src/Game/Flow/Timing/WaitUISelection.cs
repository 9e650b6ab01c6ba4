namespace Sunmerra.Flow;

/// <summary>Holds the flow until the player has chosen something in a panel or walked into a trigger area.</summary>
public sealed class WaitUISelection : BaseTaskSo
{
    /// <summary>Ends the wait, if there is one.</summary>
    public static void CompleteTask() => AwaitedSignal<WaitUISelection>.Give();

    /// <inheritdoc/>
    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        AwaitedSignal<WaitUISelection>.Completes(run);
        await run.UntilDone(token);
    }
}

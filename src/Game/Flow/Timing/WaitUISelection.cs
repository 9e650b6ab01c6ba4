using Sunmerra.Core;

namespace Sunmerra.Flow;

/// <summary>Holds the flow until the player has chosen something in a panel or walked into a trigger area.</summary>
public sealed class WaitUISelection : BaseTaskSo
{
    /// <summary>Whether the choice is an announcement, on the interphone's panel.</summary>
    [Authored] public bool OpensInterphone { get; init; }

    /// <summary>Whether it waits just now.</summary>
    public bool IsWaiting => CurrentRun is not null;

    /// <summary>Ends the wait, if there is one.</summary>
    public static void CompleteTask() => AwaitedSignal<WaitUISelection>.Give();

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        AwaitedSignal<WaitUISelection>.Completes(run);
        if (OpensInterphone)
        {
            IPlayerDisplay.Current?.ShowInterphoneUI();
            run.Scope.Add(() => IPlayerDisplay.Current?.DismissInterphoneUI());
        }

        await run.UntilDone(token);
    }
}

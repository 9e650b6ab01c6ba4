using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Care;

/// <summary>The player finds the lost thing and picks it up. "{0}" in the description is its name.</summary>
public sealed class LostItemFindTask : HoldObjectTask
{
    public override bool IsDisabledByPassengerConfig => Lost.IsDisabled;

    public override bool ShouldSkipAfterActionable => Lost.CameToNothing;

    static LostItemRuntime Lost => LostItemRuntime.Current;

    public override Task WaitUntilActionableAsync(CancellationToken token) => Lost.UntilItCanBeFetched(token);

    // The next step cannot be done with empty hands.
    public override void ForceComplete()
    {
        if (Lost is { CameToNothing: false, SpawnedItem: { IsHeld: false } item })
            Interactor.Instance.TryHoldDirectly(item);
        Lost.ItemHeld = true;
        base.ForceComplete();
    }

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (Lost.Delivered) return;
        ITaskList.Current?.UpdateTaskDescription(TaskName, TaskDescription.Replace("{0}", Lost.Chosen?.DisplayName));
        await base.RunAsync(run, type, token);
        Lost.ItemHeld = true;
    }
}

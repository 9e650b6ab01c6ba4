using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Tests.Examples;

/// <summary>The player picks up every toy in the cabin.</summary>
public sealed class GatherToysTask : BaseTaskSo
{
    public override string TargetObjectTypeName => nameof(LostToy);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();     // undoes all below, however the task ends
        run.Activate(typeof(LostToy));  // cabin objects react only while their exact class is active
        await run.UntilEachIsUsed(TaskTargets.Objects<LostToy>(), token);  // drives the row's counter
    }
}

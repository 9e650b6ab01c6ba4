using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A task on the cabin objects of one authored class. With a name that is no class, it ends at once.</summary>
public abstract class TargetedTask : BaseTaskSo
{
    /// <summary>The exact class of the objects.</summary>
    [Authored, BaseObjectType] string targetObjectTypeName = "";

    public override string TargetObjectTypeName => targetObjectTypeName;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (TaskTypes.Resolve(targetObjectTypeName) is not { } type) return;
        using var run = BeginRun();
        await RunAsync(run, type, OutlastsForcedEnd ? runner.FlowLifetime : token);
    }

    public override void ForceComplete()
    {
        if (OutlastsForcedEnd) return;
        if (TaskTypes.Find(targetObjectTypeName) is { } type) TaskTargets.Sweep(ObjectsToSweep(type));
        CurrentRun?.Complete();
    }

    public override void Check(Problems problems)
    {
        base.Check(problems);
        problems.Require(targetObjectTypeName.Length > 0, nameof(targetObjectTypeName), "is missing");
    }

    /// <summary>
    /// Whether the body goes on to its own end after the task was forced; it still ends with the flow.
    /// </summary>
    protected virtual bool OutlastsForcedEnd => false;

    /// <summary>Names another class for the runs to come.</summary>
    protected void Retarget(string typeName) => targetObjectTypeName = typeName;

    /// <summary>The objects that a forced end uses in the player's place.</summary>
    protected virtual IEnumerable<BaseObject> ObjectsToSweep(Type type) => TaskTargets.Objects(type);

    /// <summary>The body, with its run begun and its class found.</summary>
    protected abstract Task RunAsync(TaskRun run, Type type, CancellationToken token);
}

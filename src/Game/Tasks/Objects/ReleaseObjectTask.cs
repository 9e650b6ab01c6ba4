using Sunmerra.Interaction;

namespace Sunmerra.Tasks;

/// <summary>Lights the release areas of one class and waits until the target item is put into one of them.</summary>
public class ReleaseObjectTask : TargetedTask
{
    /// <summary>The exact class of the areas that take the item.</summary>
    [Authored, ReleaseAreaType] string releaseAreaTypeName = "";

    /// <summary>The class of the passengers' points, when a passenger receives the item.</summary>
    [Authored, BaseObjectType] public string ServeToObjectTypeName { get; init; } = "";

    /// <inheritdoc/>
    public override string ReleaseAreaTypeName => releaseAreaTypeName;

    /// <inheritdoc/>
    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (TaskTypes.Find(releaseAreaTypeName) is not { } areaType)
        {
            Log.Error("Could not find release area type: " + releaseAreaTypeName);
            return;
        }

        run.Activate(areaType);
        var areas = TaskTypes.Objects(areaType).OfType<ReleaseAreaGrid>().ToList();
        foreach (var area in areas)
        {
            area.OnItemReleased += Released;
            run.Scope.Add(() => area.OnItemReleased -= Released);
        }
        // JOIN(passengers): if (TaskTypes.Find(ServeToObjectTypeName) is { } receiverType) BindReceivers(run, receiverType, areas);
        await run.UntilDone(token);

        void Released(BaseObject item, ReleaseAreaGrid area)
        {
            if (item.GetType() == type) run.Complete();
        }
    }
}

using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Uses all objects of several classes at once. The player does nothing.</summary>
public sealed class MultipleInteractObjectTask : InstantTask
{
    /// <summary>The exact classes of the objects.</summary>
    [Authored, BaseObjectType] public List<string> TargetObjectTypeNames { get; init; } = [];

    /// <summary>Whether loose supplies among them are put in their places at once, and nothing is used.</summary>
    [Authored] public bool PlaceServiceBox { get; init; }

    public override string? TargetObjectTypeName => TargetObjectTypeNames.FirstOrDefault();

    protected override void Run(TaskRunner runner)
    {
        var types = TargetObjectTypeNames.Select(TaskTypes.Resolve).OfType<Type>().ToList();
        if (types.Count == 0)
        {
            Log.Error("No valid types found!");
            return;
        }

        using var run = BeginRun();
        types.ForEach(PlaceServiceBox ? run.ActivateSoft : run.Activate);
        foreach (var target in types.SelectMany(TaskTargets.Objects))
        {
            if (target is not IServiceBox box)
            {
                if (!PlaceServiceBox) (target as InteractableObject)?.Interact();
            }
            else if (!PlaceServiceBox || box.IsLooseItem)
            {
                box.PlaceToNextRelease(instant: PlaceServiceBox);
            }
        }
        Log.Info($"✅ Task Completed: {Name} interactions");
    }

    public override void ForceComplete() =>
        TaskTargets.Sweep(TargetObjectTypeNames.Select(TaskTypes.Find).SelectMany(TaskTargets.Objects));
}

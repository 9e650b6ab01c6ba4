using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>Lights the release areas of one class and waits until the target item is put into one of them.</summary>
public class ReleaseObjectTask : TargetedTask
{
    /// <summary>The exact class of the areas that take the item.</summary>
    [Authored, ReleaseAreaType] string releaseAreaTypeName = "";

    /// <summary>The class of the passengers' points, when a passenger receives the item.</summary>
    [Authored, BaseObjectType] public string ServeToObjectTypeName { get; init; } = "";

    /// <summary>Second line of the row while the item isn't on board: one of the areas offers to get it.</summary>
    [Authored] public string MissingDescription { get; init; } = "";

    public override bool MovesItsTarget => true;

    public override string ReleaseAreaTypeName => releaseAreaTypeName;

    public override bool IsDisabledByPassengerConfig =>
        ReceiversTrouble is { } trouble && PassengerAssignmentService.GetConfiguredBehaviorCount(trouble) < 1;

    /// <summary>What the passenger who receives the item suffers from, if that is why they need it.</summary>
    NpcBehavior? ReceiversTrouble =>
        !ServeToObjectTypeName.Contains(nameof(NPCInteractable), StringComparison.OrdinalIgnoreCase) ? null
        : AreaIsFor("Vomit") ? NpcBehavior.Vomit
        : AreaIsFor("FirstAid") ? NpcBehavior.Turbulence
        : null;

    public override void ForceComplete()
    {
        PutAwayWhatIsCarried();
        base.ForceComplete();
    }

    protected override async Task RunAsync(TaskRun run, Type type, CancellationToken token)
    {
        if (TaskTypes.Find(releaseAreaTypeName) is not { } areaType)
        {
            Log.Error("Could not find release area type: " + releaseAreaTypeName);
            return;
        }

        // Let go of meanwhile, a trolley can be taken hold of again: nobody else would bring it to its place.
        if (!Interactor.Instance.IsPushing && TaskTargets.Objects(type).Exists(thing => thing is PushableObject))
            run.Activate(type);

        var areas = TaskTargets.Objects(areaType).OfType<ReleaseAreaGrid>().ToList();
        var skipsFirst = areas.FindAll(area => area.WillSkipFirst);
        run.Activate(areaType);
        ConfigureReleaseAreasForAdSkip(areas, skipsFirst);
        if (MissingDescription.Length > 0 && areas.OfType<AdSkipReleaseArea>().Any(area => area.RequiresAdToServe))
            TellWhatIsMissing(run, type, token).Forget();
        foreach (var area in areas)
        {
            area.OnItemReleased += Released;
            run.Scope.Add(() => area.OnItemReleased -= Released);
        }
        if (TaskTypes.Find(ServeToObjectTypeName) is { } receiverType) BindReceivers(run, receiverType, areas);
        await run.UntilDone(token);

        void Released(BaseObject item, ReleaseAreaGrid area)
        {
            if (item.GetType() == type) run.Complete();
        }
    }

    async Task TellWhatIsMissing(TaskRun run, Type type, CancellationToken token)
    {
        ITaskList.Current?.UpdateTaskDescription(TaskName, MissingDescription);
        await TaskRun.Until(
            () => run.IsCompleted || Interactor.Instance.GetHeldObject()?.GetType() == type, token);
        if (!run.IsCompleted) ITaskList.Current?.UpdateTaskDescription(TaskName, TaskDescription);
    }

    /// <summary>Without the supply there is no stock to take, and only the areas that make the offer remain.</summary>
    /// <param name="areas">All of the task's class.</param>
    /// <param name="skipsFirst">Those that were to skip a turn before the class was activated.</param>
    static void ConfigureReleaseAreasForAdSkip(List<ReleaseAreaGrid> areas, List<ReleaseAreaGrid> skipsFirst)
    {
        var lacking = areas.OfType<AdSkipReleaseArea>()
            .FirstOrDefault(area => area is { StockTypeName: not null, RequiresAdToServe: true });
        if (lacking is null) return;

        TaskTargets.Objects(TaskTypes.Find(lacking.StockTypeName)).ForEach(TaskTargets.Hide);
        foreach (var area in areas)
        {
            if (areas.Count > 1 && !skipsFirst.Contains(area))
            {
                TaskTargets.Hide(area);
                continue;
            }

            area.Object.SetActive(true);
            if (skipsFirst.Contains(area) || area.Object.GetInParents<NPCInteractable>() is not null)
                PassengerReleaseAdSkipConfigurator.ConfigurePassengerReleaseForAd(area, requiresAd: true);
            else
                area.LightUp();
        }
    }

    // The next task may wait for the thing at the place where this one would have left it.
    void PutAwayWhatIsCarried()
    {
        var (hands, type) = (Interactor.Instance, TaskTypes.Find(TargetObjectTypeName));
        var carried = hands.Pushing as BaseObject ?? hands.GetHeldObject();
        if (carried is null || carried.GetType() != type) return;
        var areas = TaskTargets.Objects(TaskTypes.Find(releaseAreaTypeName)).OfType<ReleaseAreaGrid>();
        if (areas.Where(hands.CanReleaseInto).MaxBy(area => area.IsWaiting) is not { } area) return;
        hands.ForceEndHold(area);
        hands.LetStand(carried.Object);
    }

    // For the length of the run, giving the item to a passenger puts it into the area nearest to them.
    static void BindReceivers(TaskRun run, Type receiverType, List<ReleaseAreaGrid> areas)
    {
        var (objects, manager) = (ObjectManager.Instance, TaskManager.Instance);
        objects.RegisterFallbacks();
        manager.RegisterActiveTaskTypeRelease(receiverType);
        run.Scope.Add(() => manager.UnregisterActiveTaskType(receiverType));

        var receivers = objects.GetObjectsOfType(receiverType).OfType<NPCInteractable>();
        foreach (var point in receivers.Where(point => point.TakeOverCurrentRelease))
        {
            var nearest = areas.Find(area => area == point.Passenger.Serve.FirstAidServe && area.Object.IsActive)
                ?? areas.MinBy(area => Vector3.DistanceSquared(area.Object.Position, point.Object.Position));
            if (nearest is not null) point.SetServing(nearest);
            run.Scope.Add(() => point.IfAlive()?.ResetServing());
        }
        run.Scope.Add(objects.UnregisterFallbacks);
    }

    bool AreaIsFor(string word) => releaseAreaTypeName.Contains(word, StringComparison.OrdinalIgnoreCase);
}

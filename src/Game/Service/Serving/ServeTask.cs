using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Service;

/// <summary>Lets passengers order meals, water and napkins, and waits until each has been served.</summary>
public sealed class ServeTask : BaseTaskSo
{
    /// <summary>Starts the lesson on taking orders from the trolley, the first time that is needed.</summary>
    const string StockTutorial = "StockTutorialCompleted";

    /// <summary>The kinds of order, which are handed out in turn.</summary>
    [Authored] public List<ServeReleasePair> ServeReleasePairs { get; init; } = [];

    public override bool IsDisabledByPassengerConfig =>
        Orders.Any() && Orders.All(order => PassengerAssignmentService.GetConfiguredOrderCount(order) <= 0);

    IEnumerable<OrderType> Orders =>
        ServeReleasePairs.Select(row => row.OrderType).Where(order => order != OrderType.None);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        using var run = BeginRun();
        PassengerAssignmentService.PickAndAssignOrdersRoundRobin(Orders, NpcSpawner.Boarded);
        ObjectManager.Instance.RegisterFallbacks();
        run.Scope.Add(() => ObjectManager.InstanceIfExists?.UnregisterFallbacks());

        int orders = 0;
        foreach (var row in ServeReleasePairs)
        {
            if (row.Resolve() is not var (source, area, point)) return;
            if (point is not null) LightUp(run, point, row.OrderType);
            orders += TakeOrders(run, source, area);
        }
        if (orders == 0)
        {
            Log.Debug("ServeTask: nobody has ordered anything.");
            return;
        }

        foreach (var point in TaskTargets.Objects<NPCInteractable>())
            if (point is { WillBeServed: false, TakeOverCurrentRelease: false }) point.DisableInteract();
        Interactor.Instance.SetClickToObjectEnabled(true);
        FoodCartObject.ConfigureManualStockPickups(armed: true);
        run.Scope.Add(PutStockAway);
        if (FoodCartObject.RequiresManualStockServe) EventManager.Trigger(StockTutorial);

        run.Require(orders);
        await run.UntilDone(token);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    public override void Check(Problems problems)
    {
        base.Check(problems);
        foreach (var row in ServeReleasePairs)
        {
            string[] names = [row.ServedObjectTypeName, row.ServeToAreaTypeName, row.ServeToObjectTypeName];
            foreach (string name in names.Where(name => TaskTypes.Find(name) is null))
                problems.Add(nameof(ServeReleasePairs), $"there is no class '{name}'");
        }
        if (ServeReleasePairs.CountBy(row => row.ServeToAreaTypeName).Any(area => area.Value > 1))
            problems.Add(nameof(ServeReleasePairs), "two rows have the same serve area");
    }

    static void LightUp(TaskRun run, Type pointType, OrderType order)
    {
        var manager = TaskManager.Instance;
        manager.RegisterActiveTaskTypeServing(pointType, order);
        run.Scope.Add(() => manager.UnregisterActiveTaskType(pointType));
    }

    /// <summary>Binds every passenger who waits for one kind of order, and answers how many they are.</summary>
    static int TakeOrders(TaskRun run, Type sourceType, Type areaType)
    {
        var sources = TaskTargets.Objects(sourceType);
        List<PassengerServeArea> waiting =
            [.. TaskTargets.Objects(areaType).OfType<PassengerServeArea>().Where(area => area.IsOrdered)];
        var source =
            FoodCartObject.RequiresManualStockServe ? null : sources.FirstOrDefault() as InteractableObject;

        // Only while the areas' class is active does the release button give to a passenger.
        run.ActivateSoft(areaType);
        foreach (var area in waiting)
        {
            var passenger = area.GetNpcInSeat()!;
            passenger.Interactable.SetServing(area, source);
            area.OnItemReleased += OnServed;
            run.Scope.Add(() =>
            {
                area.OnItemReleased -= OnServed;
                if (passenger.IsAlive()) EndOrder(passenger, wasServed: !waiting.Contains(area));
            });
        }
        return waiting.Count;

        void OnServed(BaseObject item, ReleaseAreaGrid into)
        {
            if (into is not PassengerServeArea area || !waiting.Remove(area)) return;
            area.GetNpcInSeat()!.Serve.ReturnToIdle();
            run.Count();
            if (waiting.Count == 0) sources.ForEach(box => box.IfAlive()?.Dispose());
        }
    }

    static void EndOrder(NpcPassenger passenger, bool wasServed)
    {
        passenger.Interactable.IfAlive()?.ResetServing();
        if (wasServed) return;
        passenger.RuntimeProfile = passenger.RuntimeProfile with { WillOrder = false };
        passenger.SetInTask(false);
        passenger.Serve.ReturnToIdle();
    }

    // After the service there is nowhere left to put an item that is still in the hands.
    static void PutStockAway()
    {
        if (Interactor.InstanceIfExists?.GetHeldObject() is ServedItem)
            CartServiceStockSwapUtil.TryReturnHeldServiceItem(World.First<FoodCartObject>());
        FoodCartObject.ConfigureManualStockPickups(armed: false);
    }
}

/// <summary>One kind of order in a service: where its items come from and where they go.</summary>
[Authored]
public sealed class ServeReleasePair
{
    /// <summary>The class of the boxes.</summary>
    public string ServedObjectTypeName { get; init; } = "";

    /// <summary>The class of the passengers' serve areas.</summary>
    public string ServeToAreaTypeName { get; init; } = "";

    /// <summary>The class of the passengers' interaction points.</summary>
    public string ServeToObjectTypeName { get; init; } = "NPCInteractable";

    public OrderType OrderType { get; init; }

    /// <summary>Its three classes; none, with an error in the log, when the boxes or the areas are misnamed.</summary>
    internal (Type Source, Type Area, Type? Point)? Resolve()
    {
        if (TaskTypes.Resolve(ServedObjectTypeName) is not { } source) return null;
        if (TaskTypes.Find(ServeToAreaTypeName) is { } area)
            return (source, area, TaskTypes.Find(ServeToObjectTypeName));
        Log.Error("Could not find serve area type: " + ServeToAreaTypeName);
        return null;
    }
}

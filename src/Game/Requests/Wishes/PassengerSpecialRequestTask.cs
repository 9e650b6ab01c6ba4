using Engine.Picture;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>A few passengers each wish for one of the extras, and the task waits until every wish is settled.</summary>
public sealed class PassengerSpecialRequestTask : BaseTaskSo
{
    const int FlashMilliseconds = 500;

    /// <summary>What may be asked for.</summary>
    [Authored] public SpecialRequestType AllowedRequests { get; init; } = SpecialRequestOwnership.AllRequestFlags;

    /// <summary>The catalogue; by default the game's own.</summary>
    [Authored] public SpecialRequestDatabaseSo? Database { get; init; }

    /// <summary>Whether a round of requests is under way.</summary>
    public static bool IsActiveRun => World.Local<Rounds>().Running > 0;

    /// <summary>A round in which nobody can ask for anything would only puzzle the player, as would its lesson.</summary>
    public override bool IsDisabledByPassengerConfig =>
        PassengerAssignmentService.GetConfiguredSpecialRequestCount() < 1
        || !SpecialRequestOwnership.HasAnyOwned() && !AllowsAd;

    public override bool WouldUseAdPathWithoutPurchase =>
        AllowWhenRequirementsMissing && ContentManager.IsSpecialRequestsCategory(RequiredContentCategory);

    /// <summary>The flight that introduces special requests asks only for what was bought.</summary>
    static bool AllowsAd =>
        DataManager.Instance.SceneLevel != FlightContentTaskGate.Config.SpecialRequestsUnlockLevel
        && AdSkipBucketResolver.IsFlowAdSkipAvailable(TaskRunner.AdSkipBucket.Special);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (runner.ShouldSkipEntireTaskForConsumedAdSkip(this)) return;
        int count = PassengerAssignmentService.GetConfiguredSpecialRequestCount();
        if (count < 1 || (Database ?? SpecialRequestDatabaseSo.Load()) is not { } catalogue) return;

        using var run = BeginRun();
        var (rounds, trolleys) = (World.Local<Rounds>(), TaskTargets.Objects<FoodCartObject>());
        rounds.Running++;
        run.Scope.Add(() =>
        {
            if (--rounds.Running == 0) trolleys.ForEach(trolley => trolley.Hint = null);
        });

        var serves = BuildBatch(RequestSequence.Build(catalogue.OnSale(AllowedRequests), count, AllowsAd), run);
        if (serves.Count == 0) return;
        run.ActivateSoft(typeof(NPCInteractable));
        run.ActivateSoft(typeof(SpecialRequestRelease));
        run.Scope.Add(SpecialItemHoldable.DiscardHeld);
        // Meals are taken from the trolley first, but extras are not.
        trolleys.ForEach(trolley => trolley.Hint = HoldableObject.GuestHint);
        serves.ForEach(serve => serve.Open());
        foreach (var point in TaskTargets.Objects<NPCInteractable>())
            if (!point.TakeOverCurrentRelease && !serves.Exists(serve => serve.Passenger == point.Passenger))
                point.DisableInteract();

        run.Require(serves.Count);
        await run.UntilDone(token);
        if (!token.IsCancellationRequested) await run.FlashSuccess(FlashMilliseconds);
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    /// <summary>Gives each request to a passenger of its own. One that nobody could settle is left out.</summary>
    static List<ActiveSpecialServe> BuildBatch(List<RequestSlot> slots, TaskRun run)
    {
        var farthest = FindAdPassenger(slots);
        HashSet<int> taken = farthest is null ? [] : [farthest.Object.Id];
        List<ActiveSpecialServe> serves = [];
        foreach (var slot in slots)
        {
            var source = slot.RequiresAd ? null : FindSource(slot.Request);
            if (!slot.RequiresAd && source is null)
            {
                Log.Debug($"PassengerSpecialRequestTask: there is no {slot.Request.RequestType} in the cabin.");
                continue;
            }
            if (Assign(slot.Request.OrderType, slot.RequiresAd ? farthest : null, taken) is not { } passenger) continue;
            taken.Add(passenger.Object.Id);
            serves.Add(new ActiveSpecialServe(slot, passenger, source, run));
        }
        return serves;
    }

    static InteractableObject? FindSource(SpecialRequestDefinition request) =>
        SpecialRequestDirectServe.FindPickupProxy(TaskTypes.Find(request.PickupItemTypeName),
            TaskTypes.Find(request.DeliveredItemTypeName), TaskTypes.Find(request.ReleaseAreaTypeName));

    static NpcPassenger? Assign(OrderType order, NpcPassenger? preferred, HashSet<int> taken) =>
        preferred is not null && PassengerAssignmentService.TryAssignPassengerToOrder(preferred, order)
            ? preferred
            : PassengerAssignmentService.PickAndAssignSingleForOrderExcluding(order, NpcSpawner.Boarded, taken);

    /// <summary>What was not bought is asked for by whoever the player will come to last.</summary>
    static NpcPassenger? FindAdPassenger(List<RequestSlot> slots)
    {
        if (slots.Find(slot => slot.RequiresAd).Request is not { } request || FindServiceStart() is not { } start)
            return null;
        return PassengerAssignmentService.BuildAvailableOrderPool(request.OrderType, NpcSpawner.Boarded, null)
            .MaxBy(passenger => Vector3.DistanceSquared(passenger.Object.Position, start));
    }

    static Vector3? FindServiceStart()
    {
        var eyes = Camera.Main?.Object.Position;
        var carts = TaskTargets.Objects<FoodCartObject>().Where(cart => cart.Object.IsActive);
        var nearest = carts.MinBy(cart => Vector3.DistanceSquared(cart.Object.Position, eyes ?? cart.Object.Position));
        return nearest?.Object.Position ?? eyes;
    }

    sealed class Rounds
    {
        public int Running { get; set; }
    }
}

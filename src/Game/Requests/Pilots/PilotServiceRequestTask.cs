using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Requests;

/// <summary>A pilot, or both, asks for something that the cabin can supply, and the player brings it.</summary>
public sealed class PilotServiceRequestTask : BaseTaskSo
{
    /// <summary>Whether every pilot asks; otherwise they take turns from one time to the next.</summary>
    [Authored] public bool RequestFromAllPilots { get; init; }

    /// <summary>The class of the pilots' drop points.</summary>
    [Authored, ReleaseAreaType]
    public string PilotReleaseAreaTypeName { get; init; } = nameof(PilotUniversalReleaseArea);

    /// <summary>What may be asked for, as far as it is in stock. What is listed twice is twice as likely.</summary>
    [Authored]
    public List<PilotRequestType> AllowedRequests { get; init; } =
        [PilotRequestType.Painkiller, PilotRequestType.Coffee, PilotRequestType.Water, PilotRequestType.Napkin];

    /// <summary>What is asked for, behind a rewarded ad, when none of those is.</summary>
    [Authored] public PilotRequestType AdFallbackRequest { get; init; } = PilotRequestType.Painkiller;

    /// <summary>The row's second line while there is nothing to fetch: it is in the hand, or not on board.</summary>
    [Authored] string deliveryDescription = "To whoever called";

    PilotRequestDefinition? selectedRequest;

    public override string? PickupItemTypeName => selectedRequest?.PickupItemTypeName;

    public override string? DeliveredItemTypeName => selectedRequest?.DeliveredItemTypeName;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var areaType = TaskTypes.Find(PilotReleaseAreaTypeName);
        List<ReleaseAreaGrid> areas = [.. TaskTargets.Objects(areaType).OfType<ReleaseAreaGrid>()];
        if (FindObstacle() is { } obstacle)
        {
            Log.Warning($"PilotServiceRequestTask skipped: {obstacle}");
            return;
        }
        if (SelectRequest() is not { } request) return;

        using var run = BeginRun();
        selectedRequest = request;
        run.Scope.Add(() => selectedRequest = null);
        var asked = RequestFromAllPilots
            ? Cockpit.Pilots.FindAll(point => !point.Pilot.IsFainted)
            : [Cockpit.TakeTurn(pilot => !pilot.IsFainted)!];
        run.Expect(request.SatisfactionType, asked.Count);
        run.ActivateSoft(typeof(PilotInteractable));
        run.ActivateSoft(areaType!);
        var supply = new PilotSupply(request, run);
        foreach (var point in asked)
        {
            Ask(point, request, run);
            Cockpit.Bind(point, areas, run.Scope);
            run.Scope.Add(() => Withdraw(point, request));
        }
        run.Present(request.TaskStepLabel, request.GetIcon(IconVariant.White));
        run.Require(asked.Count);

        // Somebody who faints meanwhile stops asking, and counts as missed.
        Predicate<PilotInteractable> isAsking = point => point.Pilot.CurrentRequest == request.RequestType;
        var isToFetch = true;
        await TaskRun.Until(() =>
        {
            if (run.IsCompleted || !asked.Exists(isAsking) || supply.HasRunOut) return true;
            if (isToFetch != (supply.IsSupplied && !IsInHand(request))) TurnTo(!isToFetch);
            return false;
        }, token);

        void TurnTo(bool fetching)
        {
            isToFetch = fetching;
            ITaskList.Current?.UpdateTaskDescription(TaskName, fetching ? TaskDescription : deliveryDescription);
        }
    }

    public override void ForceComplete() => CurrentRun?.Complete();

    static void Ask(PilotInteractable point, PilotRequestDefinition request, TaskRun run)
    {
        point.Pilot.StartRequest(request.RequestType);
        point.Pilot.OnRequestCompleted += OnCompleted;
        run.Scope.Add(() => point.Pilot.OnRequestCompleted -= OnCompleted);

        void OnCompleted(PilotRequestType type)
        {
            if (type != request.RequestType) return;
            point.DisableIndicator();
            FlightScore.Current.Add(request.SatisfactionType);
            run.Count();
        }
    }

    static bool IsInHand(PilotRequestDefinition request) =>
        Interactor.Instance.GetHeldObject() is { } held && request.MatchesDeliveredObject(held.GetType());

    static void Withdraw(PilotInteractable point, PilotRequestDefinition request)
    {
        if (point.IsAlive() && point.Pilot.CurrentRequest == request.RequestType)
            point.Pilot.CancelRequest(keepFainted: false);
    }

    string? FindObstacle() => Cockpit.FindObstacle(PilotReleaseAreaTypeName)
        ?? (Cockpit.Pilots.TrueForAll(point => point.Pilot.IsFainted) ? "all pilots are fainted." : null);

    PilotRequestDefinition? SelectRequest()
    {
        List<PilotRequestDefinition> stocked = [];
        foreach (var type in AllowedRequests)
            if (PilotRequestCatalogSo.TryGet(type, out var row) && PilotRequestCatalogSo.IsAvailable(row))
                stocked.Add(row);
        if (stocked.Count > 0) return Chance.Pick(stocked);
        return PilotRequestCatalogSo.TryGet(AdFallbackRequest, out var fallback) && fallback.HasAdPath()
            && AdSkipBucketResolver.IsAdPathAvailableForItem(fallback.RequiredSubCategory!.ItemType)
                ? fallback
                : null;
    }
}

using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>
/// For the length of a run, keeps what a pilot has asked for within reach, and marked while the hands are empty.
/// </summary>
sealed class PilotSupply
{
    readonly PilotRequestDefinition request;
    Scope? offered;
    bool isEmpty;

    public PilotSupply(PilotRequestDefinition request, TaskRun run)
    {
        this.request = request;
        if (PilotRequestCatalogSo.ResolvePickupSource(request) is not { } source) return;
        IsSupplied = true;
        run.ActivateSoft(source.GetType());
        if (source.Object.GetInParents<FoodCartObject>() is not null) RaiseShelf(run.Scope);
        Offer(source);

        var hands = Interactor.Instance;
        hands.OnHoldingChanged += OnHoldingChanged;
        run.Scope.Add(() =>
        {
            hands.OnHoldingChanged -= OnHoldingChanged;
            offered?.Dispose();
            PutBackWhatIsHeld();
        });
    }

    /// <summary>Whether any of it was on board.</summary>
    public bool IsSupplied { get; }

    /// <summary>Whether the last of it is used, or the ad that stood in for it: nobody else can be served.</summary>
    public bool HasRunOut =>
        IsSupplied ? isEmpty : !AdSkipBucketResolver.IsFlowAdSkipAvailable(TaskRunner.AdSkipBucket.Special);

    static void PutBackWhatIsHeld()
    {
        if (Interactor.InstanceIfExists?.GetHeldObject() is ServedItem item) ServiceBox.For(item.Order)?.Return(item);
        SpecialItemHoldable.DiscardHeld();
    }

    void RaiseShelf(Scope scope)
    {
        var before = FoodCartHoldableObject.ResolveServiceOnTopForAll();
        FoodCartHoldableObject.EnsureServiceOnTopForAll(request.CartServiceShelf);
        scope.Add(() => FoodCartHoldableObject.EnsureServiceOnTopForAll(before));
    }

    void OnHoldingChanged(bool isHolding)
    {
        offered?.Dispose();
        if (isHolding || !PilotNpc.HasActiveRequest(request.RequestType)) return;
        if (PilotRequestCatalogSo.ResolvePickupSource(request) is { } next) Offer(next);
        else isEmpty = true;
    }

    void Offer(InteractableObject source)
    {
        offered = new Scope();
        var marker = source.Object.Require<Marker>();
        bool wasShown = marker.IsShown;
        marker.IsShown = true;
        (source as ICartServiceStock)?.SetCartServePickupArmed(true);
        source.SetTaskTargetAvailable(true);
        offered.Add(() =>
        {
            marker.IsShown = wasShown;
            if (!source.IsAlive()) return;
            source.SetTaskTargetAvailable(false);
            (source as ICartServiceStock)?.SetCartServePickupArmed(false);
        });
    }
}

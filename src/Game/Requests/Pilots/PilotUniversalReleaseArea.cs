using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>A pilot's drop point. It takes whatever that pilot is asking for at the moment, and nothing else.</summary>
public sealed class PilotUniversalReleaseArea : AdSkipReleaseArea
{
    PilotInteractable? boundPilot;

    /// <summary>The pilot that a task has bound it to, else the one that it lies under.</summary>
    public PilotInteractable? LinkedPilotInteractable => boundPilot ?? Object.GetInParents<PilotInteractable>();

    public PilotNpc? LinkedPilotNpc => LinkedPilotInteractable?.Pilot;

    public override ItemType? Supply => Request?.HasAdPath() == true ? Request.RequiredSubCategory!.ItemType : null;

    protected override string RewardedPlacement => Request?.RewardedPlacement ?? "";

    bool NeedsFirstAid => Request?.RequestType == PilotRequestType.FirstAidKit;

    PilotRequestDefinition? Request => LinkedPilotNpc?.ActiveDefinition;

    /// <summary>Whether the supply for a request was not bought.</summary>
    public static bool RequiresAdForRequest(PilotRequestDefinition? request) =>
        request?.RequiredSubCategory is { } supply && AdSkipBucketResolver.RequiresAdForItem(supply.ItemType);

    public bool IsLinkedToPilot(PilotNpc? pilot) => pilot is not null && pilot == LinkedPilotNpc;

    public void BindToPilot(PilotInteractable pilot) => boundPilot = pilot;

    public void ClearPilotBinding() => boundPilot = null;

    public override bool IsInteractable() => base.IsInteractable() && LinkedPilotNpc is { IsRequestActive: true };

    public override bool IsHeldObjectAllowed(IHoldable heldItem) =>
        Request?.MatchesDeliveredObject(heldItem.GetType()) == true;

    public override string GetInteractionText() =>
        NeedsFirstAid && RequiresAdForRequest(Request) ? "First Aid"
        : Request is { InteractionText: [_, ..] words } ? words
        : base.GetInteractionText();

    /// <summary>A first-aid kit comes into the player's hands; anything else serves the pilot outright.</summary>
    public override bool TrySkip()
    {
        if (Request is not { } request) return false;
        if (NeedsFirstAid) return base.TrySkip();
        var pilot = LinkedPilotNpc!;
        return TaskRunner.Instance.CompleteAdSkipSuccess(
            TaskRunner.AdSkipBucket.Special, () => pilot.CompleteRequest(request.RequestType));
    }

    public override void Decline()
    {
        if (NeedsFirstAid) EventManager.Trigger(new PilotFirstAidTaskFailed(LinkedPilotNpc));
        TaskRunner.Instance.FailFirstActiveTaskOfType(
            NeedsFirstAid ? TaskTypes.Find("PilotFirstAidKitTask") : typeof(PilotServiceRequestTask),
            TaskSkipReason.AdSkip);
    }

    public override Sprite? GetInteractionHoldIconOverride() => Request?.GetIcon(IconVariant.White);

    public override OrderType GetOrderType() => Request?.OrderType ?? OrderType.None;

    /// <summary>It is the pilot who is marked.</summary>
    public override void EnableIndicator()
    {
    }

    public override void SetHighlighted(bool highlighted) => LinkedPilotInteractable?.SetHighlighted(highlighted);

    public override void Dispose() => ClearOccupancyForReuse();

    /// <summary>The pilot is shown with a prop of their own, so the thing that was brought goes.</summary>
    protected override void OnPassengerItemReleased(BaseObject released)
    {
        if (released is ServedItem or SpecialItemHoldable) released.Object.Destroy();
        if (Request is { } request) LinkedPilotNpc!.CompleteRequest(request.RequestType);
    }
}

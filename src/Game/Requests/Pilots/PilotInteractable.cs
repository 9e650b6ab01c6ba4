using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Requests;

/// <summary>The target through which the player gives a pilot what was asked for.</summary>
public sealed class PilotInteractable : InteractableObject, IServingProxy
{
    ReleaseAreaGrid? releaseAreaGrid;
    EInteractionText preText;

    /// <summary>The pilot whom it belongs to.</summary>
    public PilotNpc Pilot => field ??= Object.Require<PilotNpc>();

    public ReleaseAreaGrid? GetServingArea() => releaseAreaGrid;

    /// <summary>Lets the pilot stand in for an area.</summary>
    public void SetServing(ReleaseAreaGrid nearestArea)
    {
        if (releaseAreaGrid is null) preText = InteractionText;
        (releaseAreaGrid, InteractionText) = (nearestArea, EInteractionText.Serve);
    }

    /// <summary>The pilot no longer stands in for an area.</summary>
    public void ResetServing()
    {
        if (releaseAreaGrid is not null) (releaseAreaGrid, InteractionText) = (null, preText);
    }

    public override bool IsInteractable() => base.IsInteractable() && Pilot.IsRequestActive;

    public override Sprite? GetInteractionHoldIconOverride() => Pilot.ActiveDefinition?.GetIcon(IconVariant.White);

    public override string? GetHint() => releaseAreaGrid is null || Interactor.Instance.CanReleaseInto(releaseAreaGrid)
        ? null
        : Pilot.ActiveDefinition?.Hint;

    public override void Interact()
    {
        if (!IsInteractable()) return;
        if (releaseAreaGrid is null)
        {
            base.Interact();
            return;
        }
        if (Pilot.ActiveDefinition is not { } request || Interactor.Instance.GetHeldObject() is not { } held) return;
        if (!request.MatchesDeliveredObject(held.GetType())) return;
        Interactor.Instance.ForceEndHold(releaseAreaGrid);
        Pilot.CompleteRequest(request.RequestType);
    }
}

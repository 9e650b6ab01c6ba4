using Engine.Picture;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Service;

namespace Sunmerra.Emergencies;

/// <summary>
/// Emergency equipment in its place on the wall. A press hands out a copy, so that the next emergency finds it there
/// again. Its <see cref="EmergencyHoldable"/> lies on the same object, and at most one of the two is enabled.
/// </summary>
public abstract class EmergencyStock(ItemType supply) : ServiceItemInteractable, IAdGrantPart
{
    /// <summary>Where it was put.</summary>
    protected ReleaseAreaGrid? Place { get; private set; }

    public override void Initialize()
    {
        base.Initialize();
        (IsInteractionAvailable, Enabled) = (true, true);
        Object.Get<HoldableObject>()?.Enabled = false;
    }

    /// <summary>Each set takes the first place of its class that has none yet.</summary>
    public override void PlaceToNextRelease(bool instant)
    {
        var gridType = ServiceItemAutoPlacer.ResolveGridType(GalleyReleaseTypeName);
        var places = TaskTargets.Objects(gridType);
        int free = places.FindIndex(place => place is ReleaseAreaGrid { IsReleased: false });
        if (!IsLooseItem || free < 0 || !ServiceItemAutoPlacer.PlaceToGalleyGrid(Object, gridType, free, instant))
            return;
        Place = (ReleaseAreaGrid)places[free];
        Place.IsReleased = true;
        (Place as EquipmentPlace)?.FitOut();
        DeliveryPlacementUtil.MarkPlaced(Object);
        SetInteractionColliderEnabled(false);
    }

    public override void Interact()
    {
        if (TryPlaceToGalley() || !EmergencyAdHoldableGrant.TryGrantIntoHands(supply, source: Object)) return;
        LeaveBare().Forget();
        Interact(playFeedback: false);
    }

    /// <summary>While it is wanted it has a red outline, which shows from afar.</summary>
    public override void SetHighlighted(bool highlighted)
    {
        base.SetHighlighted(highlighted);
        if (!highlighted && this.IsAlive() && IsMarked) (Outline.Color, Outline.Width) = (Red, Outline.FullWidth);
    }

    public void OnGranted()
    {
        Enabled = false;
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        (Enabled, InteractionText) = (false, EInteractionText.PickUp);
    }
}

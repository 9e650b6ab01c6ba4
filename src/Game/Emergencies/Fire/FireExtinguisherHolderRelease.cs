using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Core;

namespace Sunmerra.Emergencies;

/// <summary>The clips on the wall. The first extinguisher in them is their own, and they take no other.</summary>
public sealed class FireExtinguisherHolderRelease : EquipmentPlace
{
    /// <summary>The extinguisher that belongs here.</summary>
    public FireExtinguisherHoldable? HomeExtinguisher { get; private set; }

    /// <summary>Makes an extinguisher its own, unless it has one.</summary>
    public void Adopt(FireExtinguisherHoldable extinguisher)
    {
        if (!HomeExtinguisher.IsAlive()) (HomeExtinguisher, extinguisher.Holder) = (extinguisher, this);
    }

    public override bool IsHeldObjectAllowed(IHoldable heldItem) =>
        heldItem is FireExtinguisherHoldable && (!HomeExtinguisher.IsAlive() || heldItem == HomeExtinguisher);

    public override Sprite? GetInteractionHoldIconOverride() =>
        IconLibrarySo.Get(GameIconId.FireExtinguisher, IconVariant.White);

    public override void Initialize()
    {
        base.Initialize();
        ClearOccupancyForReuse();
    }

    public override void EnableIndicator()
    {
        if (Interactor.Instance.GetHeldObject() is { } held && IsHeldObjectAllowed(held))
            base.EnableIndicator();
    }

    /// <summary>Its shape would hide the extinguisher in it from the crosshair.</summary>
    public override void Dispose()
    {
        DisableIndicator();
        SetShapeEnabled(false);
    }

    protected override void OnPassengerItemReleased(BaseObject released) => Adopt((FireExtinguisherHoldable)released);
}

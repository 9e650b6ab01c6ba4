using Sunmerra.Cabin;

namespace Sunmerra.Care;

/// <summary>A lost thing on its way back to its owner.</summary>
public sealed class LostItemHoldable : HoldableObject
{
    public ELostItemType ItemType { get; private set; }

    public override float SecondsToGive => LostItemRelease.OfferingSeconds;

    /// <summary>Says what it is.</summary>
    public void Configure(ELostItemType type) => ItemType = type;

    /// <summary>Takes it out of the cabin, now that its owner has it.</summary>
    public void DisposeAfterDeliver()
    {
        if (!this.IsAlive()) return;
        ObjectManager.InstanceIfExists?.UnregisterObject(this);
        Object.SetActive(false);
        Object.Destroy();
    }

    public override void Hold()
    {
        base.Hold();
        if (LostItemRuntime.Current.SpawnedItem == this) LostItemRuntime.Current.ItemHeld = true;
    }

    /// <summary>It is held out where it is, until the passenger reaches for it.</summary>
    public override void PutDownIn(ReleaseAreaGrid area)
    {
        Release();
        area.NotifyItemReleased(this);
        area.Dispose();
    }
}

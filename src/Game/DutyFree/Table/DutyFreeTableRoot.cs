namespace Sunmerra.DutyFree;

/// <summary>The stock of the duty-free table: the slots below it, by product.</summary>
public sealed class DutyFreeTableRoot : Component
{
    /// <summary>Its slots; by default all below it.</summary>
    [Authored] List<DutyFreeProductSlot> productSlots = [];

    /// <summary>The table of the scene, if it has one.</summary>
    public static DutyFreeTableRoot? Instance => World.First<DutyFreeTableRoot>();

    List<DutyFreeProductSlot> Slots => field ??=
        productSlots.Count > 0 ? productSlots : Object.AllInChildren<DutyFreeProductSlot>(includeInactive: true);

    /// <summary>Of two slots with one product, the later serves.</summary>
    public DutyFreeProductSlot? GetSlot(DutyFreeProductType type) =>
        type == DutyFreeProductType.None ? null : Slots.FindLast(slot => slot.ProductType == type);

    public int GetAvailableStock(DutyFreeProductType type) => GetSlot(type)?.AvailableStock ?? 0;

    /// <inheritdoc cref="DutyFreeProductSlot.TryConsume"/>
    public bool TryConsumeForCustomer(DutyFreeProductType type, SceneObject hand, Action onArrived) =>
        GetSlot(type)?.TryConsume(hand, onArrived) ?? false;

    public void ResetAllSlots() => Slots.ForEach(slot => slot.ResetStock());

    // Nothing here calls what follows.

    /// <inheritdoc cref="DutyFreeProductSlot.TryTakeStockVisual"/>
    public bool TryTakeStockVisualForCustomer(DutyFreeProductType type, out SceneObject? unit)
    {
        unit = null;
        return GetSlot(type)?.TryTakeStockVisual(out unit) ?? false;
    }
}

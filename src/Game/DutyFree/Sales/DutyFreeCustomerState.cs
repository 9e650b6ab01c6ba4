/*
 * Keeps a passenger's purchase as a product and a few flags, which go from AssignProduct over
 * MarkServed to MarkPaid. Definition, Pricing and HoldIcon are not stored but looked up in the
 * current catalogue at each reading, so they are null while there is none or it lacks the product.
 */
using Engine.Interface;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

/// <summary>What a passenger buys, and how far the sale has come. Only customers have one.</summary>
public sealed class DutyFreeCustomerState : Component, IPurchase
{
    public DutyFreeProductType AssignedProduct { get; private set; }

    public bool WantsDutyFree => AssignedProduct != DutyFreeProductType.None;

    public bool PaysByCard { get; private set; } = true;

    public bool IsServed { get; private set; }

    public bool IsPaid { get; private set; }

    /// <summary>
    /// True only between MarkServed and MarkPaid; the payment step finds its debtors by it.
    /// </summary>
    public bool NeedsPayment => IsServed && !IsPaid;

    /// <summary>The catalogue's entry for the product.</summary>
    public DutyFreeProductDefinition? Definition =>
        Catalog?.TryGetDefinition(AssignedProduct, out var found) == true ? found : null;

    public PosPaymentPricing? Pricing => Definition?.ToPricing();

    public Sprite? HoldIcon => Catalog?.ResolveHoldIcon(AssignedProduct);

    static DutyFreeProductCatalogSO? Catalog => DutyFreeProductCatalogSO.RuntimeInstance;

    /// <summary>Begins a new sale.</summary>
    public void AssignProduct(DutyFreeProductType type) =>
        (AssignedProduct, PaysByCard, IsServed, IsPaid) = (type, true, false, false);

    public void AssignPaymentMethod(bool byCard) => PaysByCard = byCard;

    /// <summary>
    /// Clears IsPaid as well, so that serving leaves a debt.
    /// </summary>
    public void MarkServed() => (IsServed, IsPaid) = (true, false);

    public void MarkPaid() => IsPaid = true;

    /// <summary>
    /// With None, WantsDutyFree turns false and the flags of the last sale are gone.
    /// </summary>
    public void ResetForSpawn() => AssignProduct(DutyFreeProductType.None);
}

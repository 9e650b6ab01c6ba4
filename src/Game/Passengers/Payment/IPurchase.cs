using Engine.Interface;

namespace Sunmerra.Passengers;

/// <summary>What a product costs, and how it is shown and booked.</summary>
/// <param name="BasePrice">In dollars.</param>
/// <param name="ManifestSubKey">Its row among the flight's earnings; without one it gets none.</param>
/// <param name="DisplayName">Its name on the terminal.</param>
/// <param name="ProductIcon">Its picture on the terminal.</param>
public readonly record struct PosPaymentPricing(
    float BasePrice, string ManifestSubKey, string DisplayName, Sprite? ProductIcon);

/// <summary>What a passenger has bought. It is a component beside their <see cref="NPCObject"/>.</summary>
public interface IPurchase
{
    /// <summary>Whether it has been handed over and not yet paid for.</summary>
    bool NeedsPayment { get; }

    bool PaysByCard { get; }

    /// <summary>The product's price, paid or not; none without a product.</summary>
    PosPaymentPricing? Pricing { get; }

    /// <summary>The product's icon for the action button.</summary>
    Sprite? HoldIcon { get; }

    /// <summary>Forgets it, for a passenger who boards anew.</summary>
    void ResetForSpawn();
}

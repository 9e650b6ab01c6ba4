namespace Tervani.Revenue;

/// <summary>Whether the player has ever bought something.</summary>
public interface IPurchaseDataSource
{
    event Action? PurchaseMade;

    bool WasPurchaseMade { get; }

    /// <summary>Local time; the zero time if unknown.</summary>
    DateTime LastPurchaseTime { get; }
}

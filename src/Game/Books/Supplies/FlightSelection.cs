namespace Sunmerra.Books;

/// <summary>How an owned item was paid for.</summary>
public enum ContentPurchaseSource
{
    Money,
    Gem,
    RewardedAd,
}

/// <summary>
/// The supplies of the coming flight, and what was paid for each, so that exactly that is given back.
/// </summary>
sealed class FlightSelection
{
    readonly Dictionary<string, Receipt> receipts = [];

    /// <summary>What the selection takes from the budget.</summary>
    public float TotalCost { get; private set; }

    public bool Owns(string id) => receipts.ContainsKey(id);

    /// <summary>What was paid for an item; nothing for one that is not owned.</summary>
    public Receipt ReceiptOf(ContentSubCategorySo? item) =>
        item is null ? default : receipts.GetValueOrDefault(item.SubCategoryID);

    /// <summary>Enters an item, or changes how it was paid.</summary>
    public void Put(ContentSubCategorySo item, Receipt receipt)
    {
        receipts[item.SubCategoryID] = receipt;
        AddUp();
    }

    public void Remove(ContentSubCategorySo item)
    {
        receipts.Remove(item.SubCategoryID);
        AddUp();
    }

    public void Clear()
    {
        receipts.Clear();
        AddUp();
    }

    void AddUp() => TotalCost = receipts.Values.Sum(receipt => receipt.Money);
}

/// <summary>What one item cost, and in what.</summary>
readonly record struct Receipt(ContentPurchaseSource Source, float Money = 0, int Gems = 0);

namespace Sunmerra.Progress;

public sealed class InventorySaveData
{
    public List<CurrencyData> Currencies { get; set; } = [];

    public List<ItemData> Items { get; set; } = [];
}

/// <summary>A saved balance.</summary>
public readonly record struct CurrencyData(string CurrencyName, int Amount);

/// <summary>A saved count of items.</summary>
public readonly record struct ItemData(string ItemName, int Amount);

using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Holds items, and the currencies other than money and gems. Every change is written at once.</summary>
public sealed class InventorySystem : PersistentSingleton<InventorySystem>
{
    /// <summary>The currencies that can be restored from the file.</summary>
    [Authored] List<CurrencySO> knownCurrencies = [];

    /// <summary>The items that can be restored from the file.</summary>
    [Authored] List<InventoryItemSO> knownItems = [];

    readonly Dictionary<CurrencySO, int> currencyAmounts = [];
    readonly Dictionary<InventoryItemSO, int> itemAmounts = [];

    /// <summary>Raised with the new balance.</summary>
    public event Action<CurrencySO, int>? OnCurrencyChanged;

    /// <summary>Raised with the new count.</summary>
    public event Action<InventoryItemSO, int>? OnItemChanged;

    static InventorySaveData? InTransit => SaveGameBridge.Data?.InventoryInTransit;

    /// <summary>The balance of a currency; 0 for one never held.</summary>
    public int GetCurrencyAmount(CurrencySO currency) => currencyAmounts.GetValueOrDefault(currency);

    /// <summary>How many of an item there are.</summary>
    public int GetItemAmount(InventoryItemSO item) => itemAmounts.GetValueOrDefault(item);

    /// <summary>Changes a balance, announces it and saves.</summary>
    public void AddCurrency(CurrencySO currency, int amount)
    {
        var balance = currencyAmounts[currency] = GetCurrencyAmount(currency) + amount;
        OnCurrencyChanged?.Invoke(currency, balance);
        SaveInventory();
    }

    /// <summary>Changes a count, announces it and saves.</summary>
    public void AddItem(InventoryItemSO item, int amount)
    {
        var count = itemAmounts[item] = GetItemAmount(item) + amount;
        if (count < 1)
            itemAmounts.Remove(item);
        OnItemChanged?.Invoke(item, count);
        SaveInventory();
    }

    /// <summary>False, and no change, when there are too few.</summary>
    public bool RemoveItem(InventoryItemSO item, int amount)
    {
        if (!itemAmounts.TryGetValue(item, out var count) || count < amount)
            return false;
        AddItem(item, -amount);
        return true;
    }

    /// <summary>Writes all balances and counts, and waits for the file unless they travel with the record.</summary>
    public void SaveInventory()
    {
        var contents = new InventorySaveData
        {
            Currencies = [.. currencyAmounts.Select(entry => new CurrencyData(entry.Key.CurrencyName, entry.Value))],
            Items = [.. itemAmounts.Select(entry => new ItemData(entry.Key.ItemName, entry.Value))],
        };

        // Two files cannot be replaced at once. A pack goes to disk in the record that marks its claim, and from
        // there into the file: whenever the program dies, the player has both or neither.
        if (SaveManager.InstanceIfExists is { } saves && (saves.IsGathering || InTransit is not null))
        {
            saves.Data.InventoryInTransit = contents;
            saves.Save();
        }
        else
        {
            PersistenceManager.Save(contents);
        }
    }

    /// <summary>Reads the file, if there is one, without raising events. Unknown names are dropped.</summary>
    public void LoadInventory()
    {
        if (InTransit is null && !PersistenceManager.SaveFileExists)
            return;
        var saved = InTransit ?? PersistenceManager.Load<InventorySaveData>();
        currencyAmounts.Clear();
        itemAmounts.Clear();
        foreach (var (name, amount) in saved.Currencies)
            if (knownCurrencies.Find(known => known.CurrencyName == name) is { } currency)
                currencyAmounts[currency] = amount;
        foreach (var (name, amount) in saved.Items)
            if (knownItems.Find(known => known.ItemName == name) is { } item)
                itemAmounts[item] = amount;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;

        LoadInventory();
        FinishTransit();
        SaveManager.Instance.CaughtUp.Listen(WhileAlive, FinishTransit);

        // Every change is written at once; this is the last chance for one whose write failed.
        SaveSystemUtility.SaveOnQuitting(SaveInventory, WhileAlive);
    }

    static void FinishTransit()
    {
        if (InTransit is not { } contents || !PersistenceManager.Save(contents))
            return;
        SaveManager.Instance.Data.InventoryInTransit = null;
        SaveManager.Instance.Save();
    }

    // Nothing here calls what follows.

    /// <summary>Takes from a balance. False, and no change, when it is too low.</summary>
    public bool RemoveCurrency(CurrencySO currency, int amount)
    {
        if (GetCurrencyAmount(currency) < amount)
            return false;
        AddCurrency(currency, -amount);
        return true;
    }
}

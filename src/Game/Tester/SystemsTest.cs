/*
 * Gives each manual check a parameterless method that a button can call, passing fixed amounts to
 * the inventory and payment systems or logging current values.
 */
using Sunmerra.Progress;

namespace Sunmerra.Tester;

/// <summary>Lets a tester try the inventory, payments and ranks. Every result goes to the log.</summary>
public sealed class SystemsTest : Component
{
    const int TestPayment = 50;

    /// <summary>What <see cref="AddMoney"/> gives.</summary>
    [Authored] CurrencySO moneyCurrency = null!;

    /// <summary>What <see cref="AddXP"/> gives.</summary>
    [Authored] CurrencySO xpCurrency = null!;

    static InventorySystem Inventory => InventorySystem.Instance;

    public void AddMoney() => Add(100, moneyCurrency, "Money");

    public void AddXP() => Add(500, xpCurrency, "XP");

    /// <summary>
    /// Sends 50 as cash; the card variant differs only in the method passed. Neither writes a log
    /// line itself.
    /// </summary>
    public void ProcessPaymentCash() => PaymentSystem.Instance.ProcessPayment(TestPayment, PaymentMethod.Cash);

    public void ProcessPaymentCard() => PaymentSystem.Instance.ProcessPayment(TestPayment, PaymentMethod.CreditCard);

    public void CheckRank()
    {
        // Without a rank system nothing is logged. With one but no current rank, the name is left
        // blank and the index is still printed.
        if (RankSystem.InstanceIfExists is { } ranks)
            Log.Info($"Current Rank: {ranks.CurrentRank?.RankName}, Index: {ranks.CurrentRankIndex}");
    }

    public void Save()
    {
        Inventory.SaveInventory();
        Log.Info("Saved Inventory.");
    }

    public void Load()
    {
        Inventory.LoadInventory();
        Log.Info("Loaded Inventory.");
    }

    public void CheckDataManager()
    {
        var data = DataManager.Instance;
        Log.Info($"DataManager Money: {data.CurrentMoney}");
        Log.Info($"DataManager XP: {data.CurrentXP}");
        Log.Info($"DataManager Level: {data.CurrentLevel}");
    }

    static void Add(int amount, CurrencySO currency, string word)
    {
        // Adding comes before reading, so the logged figure includes the new amount: from 200,
        // adding 100 should log 300 if the inventory takes it in full.
        Inventory.AddCurrency(currency, amount);
        Log.Info($"Added {amount} {word}. Current: {Inventory.GetCurrencyAmount(currency)}");
    }
}

using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>How a payment was made.</summary>
public enum PaymentMethod
{
    Cash = 0,
    CreditCard = 1,
}

/// <summary>Credits payments to a currency of the inventory.</summary>
public sealed class PaymentSystem : PersistentSingleton<PaymentSystem>
{
    /// <summary>The currency that payments add to.</summary>
    [Authored] CurrencySO moneyCurrency = null!;

    /// <summary>Credits an amount, and logs how it was paid.</summary>
    public void ProcessPayment(int amount, PaymentMethod method)
    {
        if (InventorySystem.InstanceIfExists is not { } inventory)
        {
            Log.Error("InventorySystem not found! Cannot process payment.");
            return;
        }
        inventory.AddCurrency(moneyCurrency, amount);
        Log.Info($"Processed payment of {amount} via {method}.");
    }
}

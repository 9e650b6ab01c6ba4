namespace Sunmerra.Progress;

/// <summary>The rules of money and gems, worked directly on a saved record.</summary>
public readonly struct Wallet(SaveData record)
{
    /// <summary>Pay of the last flight that is still owed.</summary>
    public float Owed => Math.Max(0, record.PendingLevelEndMoney);

    /// <summary>Adds or takes money; the balance stays a whole number, halves going to the even one.</summary>
    public void AddMoney(float amount) => record.Money = MathF.Round(record.Money + amount);

    /// <summary>Adds or takes gems; there are never fewer than none.</summary>
    public void AddGems(int amount) => record.Gem = Math.Max(0, record.Gem + amount);

    /// <summary>Whether this is a price, and the money covers it.</summary>
    public bool CanPayMoney(int price) => price >= 1 && record.Money >= price;

    /// <summary>Whether this is a price, and the gems cover it.</summary>
    public bool CanPayGems(int price) => price >= 1 && record.Gem >= price;

    /// <summary>Sets what is owed, in place of what was.</summary>
    public void Owe(float amount) => record.PendingLevelEndMoney = Math.Max(0, amount);

    /// <summary>
    /// Pays what is owed, rounded as the summary shows it, and returns it. Debt and balance change together, so no save
    /// can part them.
    /// </summary>
    public float PayOwed(float multiplier)
    {
        var amount = MathF.Round(Math.Max(1, multiplier) * Owed);
        Owe(0);
        AddMoney(amount);
        return amount;
    }
}

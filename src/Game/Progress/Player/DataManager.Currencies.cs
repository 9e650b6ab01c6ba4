using Sunmerra.Core;

namespace Sunmerra.Progress;

// Money, gems, the supplies budget, and a flight's pay on its way from the level end to the tablet.
public sealed partial class DataManager
{
    /// <summary>Money; a whole number.</summary>
    public float CurrentMoney => Record.Money;

    public int CurrentGem => Record.Gem;

    /// <summary>The supplies budget of the coming flight.</summary>
    public float ContentMoney => Record.ContentMoney;

    /// <summary>Whether the tablet has yet to show the last flight's reward.</summary>
    public bool HasTabletRewardPresentationPending => Record.TabletRewardPresentationPending == 1;

    /// <summary>Pay of the last flight that is still owed.</summary>
    public float PendingLevelEndMoney => Wallet.Owed;

    /// <summary>The career level before the last flight's reward.</summary>
    public int PresentationBaselineLevel => Math.Max(0, Record.PresentationBaselineLevel);

    /// <summary>The experience before the last flight's reward.</summary>
    public int PresentationBaselineXp => Math.Max(0, Record.PresentationBaselineXp);

    /// <summary>The money before the last flight's reward.</summary>
    public float PresentationBaselineMoney => Math.Max(0, Record.PresentationBaselineMoney);

    Wallet Wallet => new(Record);

    /// <summary>Adds or takes money. It reaches the file with the next save, at the latest on quitting.</summary>
    public void MoneyUpdated(float money)
    {
        Wallet.AddMoney(money);
        AnnounceMoney();
    }

    /// <summary>Pays a price of at least 1 and saves; false, without any change, when the money is short.</summary>
    public bool TrySpendMoney(int amount)
    {
        if (!Wallet.CanPayMoney(amount))
            return false;

        MoneyUpdated(-amount);
        SaveGameBridge.Persist();
        return true;
    }

    /// <summary>
    /// Adds or takes gems, and saves. What a flight has cost, less what was given back, returns with the next start if
    /// the game is closed before that flight is settled.
    /// </summary>
    public void GemUpdated(int gem, bool forFlight = false)
    {
        Wallet.AddGems(gem);
        if (forFlight)
            Record.GemsInFlight -= gem;
        EventManager.Trigger(new GemUpdated(CurrentGem));
        SaveGameBridge.Persist();
    }

    /// <summary>Pays a price of at least 1 likewise; false, without any change, when the gems are short.</summary>
    public bool TrySpendGem(int amount, bool forFlight = false)
    {
        if (!Wallet.CanPayGems(amount))
            return false;

        GemUpdated(-amount, forFlight);
        return true;
    }

    /// <summary>Adds to or takes from the supplies budget.</summary>
    public void ContentMoneyUpdated(float money) => ChangeContentMoney(ContentMoney + money);

    /// <summary>Sets the supplies budget, and saves.</summary>
    public void ContentMoneySet(float money)
    {
        ChangeContentMoney(money);
        SaveGameBridge.Persist();
    }

    /// <summary>Pays a reward: "Gold" as money, "Gem" as gems, anything else into the inventory.</summary>
    public void GrantCurrency(CurrencySO currency, int amount)
    {
        if (amount < 1)
            return;

        switch (currency.CurrencyName)
        {
            case "Gold":
                MoneyUpdated(amount);
                SaveGameBridge.Persist();
                break;
            case "Gem":
                GemUpdated(amount);
                break;
            default:
                Log.Warning(
                    $"[DataManager] Unmapped currency '{currency.CurrencyName}'. Falling back to InventorySystem.");
                InventorySystem.Instance.AddCurrency(currency, amount);
                break;
        }
    }

    /// <summary>Saves a finished flight's pay as owed, with the standing from which the tablet will count up.</summary>
    public void BeginTabletRewardPresentation(
        float pendingMoney, int baselineLevel, int baselineXp, float baselineMoney)
    {
        Wallet.Owe(pendingMoney);
        Record.PresentationBaselineLevel = Math.Max(0, baselineLevel);
        Record.PresentationBaselineXp = Math.Max(0, baselineXp);
        Record.PresentationBaselineMoney = Math.Max(0, baselineMoney);
        Record.TabletRewardPresentationPending = 1;
        SaveGameBridge.Persist();
    }

    /// <summary>Replaces what is owed, as long as the presentation is pending.</summary>
    public void UpdatePendingLevelEndMoney(float amount)
    {
        if (!HasTabletRewardPresentationPending)
            return;

        Wallet.Owe(amount);
        SaveGameBridge.Persist();
    }

    /// <summary>Pays what is owed, times a multiplier of at least 1; false when nothing is.</summary>
    public bool TryGrantPendingLevelEndMoney(float multiplier, out float grantedAmount)
    {
        grantedAmount = 0;
        if (PendingLevelEndMoney <= 0)
            return false;

        grantedAmount = Wallet.PayOwed(multiplier);
        AnnounceMoney();
        SaveGameBridge.Persist();
        return true;
    }

    /// <summary>Ends the presentation; whatever is still owed is dropped.</summary>
    public void ClearTabletRewardPresentationPending()
    {
        if (!HasTabletRewardPresentationPending && PendingLevelEndMoney <= 0)
            return;

        Wallet.Owe(0);
        Record.TabletRewardPresentationPending = 0;
        SaveGameBridge.Persist();
    }

    /// <summary>What a special request pays; 0 for an unknown one.</summary>
    public int GetSpecialRequestManifestDollars(string? subKey) =>
        specialRequestEarningSettings.GetAmountDollars(subKey);

    void AnnounceMoney() => EventManager.Trigger(new MoneyUpdated(CurrentMoney));

    void ChangeContentMoney(float budget)
    {
        Record.ContentMoney = budget;
        EventManager.Trigger(new ContentMoneyUpdated(budget));
    }
}

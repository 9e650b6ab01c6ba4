using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>A bundle of currencies, items and further rewards that can be granted and shown.</summary>
public class RewardSO : Asset
{
    bool isBeingWalked;

    /// <summary>A label for the whole.</summary>
    [Authored] public string DisplayName { get; init; } = "";

    /// <summary>The large picture on the panel that congratulates.</summary>
    [Authored] public Sprite? SuccessHeroSprite { get; init; }

    /// <summary>The chip's icon for a reward that lists nothing else.</summary>
    [Authored] public Sprite? SuccessIcon { get; init; }

    /// <summary>That chip's label.</summary>
    [Authored] public string SuccessAmountText { get; init; } = "";

    /// <summary>Granted first.</summary>
    [Authored] public List<CurrencyReward> CurrencyRewards { get; init; } = [];

    /// <summary>Granted second.</summary>
    [Authored] public List<ItemReward> ItemRewards { get; init; } = [];

    /// <summary>Granted last, each by its own rules.</summary>
    [Authored] public List<RewardSO> ExtraRewards { get; init; } = [];

    /// <summary>Whether this is an unlock that does no harm when it is granted again.</summary>
    public virtual bool IsRestorableUnlock => false;

    /// <summary>The first currency that it pays, by which it is labelled.</summary>
    public CurrencyReward? FirstCurrency => Currencies.FirstOrDefault();

    IEnumerable<CurrencyReward> Currencies => CurrencyRewards.Where(row => row.Amount > 0);

    IEnumerable<ItemReward> Items => ItemRewards.Where(row => row.Amount > 0);

    /// <summary>Gives everything to the player. True when anything was given.</summary>
    public virtual bool Grant() => GrantCurrencies() | GrantItems() | WalkNested(reward => reward.Grant());

    /// <summary>Gives only the unlocks in the bundle that can be given again.</summary>
    public bool GrantRestorableUnlocks() =>
        IsRestorableUnlock ? Grant() : WalkNested(reward => reward.GrantRestorableUnlocks());

    /// <summary>Appends the chips that show this reward.</summary>
    public virtual void CollectDisplayEntries(List<RewardDisplayEntry> entries)
    {
        var countBefore = entries.Count;
        entries.AddRange(Currencies.Select(row => new RewardDisplayEntry(row.Currency.Icon, $"{row.Amount}", true)));
        entries.AddRange(Items.Select(row => new RewardDisplayEntry(row.Item.Icon, $"{row.Amount}", false)));
        WalkNested(reward =>
        {
            reward.CollectDisplayEntries(entries);
            return true;
        });
        if (entries.Count == countBefore && SuccessIcon is not null)
            entries.Add(new RewardDisplayEntry(SuccessIcon, SuccessAmountText, false));
    }

    bool GrantCurrencies()
    {
        if (!Currencies.Any())
            return false;
        if (DataManager.InstanceIfExists is not { } player)
        {
            Log.Error($"[RewardSO] DataManager missing; cannot grant currency from '{Name}'.");
            return false;
        }
        foreach (var row in Currencies)
            player.GrantCurrency(row.Currency, row.Amount);
        return true;
    }

    bool GrantItems()
    {
        if (!Items.Any())
            return false;
        if (InventorySystem.InstanceIfExists is not { } inventory)
        {
            Log.Error($"[RewardSO] InventorySystem missing; cannot grant items from '{Name}'.");
            return false;
        }
        foreach (var row in Items)
            inventory.AddItem(row.Item, row.Amount);
        return true;
    }

    /// <summary>Visits every nested reward but those that lead back to where the walk came from.</summary>
    bool WalkNested(Func<RewardSO, bool> visit)
    {
        isBeingWalked = true;
        try
        {
            return ExtraRewards.Where(reward => !reward.isBeingWalked).Select(visit).ToList().Contains(true);
        }
        finally
        {
            isBeingWalked = false;
        }
    }
}

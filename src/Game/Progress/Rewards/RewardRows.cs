using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>An amount of a currency in a reward.</summary>
[Authored]
public sealed class CurrencyReward
{
    /// <summary>What is paid.</summary>
    public CurrencySO Currency { get; init; } = null!;

    /// <summary>How much; a row of 0 or less is skipped.</summary>
    public int Amount { get; init; }
}

/// <summary>A number of items in a reward.</summary>
[Authored]
public sealed class ItemReward
{
    /// <summary>What is given.</summary>
    public InventoryItemSO Item { get; init; } = null!;

    /// <summary>How many; a row of 0 or less is skipped.</summary>
    public int Amount { get; init; }
}

/// <summary>One chip by which a reward is shown.</summary>
public readonly record struct RewardDisplayEntry(Sprite? Icon, string Text, bool IsCurrency);

using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>What a day of the calendar gives.</summary>
public enum DailyRewardType
{
    SoftCurrency = 0,
    HardCurrency = 1,
    RandomHostessOutfit = 2,
    VipOutfit = 3,
}

/// <summary>One day of the calendar.</summary>
[Authored]
public class DailyRewardEntry
{
    public DailyRewardType RewardType { get; init; }

    /// <summary>Money or gems; an outfit has none.</summary>
    public int Amount { get; init; } = 100;

    internal bool IsCurrency => RewardType is DailyRewardType.SoftCurrency or DailyRewardType.HardCurrency;
}

/// <summary>The money or gems that stand in for an outfit.</summary>
[Authored]
public sealed class DailyRewardFallback : DailyRewardEntry
{
    public DailyRewardFallback() => Amount = 250;
}

/// <summary>The seven days of the daily reward.</summary>
public sealed class DailyRewardConfig : Asset
{
    public const int DayCount = 7;

    /// <summary>The picture of money.</summary>
    [Authored] Sprite softCurrencyIcon = null!;

    /// <summary>The picture of gems.</summary>
    [Authored] Sprite hardCurrencyIcon = null!;

    /// <summary>Day 1 first.</summary>
    [Authored] public List<DailyRewardEntry> Entries { get; init; } = [];

    /// <summary>Paid on an outfit's day when no outfit is left.</summary>
    [Authored] public DailyRewardFallback FallbackReward { get; init; } = new();

    /// <summary>Gems on top of a VIP outfit that the player owns already.</summary>
    [Authored(Min = 0)] public int OwnedVipOutfitGems { get; init; } = 50;

    /// <summary>For how many flights a VIP outfit stays marked as the active one.</summary>
    [Authored(Min = 1)] public int VipFlightDuration { get; init; } = 5;

    /// <summary>The days count from 1.</summary>
    public DailyRewardEntry GetEntryForDay(int dayIndex) => Entries[Math.Clamp(dayIndex, 1, DayCount) - 1];

    /// <summary>The picture of what is paid; none for an outfit.</summary>
    public Sprite? GetCurrencyIcon(DailyRewardType type) => type switch
    {
        DailyRewardType.SoftCurrency => softCurrencyIcon,
        DailyRewardType.HardCurrency => hardCurrencyIcon,
        _ => null,
    };

    public override void Check(Problems problems)
    {
        problems.Require(Entries.Count == DayCount, nameof(Entries), $"must be {DayCount}");
        problems.Require(FallbackReward.IsCurrency, nameof(FallbackReward), "must be a currency reward type");
    }
}

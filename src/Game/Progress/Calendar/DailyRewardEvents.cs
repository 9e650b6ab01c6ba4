namespace Sunmerra.Progress;

/// <summary>How a claim of the daily reward went. After a fallback, type and amount are the fallback's.</summary>
public sealed record DailyRewardClaimResult
{
    public bool Success => FailureReason.Length == 0;

    public int ClaimedDayIndex { get; init; }

    public DailyRewardType RewardType { get; init; }

    public int Amount { get; init; }

    public string OutfitId { get; init; } = "";

    /// <summary>Paid on top of an outfit that was owned already.</summary>
    public int ExtraGems { get; init; }

    public bool UsedFallback { get; init; }

    public string FailureReason { get; init; } = "";
}

/// <summary>A day of the calendar has been paid.</summary>
public readonly record struct DailyRewardClaimed(DailyRewardClaimResult Result);

/// <summary>The calendar may look different now.</summary>
public readonly record struct DailyRewardStateChanged(DailyRewardState State);

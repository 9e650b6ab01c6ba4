namespace Sunmerra.Progress;

/// <summary>The few letters that say how much a reward is.</summary>
public static class RewardLabelFormatter
{
    /// <summary>"RANDOM", "30 MIN" or "250"; empty for a reward without an amount.</summary>
    public static string AmountLabel(RewardSO? reward) => reward switch
    {
        RandomOutfitRewardSO => "RANDOM",
        NoAdsTimerRewardSO noAds => $"{noAds.DurationMinutes} MIN",
        _ => $"{reward?.FirstCurrency?.Amount}",
    };
}

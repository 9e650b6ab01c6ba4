namespace Sunmerra.Progress;

/// <summary>A while without interstitials, and nothing else.</summary>
public sealed class NoAdsTimerRewardSO : RewardSO
{
    /// <summary>Added to what is left of an earlier one.</summary>
    [Authored(Min = 1)] public int DurationMinutes { get; init; } = 30;

    public override bool Grant()
    {
        if (DailyWheelSystem.InstanceIfExists is not { } wheel)
        {
            Log.Error($"[NoAdsTimerRewardSO] DailyWheelSystem missing; cannot apply '{Name}'.");
            return false;
        }
        wheel.ActivateNoAds(TimeSpan.FromMinutes(DurationMinutes));
        return true;
    }
}

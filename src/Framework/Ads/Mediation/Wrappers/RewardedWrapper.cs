/*
 * Wraps a rewarded ad unit and passes on the kit's reward report, subscribed along with the base's
 * handlers and removed with them.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="LevelPlayAdBase"/>
public sealed class RewardedWrapper(string adUnitId, LevelPlayAdConfig? config)
    : LevelPlayAdBase(LevelPlayAdFormat.Rewarded, adUnitId, config), ILevelPlayRewarded
{
    public Action<LevelPlayAdInfo, LevelPlayReward>? OnAdRewarded { get; set; }

    protected override void Attach(ILevelPlaySdkAd ad)
    {
        base.Attach(ad);
        ad.OnAdRewarded += HandleReward;
        Attachments.Add(() => ad.OnAdRewarded -= HandleReward);
    }

    /// <summary>
    /// An ad without a price is left out, since the base would count it as 0 dollars and choose a
    /// segment by that.
    /// </summary>
    protected override bool SetsSegment(LevelPlayConfigNode settings, LevelPlayAdInfo info) =>
        settings.rewardedDynamicSegmentation && info.Revenue is not null;

    void HandleReward(LevelPlayAdInfo info, LevelPlayReward reward)
    {
        Log.Info($"{Prefix} REWARD ! amount = {reward.Amount} x {info.Revenue} revenue ({AdUnitId} {Age})");
        OnAdRewarded?.Invoke(info, reward);
    }
}

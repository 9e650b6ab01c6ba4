/*
 * Answers a request event by showing a rewarded video, and pays for it by having DailyWheelSystem
 * extend its time without interstitials. The two steps share no state: the reward's name alone
 * ties a success to this offer. Both listen only while the component is enabled, so it must exist
 * before the request is triggered.
 */
using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>Trades one video for half an hour without interstitials.</summary>
public sealed class NoAds30MinOfferHandler : LazyPersistentSingleton<NoAds30MinOfferHandler>
{
    public const int DurationMinutes = 30;

    /// <summary>Whether there is anything to be spared.</summary>
    public static bool IsOnOffer => AddManager.Instance.IsInterstitialAhead;

    protected override void OnEnable()
    {
        EventManager.Subscribe(Consts.EventNames.RequestNoAds30Min, OnOfferRequested, WhileEnabled);
        EventManager.Subscribe<RewardedAdSuccess>(OnRewardedAdSuccess, WhileEnabled);
    }

    protected override void OnStart() => AddManager.Instance.RewardedPrepare();

    static void OnOfferRequested()
    {
        if (AddManager.InstanceIfExists is null) Log.Warning("[NoAds30MinOffer] AddManager missing.");
        else if (IsOnOffer) AddManager.Instance.ShowRewarded(Consts.RewardedNames.NoAds30Min);
    }

    static void OnRewardedAdSuccess(RewardedAdSuccess reward)
    {
        // The event is raised for other rewarded videos too, and those must not earn this pause.
        if (reward.RewardedName != Consts.RewardedNames.NoAds30Min) return;
        if (DailyWheelSystem.InstanceIfExists is not { } wheel)
        {
            Log.Error("[NoAds30MinOffer] DailyWheelSystem missing.");
            return;
        }

        // Adds to what is left: with 10 minutes remaining, the pause becomes 40.
        wheel.ActivateNoAds(TimeSpan.FromMinutes(DurationMinutes));
        ToastManager.Show(
            $"No ad breaks for {DurationMinutes} minutes", Sprite.Named("ban"), style: ToastManager.ToastStyle.Success);
    }
}

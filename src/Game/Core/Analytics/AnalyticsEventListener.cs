namespace Sunmerra.Core;

/// <summary>Reports every ad that was watched to its end, whichever screen asked for it.</summary>
public sealed class AnalyticsEventListener : LazyPersistentSingleton<AnalyticsEventListener>
{
    protected override void OnCreate()
    {
        base.OnCreate();
        if (IsInstance)
            EventManager.Subscribe<RewardedAdSuccess>(Report, WhileAlive);
    }

    static void Report(RewardedAdSuccess ad) => AnalyticsService.TryLogRewardWatchedByPlacement(ad.RewardedName);
}

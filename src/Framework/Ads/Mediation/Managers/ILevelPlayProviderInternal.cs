namespace Tervani.Ads;

/// <summary>What a manager tells its provider.</summary>
public interface ILevelPlayProviderInternal<out T> where T : IAdResult
{
    T CurrentResult { get; }
    AdState State { get; }

    void OnAdRewarded(LevelPlayAdInfo info, LevelPlayReward reward);
    void SetStateInternal(AdState state);
    void OnAdClosed(LevelPlayAdInfo info);
    void OnAdClicked(LevelPlayAdInfo info);
    void SetAdInto(LevelPlayAdInfo? info);
    void OnAdShown(LevelPlayAdInfo info);

    /// <summary>Both are null if there was nothing to show.</summary>
    void OnAdShowFailed(LevelPlayAdInfo? info, LevelPlayAdError? error);
}

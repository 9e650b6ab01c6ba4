namespace Tervani.Ads;

/// <summary>The kit's object for one ad unit. A full-screen ad must be loaded again after each show.</summary>
public interface ILevelPlaySdkAd
{
    event Action<LevelPlayAdInfo>? OnAdLoaded;
    event Action<LevelPlayAdError>? OnAdLoadFailed;
    event Action<LevelPlayAdInfo>? OnAdDisplayed;
    event Action<LevelPlayAdInfo, LevelPlayAdError>? OnAdDisplayFailed;
    event Action<LevelPlayAdInfo>? OnAdClicked;
    event Action<LevelPlayAdInfo>? OnAdClosed;
    event Action<LevelPlayAdInfo?>? OnAdInfoChanged;
    event Action<LevelPlayAdInfo, LevelPlayReward>? OnAdRewarded;
    event Action<LevelPlayImpressionData>? OnImpressionDataReady;

    // Only banners raise these three.
    event Action<LevelPlayAdInfo>? OnAdExpanded;
    event Action<LevelPlayAdInfo>? OnAdCollapsed;
    event Action<LevelPlayAdInfo>? OnAdLeftApplication;

    bool IsAdReady();
    void LoadAd();
    void ShowAd(string? placement = null);
    void HideAd();
    void DestroyAd();
}

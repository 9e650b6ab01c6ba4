namespace Tervani.Ads;

/// <summary>One ad unit of the mediation, with what is known of its ad.</summary>
public interface ILevelPlayAd
{
    bool IsReady { get; }
    string AdUnitId { get; }

    /// <summary>What it is ranked by. Only its manager writes it.</summary>
    double Revenue { get; set; }

    /// <summary>True from inside <see cref="Load"/> until just before the outcome is told.</summary>
    bool IsLoading { get; }

    bool WasShown { get; }
    bool IsFailed { get; }
    bool WasLoaded { get; }

    Action<LevelPlayAdInfo>? OnAdLoaded { get; set; }
    Action<LevelPlayAdError>? OnAdLoadFailed { get; set; }
    Action<LevelPlayAdInfo>? OnAdDisplayed { get; set; }
    Action<LevelPlayAdInfo, LevelPlayAdError>? OnAdDisplayFailed { get; set; }
    Action<LevelPlayAdInfo>? OnAdClicked { get; set; }
    Action<LevelPlayAdInfo>? OnAdClosed { get; set; }
    Action<LevelPlayAdInfo?>? OnAdInfoChanged { get; set; }

    void Load();
    void Show(string? placement);
    void DestroyAd();
}

public interface ILevelPlayBanner : ILevelPlayAd
{
    Action<LevelPlayAdInfo>? OnAdCollapsed { get; set; }
    Action<LevelPlayAdInfo>? OnAdLeftApplication { get; set; }
    Action<LevelPlayAdInfo>? OnAdExpanded { get; set; }

    void HideAd();
}

public interface ILevelPlayRewarded : ILevelPlayAd
{
    Action<LevelPlayAdInfo, LevelPlayReward>? OnAdRewarded { get; set; }
}

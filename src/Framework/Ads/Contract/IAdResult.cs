namespace Tervani.Ads;

/// <summary>What came of one show. A format is known by the interface of its results.</summary>
public interface IAdResult
{
    /// <summary>Whether the ad was on screen, however briefly.</summary>
    bool WasSuccess { get; set; }

    string? ErrorDescription { get; set; }
    string? Placement { get; set; }
    bool WasClicked { get; set; }

    /// <summary>The class of the provider that served the show; set when the show ends.</summary>
    Type? ProviderType { get; set; }
}

[AdUnitName("Banner")]
public interface IBannerAdResult : IAdResult;

[AdUnitName("Interstitial")]
public interface IInterstitialAdResult : IAdResult;

[AdUnitName("Rewarded")]
public interface IRewardedAdResult : IAdResult
{
    bool WasRewarded { get; set; }
}

namespace Tervani.Ads;

public static class WrapperCreator
{
    /// <summary>A new wrapper of a format's kind.</summary>
    /// <exception cref="ArgumentException">The mediation has no such format.</exception>
    public static ILevelPlayAd GetWrapper<T>(string id, LevelPlayAdConfig? config = null) where T : IAdResult =>
        AdUnitTypeUtility.FormatOf<T>() switch
        {
            LevelPlayAdFormat.Rewarded => new RewardedWrapper(id, config),
            LevelPlayAdFormat.Interstitial => new InterstitialWrapper(id, config),
            _ => new BannerWrapper(id, config),
        };
}

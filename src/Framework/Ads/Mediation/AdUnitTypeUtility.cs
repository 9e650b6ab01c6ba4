namespace Tervani.Ads;

/// <summary>Translates a result interface for the mediation.</summary>
public static class AdUnitTypeUtility
{
    /// <exception cref="ArgumentException">The mediation has no such format.</exception>
    public static LevelPlayAdFormat FormatOf<T>() where T : IAdResult =>
        typeof(T).IsAssignableTo(typeof(IRewardedAdResult)) ? LevelPlayAdFormat.Rewarded
        : typeof(T).IsAssignableTo(typeof(IInterstitialAdResult)) ? LevelPlayAdFormat.Interstitial
        : typeof(T).IsAssignableTo(typeof(IBannerAdResult)) ? LevelPlayAdFormat.Banner
        : throw new ArgumentException($"Invalid type provided {typeof(T).Name}");
}

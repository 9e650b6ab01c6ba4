namespace Tervani.Ads;

/// <summary>Named in the configuration, it makes this mediation the one that is loaded.</summary>
public sealed class LevelPlayMediationProviderSource : IMediationProviderSource
{
    public Type? GetProviderType(Type adResultType) =>
        adResultType == typeof(IBannerAdResult) ? typeof(LevelPlayBannerProvider)
        : adResultType == typeof(IInterstitialAdResult) ? typeof(LevelPlayInterstitialProvider)
        : adResultType == typeof(IRewardedAdResult) ? typeof(LevelPlayRewardedProvider)
        : null;
}

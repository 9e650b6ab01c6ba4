using Tervani.Ads;

namespace Tervani.CrossPromo.Providers;

public sealed class CrossPromoInterstitialProvider()
    : CrossPromoProviderBase<IInterstitialAdResult>(AdUnit.Interstitial)
{
    protected override IInterstitialAdResult CreateResult(string? placement) => new InterstitialAdResult(placement);
}

public sealed class CrossPromoRewardedProvider() : CrossPromoProviderBase<IRewardedAdResult>(AdUnit.Rewarded)
{
    protected override IRewardedAdResult CreateResult(string? placement) => new RewardedAdResult(placement);

    protected override void OnHiddenHandler()
    {
        CurrentResult.WasRewarded = CurrentAd is Rewarded { GrantReward: true };
        base.OnHiddenHandler();
    }
}

public sealed class CrossPromoMoreGamesProvider() : CrossPromoProviderBase<IMoreGamesAdResult>(AdUnit.MoreGames)
{
    protected override IMoreGamesAdResult CreateResult(string? placement) => new MoreGamesResult(placement);
}

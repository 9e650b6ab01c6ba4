using Sunmerra.Progress;

namespace Sunmerra.Daily;

/// <summary>
/// Keeps the shop's offer of a while without interstitials away from those who would get none anyway.
/// </summary>
public sealed class NoAdsShopOffer : Component
{
    [Authored] SceneObject offer = null!;

    // The while runs out by the clock, and nobody is told.
    protected override void Step() => offer.SetActive(NoAds30MinOfferHandler.IsOnOffer);
}

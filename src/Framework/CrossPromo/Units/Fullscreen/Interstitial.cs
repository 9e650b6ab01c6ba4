/*
 * Fixes the shared full-screen behaviour to the interstitial unit: the controller only supplies
 * the concrete ad, and its base class does the queueing and event routing.
 */
namespace Tervani.CrossPromo;

/// <summary>A full-screen page that nobody asked for.</summary>
public sealed class Interstitial : FullscreenAd
{
    internal Interstitial(InterstitialController controller, Content content, DisplayedAdInfo info)
        : base(controller, content, info) { }
}

sealed class InterstitialController(CrossPromoService service) : FullscreenAdController(service, AdUnit.Interstitial)
{
    protected override FullscreenAd Create(Content content, DisplayedAdInfo info) =>
        new Interstitial(this, content, info);
}

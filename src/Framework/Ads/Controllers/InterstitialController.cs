/*
 * Calls AnnounceAsFullscreen on construction and supplies results for the current placement,
 * leaving preparation to the inherited controller.
 */
namespace Tervani.Ads;

/// <summary>Full-screen ads that nobody asked for.</summary>
public sealed class InterstitialController : AdUnitController<IInterstitialAdResult>, IInterstitialController
{
    public InterstitialController() => AnnounceAsFullscreen();

    protected override IInterstitialAdResult GetDefaultResult() => new InterstitialAdResult(currentPlacement);
}

/*
 * Wraps an interstitial ad unit, whose loaded ads, priced or not, are sorted into segments when
 * the settings allow it.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="LevelPlayAdBase"/>
public sealed class InterstitialWrapper(string adUnitId, LevelPlayAdConfig? config)
    : LevelPlayAdBase(LevelPlayAdFormat.Interstitial, adUnitId, config)
{
    protected override bool SetsSegment(LevelPlayConfigNode settings, LevelPlayAdInfo info) =>
        settings.interstitialDynamicSegmentation;
}

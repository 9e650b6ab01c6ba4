/*
 * Binds the shared provider to interstitials: placement caps are asked of the kit under that
 * format, and each show gets a result that can carry ad info.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="LevelPlayProviderBase{T}"/>
public sealed class LevelPlayInterstitialProvider : LevelPlayProviderBase<IInterstitialAdResult>, IPlacementCap
{
    public bool IsCapped(string placement) =>
        LevelPlayInitializer.Sdk.IsPlacementCapped(LevelPlayAdFormat.Interstitial, placement);

    protected override IInterstitialAdResult CreateResult(string? placement) =>
        new LevelPlayInterstitialAdResult(placement);
}

/*
 * Binds the shared provider to rewarded ads: placement caps are asked under that format, and
 * results can record a reward.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="LevelPlayProviderBase{T}"/>
public sealed class LevelPlayRewardedProvider : LevelPlayProviderBase<IRewardedAdResult>, IPlacementCap
{
    public bool IsCapped(string placement) =>
        LevelPlayInitializer.Sdk.IsPlacementCapped(LevelPlayAdFormat.Rewarded, placement);

    protected override IRewardedAdResult CreateResult(string? placement) => new LevelPlayRewardedAdResult(placement);
}

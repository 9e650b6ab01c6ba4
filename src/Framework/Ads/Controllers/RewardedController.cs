namespace Tervani.Ads;

/// <summary>Full-screen ads that pay whoever watches them to the end.</summary>
public sealed class RewardedController : AdUnitController<IRewardedAdResult>, IRewardedController
{
    public RewardedController() => AnnounceAsFullscreen();

    protected override IRewardedAdResult GetDefaultResult() => new RewardedAdResult(currentPlacement);
}

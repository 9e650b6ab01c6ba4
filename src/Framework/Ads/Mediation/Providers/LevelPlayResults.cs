namespace Tervani.Ads;

/// <summary>A result that carries what the mediation's kit said of the ad.</summary>
public interface ILevelPlayResult
{
    LevelPlayAdInfo? AdInfo { get; set; }
}

public sealed class LevelPlayInterstitialAdResult(string? placement) : InterstitialAdResult(placement), ILevelPlayResult
{
    public LevelPlayAdInfo? AdInfo { get; set; }
}

public sealed class LevelPlayRewardedAdResult(string? placement) : RewardedAdResult(placement), ILevelPlayResult
{
    public LevelPlayAdInfo? AdInfo { get; set; }
}

namespace Tervani.Ads;

public enum LevelPlayAdFormat { Banner, Interstitial, Rewarded }

/// <param name="BidFloor">US dollars for a thousand impressions, below which no ad is taken.</param>
public sealed record LevelPlayAdConfig(double BidFloor);

/// <param name="Revenue">US dollars for this one impression, if the network tells.</param>
/// <param name="Precision">How that figure came about.</param>
public sealed record LevelPlayAdInfo(string AdUnitId, string? PlacementName, double? Revenue, string Precision);

public sealed record LevelPlayAdError(string AdUnitId, int ErrorCode, string? ErrorMessage);

public sealed record LevelPlayReward(string Name, int Amount);

public sealed record LevelPlayImpressionData(
    string AdFormat, string AdNetwork, string MediationAdUnitName, string? SegmentName, string? Placement,
    string InstanceName, double? Revenue);

public sealed record LevelPlaySegment(string SegmentName);

public sealed record LevelPlayConfiguration(bool IsAdQualityEnabled);

public sealed record LevelPlayInitError(string ErrorMessage);

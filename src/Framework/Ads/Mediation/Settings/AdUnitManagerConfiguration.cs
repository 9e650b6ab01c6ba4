namespace Tervani.Ads;

/// <summary>When a round of loading counts as over.</summary>
public enum AdLoadStrategy { ReadyWhenFirst, WaitForAllLoaded }

/// <summary>How the ad units of a format are loaded and bid for.</summary>
public sealed class AdUnitManagerConfiguration
{
    public bool reloadAdsDespiteReady;
    public bool reloadAdsOnClose = true;

    /// <summary>Whether an ad that could not be displayed is loaded again at once.</summary>
    public bool reloadAdsOnFailed;

    public AdLoadStrategy loadStrategy;
    public uint increaseBidFloorByPercentRewarded = 20, increaseBidFloorByPercentInterstitial = 15;

    /// <summary>How many failures are answered with the raised floor, before it is lowered.</summary>
    public uint numberOfRetriesInterstitial = 1, numberOfRetriesRewarded = 1;

    /// <summary>US dollars presumed for an ad whose network says that it earns nothing.</summary>
    public double fixedRevenue = 0.001f;

    public bool verboseAdUnitLogs;
}

namespace Tervani.Attribution;

/// <summary>The mediations by the vendor's own numbers.</summary>
public enum MediationNetwork
{
    GoogleAdMob = 1, IronSource = 2, ApplovinMax = 3, Custom = 13, DirectMonetization = 14, CloudX = 15,
}

/// <summary>What one ad earned.</summary>
public sealed record AdRevenueData(
    string MonetizationNetwork, MediationNetwork MediationNetwork, string Currency, double Revenue);

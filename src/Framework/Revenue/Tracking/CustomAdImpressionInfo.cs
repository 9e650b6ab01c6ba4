/*
 * Builds an impression from values the caller supplies; the mediation's name comes from
 * Mediations.Of, which gives "Custom" for a kind it does not list.
 */
using Tervani.Ads;
using Tervani.Attribution;

namespace Tervani.Revenue;

/// <summary>An impression that is reported by hand.</summary>
public sealed record CustomAdImpressionInfo : AdImpressionInfo
{
    public CustomAdImpressionInfo(AdRevenueMediation mediation, string? placement, double revenue, string adNetwork,
        string adFormat, string adUnitId)
        : base(Mediations.Of(mediation).Name, placement, revenue, adNetwork, adFormat, adUnitId) { }
}

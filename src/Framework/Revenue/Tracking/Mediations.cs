using Tervani.Attribution;

namespace Tervani.Revenue;

/// <summary>One mediation, as impressions, the attribution and the analytics call it.</summary>
/// <param name="AdPlatform">Null for the one that tells the analytics of its impressions by itself.</param>
readonly record struct MediationNames(string Name, AdRevenueMediation Kind, string? AdPlatform);

static class Mediations
{
    static readonly MediationNames Other = new("Custom", AdRevenueMediation.Custom, "appLovinMAX");

    static readonly IReadOnlyList<MediationNames> Known =
    [
        new("LevelPlay", AdRevenueMediation.OrinLevelPlay, "ironSource"),
        new("AlMAX", AdRevenueMediation.AppLovinMax, "appLovinMAX"),
        new("AdMob", AdRevenueMediation.AdMob, null),
        new("CloudX", AdRevenueMediation.CloudX, "CloudX"),
    ];

    public static MediationNames Named(string name) => Known.FirstOrDefault(known => known.Name == name, Other);

    public static MediationNames Of(AdRevenueMediation kind) =>
        Known.FirstOrDefault(known => known.Kind == kind, Other);
}

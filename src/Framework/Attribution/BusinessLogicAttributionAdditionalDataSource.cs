namespace Tervani.Attribution;

/// <summary>Tells the vendor which versions of the ad and attribution modules this build has.</summary>
public sealed class BusinessLogicAttributionAdditionalDataSource : IAttributionAdditionalDataSource
{
    public bool Enabled => true;

    public Task<List<(string Key, string Value)>?> GetAdditionalDataAsync()
    {
        var ads = VersionOf("ironsource") is { } version ? $"{version} IS" : $"{VersionOf("applovin_max")} AL";
        var selector = CoreModuleInfo.HasKey("tervani_selector") ? "trv"
            : CoreModuleInfo.HasKey("advertisements_pattern_selector") ? "pt" : "-";
        var promotion = $"{VersionOf("tervani_cross_promotion") ?? "-"} {selector}";
        this.Note($"cp :: {promotion}");
        return Task.FromResult<List<(string, string)>?>(
            [("ads", ads), ("af", VersionOf("appsflyer_sdk") ?? ""), ("cp", promotion)]);
    }

    static string? VersionOf(string module) => CoreModuleInfo.Versions.GetValueOrDefault(module);
}

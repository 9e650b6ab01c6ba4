/*
 * Supplies three pairs, ads, af and cp, built from the module list of the build. The answer is
 * ready at once, and a failure is logged and leaves an empty list, so this source does not hold up
 * the start.
 */
namespace Tervani.Attribution;

/// <summary>Tells the vendor which versions of the ad and attribution modules this build has.</summary>
public sealed class BusinessLogicAttributionAdditionalDataSource : IAttributionAdditionalDataSource
{
    public bool Enabled => true;

    public Task<List<(string Key, string Value)>?> GetAdditionalDataAsync()
    {
        List<(string, string)> pairs = [];
        try
        {
            pairs.AddRange(Versions());
        }
        catch (Exception failure)
        {
            this.Complain(
                $"Error while sending AppsFlyer Additional Metadata.\n{failure.Message}\n{failure.StackTrace}");
        }
        return Task.FromResult<List<(string, string)>?>(pairs);
    }

    (string, string)[] Versions()
    {
        // The ironsource module takes precedence: version 1.2.3 gives "1.2.3 IS", and applovin_max
        // is looked up only without it.
        var ads = VersionOf("ironsource") is { } version ? $"{version} IS" : $"{VersionOf("applovin_max")} AL";
        // The first selector found wins. With no selector and no cross promotion module, cp
        // becomes "- -".
        var selector = CoreModuleInfo.HasKey("tervani_selector") ? "trv"
            : CoreModuleInfo.HasKey("advertisements_pattern_selector") ? "pt" : "-";
        var promotion = $"{VersionOf("tervani_cross_promotion") ?? "-"} {selector}";
        this.Note($"cp :: {promotion}", nameof(GetAdditionalDataAsync));
        return [("ads", ads), ("af", VersionOf("appsflyer_sdk") ?? ""), ("cp", promotion)];
    }

    static string? VersionOf(string module) => CoreModuleInfo.Modules.GetValueOrDefault(module)?.Version.ToString();
}

/*
 * Checks what the advertisement configuration settles on when its settings are odd, locked or
 * unknown. One test validates a configuration node by itself, the other starts the services with a
 * mediation source that cannot be resolved.
 */
using Tervani;
using Tervani.Ads;
using Tervani.CrossPromo.Providers;

namespace Tests.Ads;

public class AdConfigurationTests
{
    /// <summary>
    /// The ending `1 is how .NET names a generic type with one type parameter.
    /// </summary>
    const string CrossPromoLast = SelectorNames.Prefix + "CrossPromoLastSelector`1";

    /// <summary>
    /// An empty complaint means that nothing may be logged from warning level up. A locked or
    /// unknown selector ends as PatternSelector with one complaint.
    /// </summary>
    [Theory]
    [InlineData(SelectorNames.FirstReady, false, typeof(PatternSelector<>), "")]
    [InlineData(CrossPromoLast, true, typeof(PatternSelector<>), "is locked to PatternSelector")]
    [InlineData(CrossPromoLast, false, typeof(CrossPromoLastSelector<>), "")]
    [InlineData("Tervani.Advertisements.CrossPromoLast`1", false, typeof(PatternSelector<>), "returning default")]
    public void AFormatEndsUpWithASelectorThatCanBeUsed(string named, bool isLocked, Type expected, string complaint)
    {
        using var host = new ServicesHost();
        var node = Json.DeserializeFromString<AdvertisementsConfigNode>($$"""
            { "enableSelectorLocking": {{(isLocked ? "true" : "false")}},
              "adUnitConfigs": [{ "adUnitResultType": "IRewardedAdResult", "selectorType": "{{named}}" }] }
            """);
        node.Validate();

        Assert.Equal(expected, node.GetSelectorTypeForAdUnit<IRewardedAdResult>());
        // The JSON lists only the rewarded format, so these two names come from defaults.
        Assert.Equal("Banner", node.GetConfigForAdUnit<IBannerAdResult>().adUnitName);
        Assert.Equal("CrossPromoMoreGames", node.GetConfigForAdUnit<IMoreGamesAdResult>().adUnitName);
        var complaints = host.Logged.Where(line => line.Severity >= Severity.Warning);
        // Comparing with a one-element list also fails on a second complaint.
        Assert.Equal(complaint is "" ? [] : [true], complaints.Select(line => line.Message.Contains(complaint)));
        host.ForgiveErrors();
    }

    [Fact]
    public void AnUnknownMediationSourceLeavesOnlyTheOtherProviders()
    {
        using var rig = new AdRig(settings: """ "AdvertisementsConfigNode": { "mediationProviderSource": "None" } """)
            .Start(typeof(HouseRewards));
        Assert.IsType<HouseRewards>(Assert.Single(rig.Rewarded.Providers));
        rig.Host.ExpectError("could not be resolved");
        rig.Host.ExpectError("Could not find mediation provider source");
    }
}

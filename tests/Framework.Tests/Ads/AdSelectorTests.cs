/*
 * Checks who gets to serve an ad. Some tests go through the whole service, where shows move a
 * pattern of m for paid and c for house ads onwards; others hand fake providers straight to a
 * selector. Turns spells a series of shows as letters and Select does the same for a single
 * choice, so expectations read like patterns. The fakes answer at once, fail or stay silent, which
 * makes waiting and falling back visible.
 */
using Platform.Device;
using Tervani;
using Tervani.Ads;
using Tervani.CrossPromo;
using Tervani.Revenue;

namespace Tests.Ads;

public class AdSelectorTests
{
    [Fact]
    public void ThePatternAdvancesWithEverySuccessfulShowAndWithNoOther()
    {
        using var rig = WithFakes(""" "defaultPattern": "mcm" """);
        // The pattern starts over after its third entry: m, c, m, then m, c.
        Assert.Equal("mcmmc", Turns(rig, 5));
        Assert.Equal("pattern-fill", rig.Provider<HouseRewards>().Reason);

        // Two more shows make seven, so the next entry is the second, c. Failed shows leave it
        // there, hence three times c.
        Turns(rig, 2);
        Assert.Equal("ccc", Turns(rig, 3, AdState.ShowFailed));
    }

    [Fact]
    public void APayerGetsAPatternOfTheirOwnThatGoesOnAfterARestart()
    {
        const string patterns = """ "defaultPattern": "m", "payerPatternOn": true, "payerPattern": "ccmcm" """;
        using var data = new TemporaryFolder();
        // The first rig has to be disposed before the second opens the same folder, which carries
        // the payer's state across the restart.
        using (var rig = WithFakes(patterns, data))
        {
            ServicesHost.Get<IBusinessLogicService>().TrackCustomPurchase(2, "USD", "gems");
            Assert.Equal("cc", Turns(rig, 2));
        }

        using var later = WithFakes(patterns, data);
        // The payer's pattern goes on at its third entry with m, c, m. The fourth show gives m,
        // where a new round of that pattern would have given c.
        Assert.Equal("mcmm", Turns(later, 4));
    }

    [Theory]
    [InlineData(false, "pre-fill", "cp_pre_fill")]
    [InlineData(true, "offline-fill", null)]
    public void AHouseAdStandsInForADeadMediationAndIsReportedOnce(bool isOffline, string reason, string? report)
    {
        using var rig = new AdRig();
        // Has to be set before Start, because the mediation is started there.
        ConductTable.Current.Set("mediation.start", Behaviour.Silent);
        rig.Start(typeof(HouseRewards)).Host.Run(3);
        var house = rig.Provider<HouseRewards>();
        (house.IsReady, house.IsOfflineFill) = (true, isOffline);

        var results = rig.Show();
        rig.Host.RunUntil(() => house.Shown.Count == 1, seconds: 3);
        house.PlayThrough();

        Assert.Equal((typeof(HouseRewards), reason), (results.Single().ProviderType, house.Reason));
        // The list must match exactly, so a report sent twice fails as well, and an offline fill
        // may send none.
        Assert.Equal(report is null ? [] : [report],
            ServicesHost.Sent("analytics").Where(name => name.StartsWith("cp_")));
    }

    [Fact]
    public void WhileTheServerKeepsThePatternBackThereAreAdsAllTheSame()
    {
        using var rig = new AdRig(asksServer: true).Start(typeof(HouseRewards), typeof(SilentServer));
        // Ten seconds are well short of the thirty that the server takes, so ads cannot have
        // waited for it.
        rig.Host.Run(10);
        Assert.True(rig.Rewarded.IsReady);
        Assert.True(rig.Watch().WasRewarded);
    }

    // What each of mediation, bidder and house ads does: a price in dollars a thousand, '-' fails, '?' stays silent.
    [Theory]
    [InlineData("m", "9 9 0", 'm', null)]
    [InlineData("m", "- 9 0", 'b', null)]
    [InlineData("m", "- - 0", 'c', "pre-fill")]
    [InlineData("m", "? 9 0", '?', null)]
    [InlineData("c", "9 9 -", 'm', null)]
    [InlineData("x", "9 9 0", 'm', null)]
    [InlineData("ecpm", "5 9 0", 'm', null)]
    [InlineData("ecpm", "4 9 0", 'b', null)]
    [InlineData("ecpm", "4 4 0", 'c', "ecpm-fill")]
    [InlineData("ecpm", "4 ? 0", '?', null)]
    [InlineData("ecpm", "4 - -", 'm', null)]
    public void AFullScreenFormatWaitsForWhoeverPaysBest(string rule, string conduct, char winner, string? reason)
    {
        // With the threshold of 5 a mediation price of 5 wins even over a bid of 9. At 4 it loses
        // to a bid of 9, and if the bid is 4 too, the house ad is taken. When the others fail,
        // even the 4 is good enough. A question mark as the winner means that no choice was made
        // in 60 seconds.
        var (chosen, house) = Select<IRewardedAdResult>(rule, conduct, seconds: 60);
        Assert.Equal((winner, reason), (chosen, house));
    }

    [Theory]
    [InlineData("m", "? - 0", 'c', "pre-fill")]
    [InlineData("m", "- 9 0", 'b', null)]
    [InlineData("m", "- - -", 'c', "pre-fill")]
    [InlineData("ecpm", "? ? 0", 'c', "ecpm-fill")]
    public void ABannerWaitsNoLongerThanItsTimeOuts(string rule, string conduct, char winner, string? reason)
    {
        // Unlike the full screen formats, a banner gives up on silent providers: even two of them
        // leave time for the house ad within 5 seconds. The house ad is also chosen when everybody
        // has failed.
        var (chosen, house) = Select<IBannerAdResult>(rule, conduct, seconds: 5);
        Assert.Equal((winner, reason), (chosen, house));
    }

    [Theory]
    [InlineData(typeof(FirstReadySelector<IRewardedAdResult>), false)]
    [InlineData(typeof(CrossPromoFirstSelector<IRewardedAdResult>), true)]
    [InlineData(typeof(CrossPromoLastSelector<IRewardedAdResult>), false)]
    public void TheSimpleSelectorsKeepTheirPreferenceAndFallBackWhenItFails(Type type, bool prefersHouse)
    {
        using var host = new ServicesHost();
        var selector = (ISelector<IRewardedAdResult>)Activator.CreateInstance(type)!;
        FakeProvider<IRewardedAdResult> paid = new PaidRewards { Answer = AdState.Ready };
        FakeProvider<IRewardedAdResult> house = new HouseRewards { Answer = AdState.Ready };
        var (liked, other) = prefersHouse ? (house, paid) : (paid, house);

        // Neither is ready at first, so the selector has to ask. Paid always comes first in the
        // list, so a house ad chosen here is not owed to the order.
        Assert.Same(liked, Choose());
        (liked.IsReady, other.IsReady, liked.Answer) = (false, false, AdState.PrepareFailed);
        Assert.Same(other, Choose());
        (other.IsReady, other.Answer) = (false, AdState.PrepareFailed);
        Assert.Null(Choose());

        object? Choose() => host.AwaitAnswer(selector.SelectProvider([paid, house], "", false, default));
    }

    /// <summary>
    /// The fakes do not answer by themselves. Failing both and stepping on ends what the start
    /// began, so no ad is ready until a test says so.
    /// </summary>
    static AdRig WithFakes(string pattern, TemporaryFolder? data = null)
    {
        var rig = new AdRig(pattern, hasMediation: false, data: data).Start(typeof(PaidRewards), typeof(HouseRewards));
        foreach (var provider in rig.Rewarded.Providers.Cast<FakeProvider<IRewardedAdResult>>())
            provider.Become(AdState.PrepareFailed);
        rig.Host.Step(3);
        return rig;
    }

    /// <summary>Shows some ads, with everybody ready, and spells who served them.</summary>
    static string Turns(AdRig rig, int count, AdState? ending = null) =>
        string.Concat(Enumerable.Range(0, count).Select(_ => Turn(rig, ending)));

    /// <summary>
    /// Both are made ready, so that the pattern alone decides. The provider is read right after
    /// Show, which therefore has to choose within the call.
    /// </summary>
    static char Turn(AdRig rig, AdState? ending)
    {
        rig.Provider<PaidRewards>().IsReady = rig.Provider<HouseRewards>().IsReady = true;
        var results = rig.Show();
        var serving = (FakeProvider<IRewardedAdResult>)rig.Rewarded.CurrentProvider!;
        if (ending is { } state) serving.Become(state);
        else serving.PlayThrough();
        return results.Single().ProviderType == typeof(HouseRewards) ? 'c' : 'm';
    }

    static (char Winner, string? HouseReason) Select<T>(string rule, string conduct, float seconds)
        where T : class, IAdResult
    {
        // The rule ecpm is no pattern: it switches price comparison on and uses m as the pattern.
        // Any other rule is the pattern itself.
        using var rig = new AdRig($$"""
            "defaultPattern": "{{(rule == "ecpm" ? "m" : rule)}}", "ecpmOn": {{(rule == "ecpm" ? "true" : "false")}},
            "ecpmThreshold": 5, "timeoutMs": 2000
            """, hasMediation: false).Start();
        var house = new FakeHouse<T>();
        FakeProvider<T>[] providers = [new FakePaid<T>(), new FakeBidder<T>(), house];
        foreach (var (provider, deed) in providers.Zip(conduct.Split(' ')))
        {
            provider.Answer = deed switch { "?" => null, "-" => AdState.PrepareFailed, _ => AdState.Ready };
            // Prices are per thousand, so 9 becomes 0.009 for one showing. A failing or silent
            // provider is worth 0.
            provider.ExpectedRevenue = int.TryParse(deed, out var price) ? price / 1000.0 : 0;
        }

        var selection = new PatternSelector<T>().SelectProvider([.. providers], "", false, World.Current.Lifetime);
        var hasEnded = rig.Host.TryRunUntil(() => selection.IsCompleted, seconds);
        // The x is no valid entry: it is logged as an error and mediation is chosen in its place.
        if (rule == "x") rig.Host.ExpectError("Invalid pattern entry character");
        // The letter is found by the provider's place in the array. Result is read only once the
        // task has completed, and a null result would throw here and fail the test.
        return (hasEnded ? "mbc"[Array.IndexOf(providers, selection.Result)] : '?', house.Reason);
    }

    /// <summary>
    /// Answers with no data, and only after 30 real seconds unless it is cancelled first.
    /// </summary>
    public sealed class SilentServer : CoreService, ISelectorDataSource
    {
        public async Task<SelectorData?> GetPatternSelectorDataAsync(
            AdUnit unit, CancellationToken token, TimeSpan? limit)
        {
            await Wait.RealSeconds(30, token);
            return null;
        }

        protected override void Initialize() { }

        protected override void Deinitialize() { }
    }
}

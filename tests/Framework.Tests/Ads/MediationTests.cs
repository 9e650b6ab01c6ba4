/*
 * Exercises the advertising service end to end against a simulated ad market. A test builds a rig
 * or a bare host, sets bids, fill rate or vendor behaviour, starts it, and lets simulated time
 * pass until an ad is ready or a show has ended. It then reads the outcome from the show's result,
 * the settings handed to the mediation vendor, the recorded auctions or the events sent. Market
 * conditions are set before the start where the first loads have to meet them, and changed later
 * where a test needs loading to break down midway.
 */
using Engine.Sound;
using Platform.Device;
using Platform.Pages;
using Platform.Vendors;
using Tervani.Ads;

namespace Tests.Ads;

public class MediationTests
{
    /// <summary>
    /// Looked up again on every access, so it belongs to the world of the host that is running now;
    /// a test has to build its rig or host before it subscribes to Opened.
    /// </summary>
    static Auctions Market => World.Local<Auctions>();

    [Theory]
    [InlineData("Accept", false)]
    [InlineData("Refuse", true)]
    public void TheKitWaitsForThePrivacyAnswerAndHasAnAdWithinThreeSecondsOfEither(string answer, bool doNotSell)
    {
        using var rig = new AdRig();
        rig.Host.Start(PresetAnswer.Ask).Run(70);
        // After 70 unanswered seconds the vendor must still lack its app key, which shows that the
        // kit was held back and was not merely slow to start.
        Assert.False(rig.Vendor.Settings.ContainsKey("appKey"));

        rig.Host.Screen.Press(answer);
        rig.Host.RunUntil(() => rig.Rewarded.IsReady, seconds: 3);

        Assert.Equal(doNotSell, rig.Vendor.Settings["doNotSell"]);
        Assert.Equal(doNotSell, World.Local<SocialAdSettings>().LimitsDataUse);
        Assert.True(rig.Watch().WasRewarded);
        Assert.Equal(doNotSell ? 0 : 1, ServicesHost.Sent("mediation", "impression").Count);
        Assert.Equal(doNotSell ? 0 : 1, ServicesHost.Sent("adNetwork", "session").Count);
    }

    [Fact]
    public void AChildGetsAdsWithEveryPrivacyFlagSet()
    {
        // The replaced device profile puts the player in Brazil, where the age question comes up;
        // without it there would be no "Younger" to choose.
        using var host = new ServicesHost(files: ("services/device.assets.json",
            """{ "DeviceProfile": { "type": "DeviceProfile", "country": "BR" } }""")).Start(PresetAnswer.Ask);
        host.Choose("Younger");
        host.RunUntil(() => ServicesHost.Get<IAdvertisementsService>().GetRewardedController()!.IsReady);

        var told = ((MediationVendor)Tervani.Native.Phone.Sdk<ILevelPlaySdk>()).Settings;
        Assert.Equal<object?>([true, false, true], [told["doNotSell"], told["consent"], told["childDirected"]]);
    }

    [Fact]
    public void ABrokenAdQualityKitDoesNotKeepTheAdsAway()
    {
        using var rig = new AdRig();
        ConductTable.Current.Set("adQuality", Behaviour.Throw);
        Assert.True(rig.Start().Watch().WasRewarded);
        rig.Host.ExpectError("No ad quality");
    }

    [Fact]
    public void TheAdThatPaysBestIsShownAndItsImpressionIsCountedOnce()
    {
        using var rig = new AdRig(settings: """ "LevelPlayConfigNode": { "rewardedDynamicSegmentation": true } """);
        // Bids are per thousand views: 10 earns 10 / 1000 = 0.01 for one show, while the 4 set for
        // reward-aisle would earn 0.004. So reward-window has to win, and 0.01 is the sum expected
        // in the ad info, the analytics event and the stored lifetime revenue.
        EverybodyBids(10);
        AdMarket.Current.UnitBids["reward-aisle"] = new(4);
        rig.Start().Host.Run(30);

        var info = ((ILevelPlayResult)rig.Watch()).AdInfo!;

        Assert.Equal(("reward-window", 0.01), (info.AdUnitId, info.Revenue));
        Assert.Equal("LowerValuable", rig.Vendor.Settings["segment"]);
        var impression = Assert.Single(Journal.Read("analytics"), line => line.Name == "ad_impression");
        Assert.Equal((0.01, "test"), ((double)impression.Data!["value"]!, (string?)impression.Data["ad_unit_name"]));
        Assert.Equal("0.01", Preferences.GetString("TRV_LIFETIME_REVENUE"));
    }

    [Fact]
    public void AFloorIsRaisedOnceAndThenLoweredStepByStepToNothing()
    {
        using var rig = new AdRig();
        List<double> floors = [];
        EverybodyBids(10);
        rig.Start().Host.Run(60);
        var interstitials = rig.Service.GetInterstitialController()!;

        // The unit that was shown loads again without a floor, and finds nothing from then on.
        AdMarket.Current.FillRate = 0;
        // Subscribed after a minute of loading, so the list starts with the auctions that follow
        // the show. Rounding to six places removes floating-point noise before the exact
        // comparison.
        Market.Opened += (id, floor) => floors.Add(Math.Round(floor, 6));
        interstitials.Show();
        rig.Host.RunUntil(() => floors.Count >= 10, seconds: 60);

        // Entry 0 is the shown unit's own reload and is skipped. With bids at 10, the first floor
        // is 11.5, which is 1.5 above; the next is 8.5, which is 1.5 below. From there it falls by
        // 1.5 a time, 7, 5.5, 4, 2.5, 1, and then stays at 0 instead of going negative.
        Assert.Equal([11.5, 8.5, 7, 5.5, 4, 2.5, 1, 0, 0], floors[1..10]);
        Assert.True(interstitials.IsReady);
    }

    [Fact]
    public void ALoadThatFailsDuringAShowLeavesTheAdOnScreenAlone()
    {
        using var rig = new AdRig();
        EverybodyBids(10);
        // At 30 against 10 this unit is shown first, so the first Watch uses it up. The second
        // Watch shows the cheaper ad while the reload of the better one fails, and must still end
        // in a reward.
        AdMarket.Current.UnitBids["reward-aisle"] = new(30);
        rig.Start().Host.Run(60);

        // The better ad is used up and cannot be replaced, while the one that earns less is being shown.
        AdMarket.Current.FillRate = 0;
        rig.Watch();
        Assert.True(rig.Watch().WasRewarded);
    }

    [Fact]
    public void OnTheShippedMarketTheNextAdIsReadyWithinThreeSecondsHoweverQuicklyTheyAreClosed()
    {
        using var rig = new AdRig().Start();
        for (var show = 0; show < 40; show++)
        {
            rig.Host.RunUntil(() => rig.Rewarded.IsReady, seconds: 3);
            var results = rig.Show();
            // The page needs a moment to open, and dismissing it in the first frame it exists is
            // the quickest close possible. Waiting for the result before the next round keeps
            // shows from overlapping.
            rig.Host.RunUntil(() => AdPage.IsOpen, seconds: 0.5f);
            World.First<AdPage>()!.Dismiss();
            rig.Host.RunUntil(() => results.Count > 0);
        }
    }

    [Fact]
    public void ANetworkThatNamesNoPriceIsPresumedToPayWhatItLastDid()
    {
        using var rig = new AdRig(
            settings: """ "LevelPlayConfigNode": { "adUnitsConfiguration": { "rewardedIds": "one" } } """);
        // Nonsense loads bring no usable price, so the provider starts from 0.001. Once a show has
        // paid 4 / 1000 = 0.004, the next load is expected to be worth that. A single ad unit is
        // configured so that no other unit's revenue gets mixed in.
        ConductTable.Current.Set("mediation.load", Behaviour.Nonsense);
        EverybodyBids(4);
        rig.Start().Host.Run(4);
        var provider = rig.Provider<LevelPlayRewardedProvider>();
        Assert.Equal(0.001, provider.ExpectedRevenue, 6);

        rig.Watch();
        rig.Host.RunUntil(() => provider.IsReady, seconds: 3);
        Assert.Equal(0.004, provider.ExpectedRevenue);
        Assert.Contains("ad_fixed_revenue_rewarded", ServicesHost.Sent("analytics"));
    }

    [Fact]
    public void RemoteValuesAddAdUnitsAndSwitchTheFloorsOff()
    {
        using var host = new ServicesHost(files: ("services/remote-values.json",
            """{ "REWARDED_ADUNIT_IDS": "reward-aisle, extra,", "DISABLED_BID_FLOOR_MECHANISM_REWARDED": "True" }"""));
        // The handler is attached before Start because the opening auctions are the ones under
        // test. The id list has a stray space and a trailing comma, which must add no empty unit,
        // and reward-aisle must not be auctioned twice although it is named again. The switch
        // covers rewarded units alone, so the "break" units keep a floor above 0.
        List<(string Id, double Floor)> auctions = [];
        Market.Opened += (id, floor) => auctions.Add((id, floor));
        host.Start().Run(30);

        Assert.Equal([("reward-aisle", 0), ("reward-window", 0), ("extra", 0)],
            auctions.Where(auction => !auction.Id.StartsWith("break") && auction.Id != "strip"));
        Assert.Contains(auctions, auction => auction.Id.StartsWith("break") && auction.Floor > 0);
    }

    [Fact]
    public void TheBannerStepsAsideForASpotAndStaysAwayOnlyWhenItWasHiddenOnPurpose()
    {
        using var rig = new AdRig(
            settings: """ "AdvertisementsConfigNode": { "destroyBannersOnFocusLost": true } """).Start();
        var (banners, host) = (rig.Service.GetBannerController()!, rig.Host);
        banners.Show();
        host.RunUntil(IsUp);
        host.Run(26);
        // One banner has been up for 26 seconds and no other ad was shown, so the second
        // impression comes from the banner refreshing itself.
        Assert.Equal(2, ServicesHost.Sent("mediation", "impression").Count);

        rig.Show();
        host.Run(1);
        Assert.False(IsUp());
        host.RunUntil(IsUp);

        LookAwayAndBack();
        Assert.True(IsUp());
        // After Hide, neither regained focus nor the end of a spot may bring the banner back. It
        // takes a new Show, which has to work even after Destroy.
        banners.Hide();
        LookAwayAndBack();
        rig.Watch();
        host.Run(1);
        Assert.False(IsUp());

        banners.Destroy();
        banners.Show();
        host.RunUntil(IsUp);

        // Exactly one banner counts as up, so two on top of each other would fail as well.
        static bool IsUp() => World.All<AdBanner>().Count == 1;

        // Checks that the banner is gone while the window lacks focus, which also holds if it was
        // hidden before. What must be visible afterwards is left to the caller.
        void LookAwayAndBack()
        {
            host.World.SetWindowState(hasFocus: false, isPaused: false);
            host.Run(0.5f);
            Assert.False(IsUp());
            host.World.SetWindowState(hasFocus: true, isPaused: false);
            host.Run(0.5f);
        }
    }

    [Fact]
    public void AThousandShowsOnAnUnreliableMarketEachEndInOneResult()
    {
        using var rig = new AdRig(files: ("Blank.template.json", """{ "Spot": {} }""")).Start();
        // The fixed seed makes the dice fall the same way in every run, so a failing show can be
        // reproduced.
        var (host, dice) = (rig.Host, new Random(7));
        (AdMarket.Current.Spots, AdMarket.Current.FillRate) = ([Content.Template("Blank")], 0.8f);
        host.NextFrameSeconds = () => 0.3f;
        Behaviour[] moods = [Behaviour.Answer, Behaviour.Answer, Behaviour.Fail, Behaviour.Silent, Behaviour.Nonsense];
        List<List<IRewardedAdResult>> shows = [];

        while (shows.Count < 1000)
        {
            foreach (var row in (string[])["mediation.load", "mediation.show"])
                ConductTable.Current.Set(row, moods[dice.Next(moods.Length)], dice.Next(3) == 0 ? dice.Next(12) : 0);
            // Zero to eleven frames pass, so some shows are requested before any ad had time to
            // load; they must end in a result too.
            host.Step(dice.Next(12));
            var (results, leavesEarly) = (rig.Show(), dice.Next(3) == 0);
            shows.Add(results);
            for (var frame = 0; results.Count == 0; frame++)
            {
                // At 0.3 seconds a frame, 100 frames give a show 30 simulated seconds to end.
                Assert.True(frame < 100, $"Show {shows.Count} never ended.");
                if (leavesEarly) World.First<AdPage>()?.Dismiss();
                host.Step();
            }

            Assert.False(leavesEarly && results[0].WasRewarded);
            // However a show ended, sound, game and controller must be released before the next
            // one begins.
            Assert.False(Mixer.Paused || host.World.IsSuspended || rig.Rewarded.IsShowing);
        }

        // Checked after the last show, not inside the loop, so that a second result arriving late
        // for an earlier show is caught too.
        Assert.All(shows, results => Assert.Single(results));
        // Guards against an empty success: a run in which nothing or everything was rewarded would
        // not have tested both outcomes.
        Assert.InRange(shows.Count(results => results[0].WasRewarded), 100, 900);
        ConductTable.Current.Set("mediation.load", Behaviour.Answer);
        ConductTable.Current.Set("mediation.show", Behaviour.Answer);
        host.Step(100);
        Assert.True(rig.Watch().WasRewarded);
        host.ForgiveErrors();
    }

    [Fact]
    public void AnHourWithoutAShowIsQuietAndCostsNextToNothing()
    {
        using var rig = new AdRig().Start();
        rig.Host.NextFrameSeconds = () => 0.25f;
        // At a quarter second a frame this is two minutes, enough for the first loads to finish,
        // so that they count neither as auctions nor as allocations.
        rig.Host.Step(4 * 120);
        var auctions = 0;
        Market.Opened += (_, _) => auctions++;

        var bytes = rig.Host.AllocatedDuring(4 * 3600);

        Assert.Equal(0, auctions);
        // The hour has 14,400 frames, so 20,000 bytes is less than 1.5 bytes a frame: a single
        // small object created per frame would break the limit.
        Assert.InRange(bytes, 0, 20_000);
        Assert.DoesNotContain(rig.Host.Logged, line => line.Severity >= Severity.Warning);
    }

    /// <summary>
    /// Gives every ad format the same bid, in dollars per thousand views; a unit listed in UnitBids
    /// departs from it. Called before the start so that the first auctions already use it.
    /// </summary>
    static void EverybodyBids(float dollars)
    {
        foreach (var format in Enum.GetValues<LevelPlayAdFormat>()) AdMarket.Current.Bids[format] = new(dollars);
    }
}

/*
 * Follows house ads from being shown to being rewarded, clicked, tracked and closed. Some tests go
 * through the controllers of IAdvertisementsService, where mediation and house ads compete, and
 * others take an ad straight from CrossPromoService to avoid that choice. Watch plays a rewarded
 * ad to its result, Show only starts an ad, and Tell speaks for the page inside the web view. What
 * counts as reported is read from the tracking journal, which is filled only as the host runs, so
 * tests let time pass before they look.
 */
using Engine.Interface;
using Platform.Device;
using Platform.Pages;
using Platform.Publisher;
using Platform.Vendors;
using Tervani.Ads;
using Tervani.CrossPromo;
using Tervani.CrossPromo.Providers;
using Tests.Services;
using Tests.Tester;
using static Tests.CrossPromo.HouseAds;
using static Tests.CrossPromo.ScriptedPublisher;

namespace Tests.CrossPromo;

public class HouseAdShowTests
{
    const string Tracker = "https://tracking.tervani.example";

    /// <summary>
    /// Looked up on each use, so that it belongs to the host of the running test.
    /// </summary>
    static IAdvertisementsService Ads => ServicesHost.Get<IAdvertisementsService>();

    [Fact]
    public void EveryThirdRewardedAdIsAHouseAdAndPaysOnlyIfItIsWatched()
    {
        using var host = new ServicesHost().Start();
        // ToList plays all six ads here and once. Left lazy, the query would play them again for
        // each assertion.
        var results = Enumerable.Range(1, 6).Select(turn => Watch(host, closeEarly: turn == 6)).ToList();

        // The pattern is two mediated ads, then a house ad, so turns 3 and 6 are the house ads,
        // and turn 6 is the one closed early.
        Assert.Equal("mmcmmc",
            string.Concat(results.Select(it => it.ProviderType == typeof(CrossPromoRewardedProvider) ? 'c' : 'm')));
        // Closing early still counts as a successful show, but without a reward.
        Assert.Equal([(true, true), (true, false)],
            new[] { results[2], results[5] }.Select(it => (it.WasSuccess, it.WasRewarded)));
        Assert.Equal([("Kite Courier", "pattern-fill"), ("Café Crab", "pattern-fill")],
            Tracked("impression").Select(line => (line.Name, line["af_sub3"])));
    }

    [Fact]
    public void WhenTheMediationHasNothingAHouseAdStepsInAndIsCountedOnce()
    {
        using var host = new ServicesHost();
        ConductTable.Current.Set("mediation.load", Behaviour.Fail);
        host.Start();

        Assert.True(Watch(host).WasRewarded);
        var seen = Assert.Single(Tracked("impression"));
        // "pre-fill" marks an ad that stands in for missing mediation, as opposed to the
        // "pattern-fill" of an ad whose turn it was. The campaign carries the name of the queue
        // that it came from.
        Assert.Equal(("pre-fill", "example.tervani.sunmerra", "house-default", "kitecourier/clip.gif", "GB"),
            (seen["af_sub3"], seen["app"], seen["campaign"], seen["af_ad_id"], seen["region"]));
        Assert.Equal(DeviceProfile.Current.AdvertisingId, seen["device"]);
        host.ForgiveErrors();
    }

    [Fact]
    public void WithoutAnyNetworkARewardIsStillPaidAndReportedWhenItIsBack()
    {
        using var data = new TemporaryFolder();
        // A run with a network comes first, to leave its data in the folder for the run without
        // one.
        new ServicesHost(data: data).Start().Dispose();
        using var host = new ServicesHost(data: data);
        DeviceProfile.Current.IsInternetReachable = false;
        // Mediation never answers its start, so the reward can come from a house ad alone.
        ConductTable.Current.Set("mediation.start", Behaviour.Silent);
        host.Start();

        Assert.True(Ads.GetRewardedController()!.IsReady);
        Assert.True(Watch(host).WasRewarded);
        Assert.Empty(Tracked("impression"));

        DeviceProfile.Current.IsInternetReachable = true;
        // The impression has to be kept while the network is away and sent within these 70
        // seconds. It still names the offline queue that the ad came from.
        host.Run(70);
        Assert.Equal("house-offline", Assert.Single(Tracked("impression"))["campaign"]);
        host.ForgiveErrors();
    }

    [Fact]
    public void TheTesterPanelAsksTheChosenQueueAndListsWhatHappens()
    {
        using var host = new ServicesHost().Start();
        var overlay = new Overlay(host).Open().Expand("Cross-Promotion");
        // The second entry of the list is the offline queue, as the campaign at the end confirms.
        overlay.Screen.Find<Element>("Cross-Promotion").Object.GetInChildren<DropDown>()!.Index = 1;
        foreach (var button in (string[])["Hide Banner", "Check More Games Availability", "Show Interstitial"])
            overlay.Press(button);
        host.Run(7);

        // The first set is the required part, so other texts on the screen do no harm.
        Assert.Superset(
            new HashSet<string>
            {
                "No Banner", "[CrossPromo] More Games available? True", "[CrossPromoTesterGUI] Interstitial Shown",
                "[CrossPromoTesterGUI] Interstitial Hidden",
            },
            host.Screen.Texts.ToHashSet());
        Assert.Equal("house-offline", Assert.Single(Tracked("impression"))["campaign"]);
    }

    [Fact]
    public void WhoeverRefusesGetsTheSameAdsAndLeavesNoTrace()
    {
        using var host = new ServicesHost().Start(PresetAnswer.Refuse);
        var ad = Show<Rewarded>();
        host.Run(7);
        Assert.True(ad.GrantReward);
        // Neither impressions nor questions for queues may go out after a refusal, even though the
        // ad plays and grants its reward.
        Assert.Empty(Journal.Read("tracking").Concat(Journal.Read("promotions")));
    }

    /// <summary>
    /// Both names of the event are accepted. The data is read as a boolean, ignoring case and
    /// surrounding spaces, and anything else, such as "yes" or nothing, means no reward.
    /// </summary>
    [Theory]
    [InlineData("hidden", " True ", true)]
    [InlineData("OnAdHidden", "true", true)]
    [InlineData("hidden", "false", false)]
    [InlineData("hidden", "", false)]
    [InlineData("hidden", "yes", false)]
    public void ThePageDecidesTheRewardAndOnlyOnce(string eventId, string data, bool isPaid)
    {
        // Talkative is needed because Tell finds the ad's id in the log.
        using var host = new ServicesHost(BareFramework.Talkative).Start();
        List<bool> decisions = [];
        Show<Rewarded>().HiddenWithResult += decisions.Add;

        Tell(host, eventId, data);
        // The second event always claims a reward. It must not overturn a refusal or announce a
        // decision twice.
        Tell(host, "hidden", "true");
        // The page's word is only noted at first; the decision is announced later, in the eight
        // seconds that follow.
        Assert.Empty(decisions);
        host.Run(8);
        Assert.Equal([isPaid], decisions);
    }

    [Fact]
    public void AClickIsReportedOnceAndOpensTheGamesPageEachTime()
    {
        using var host = new ServicesHost().Start();
        var heard = Listen(Show<Interstitial>());
        host.Run(2);
        for (var click = 0; click < 2; click++)
        {
            Legibility.AssertHolds(host.Screen);
            host.Screen.Press("Ask");
            host.Run(click == 0 ? 0.6f : 10);
            Assert.Equal("Kite Courier", host.Screen.Read("StorePage/Title"));
            Legibility.AssertHolds(host.Screen);
            // Escape closes the store page and returns to the ad, so that it can be clicked again.
            host.Tap(Key.Escape);
            host.Step(2);
        }

        host.RunUntil(() => heard.Contains("Hidden"));
        // Both clicks raise the event, but only the first is tracked.
        Assert.Equal(["Shown", "Clicked", "Clicked", "Hidden"], heard);
        Assert.Equal("Kite Courier", Assert.Single(Tracked("click")).Name);
        Assert.False(World.Current.IsSuspended);
    }

    [Fact]
    public void ASplitPageReportsEachOfItsAppsAndItsNonsenseIsPassedOver()
    {
        using var host = new ServicesHost(BareFramework.Talkative).Start();
        var ad = Show<Rewarded>();
        // Text that isn't valid JSON must be dropped without keeping the later events from being
        // handled.
        Tell(host, "click", "{ what");
        Tell(host, "impression", "[[");
        // One message can carry several apps under "data", whereas the click below is a bare event
        // for a single app.
        Tell(host, "impression", $$"""{ "data": [{{Event(Crab, "impression")}}, {{Event(Cargo, "impression")}}] }""");
        Tell(host, "click", Event(Cargo, "click"));
        host.Run(1);

        // The first impression is the ad's own, made by showing it; the other two come from the
        // page.
        Assert.Equal(["Kite Courier", "Café Crab", "Wobble Cargo"], Tracked("impression").Select(line => line.Name));
        // The placeholder in the page's link is filled in, and the store page is that of the app
        // clicked, not of the ad shown.
        Assert.Equal(("GB", "Wobble Cargo"),
            (Assert.Single(Tracked("click"))["in"], host.Screen.Read("StorePage/Title")));
        Assert.Equal([Cargo], ad.DisplayedAdInfo.AlreadyClickedSplit);

        // With two dollar signs only double braces are interpolated, so {REGION} reaches the
        // service as a placeholder.
        static string Event(string app, string kind) =>
            $$"""{ "platformId": "{{app}}", "links": ["{{Tracker}}/{{app}}/{{kind}}?in={REGION}"] }""";
    }

    [Theory]
    [InlineData("file:///bin/example.tervani.cafecrab")]
    [InlineData("/bin/sh")]
    [InlineData(@"C:\\example.tervani.cafecrab")]
    [InlineData("javascript:alert(1)")]
    [InlineData("cafecrab://new-game")]
    public void ALinkToAnythingButAPageOrStoreIsPassedOver(string link)
    {
        // The link is put everywhere an item can hold one: the deep link, both click targets, the
        // impression and the foreground click. The other click address redirects to itself for
        // ever. In the row with a drive letter, JSON turns the two backslashes into one.
        using var host = new ServicesHost(Settings);
        Current.Offer(
            [Item("cafecrab", $$"""
                "deeplink": "{{link}}",
                "clickTargets":
                  { "googlePlay": { "bundleId": "{{Crab}}", "url": "{{link}}" }, "web": { "url": "{{link}}" } },
                "analytics": { "onImpression": [{ "uri": "{{link}}" }],
                  "onClick": [{ "uri": "{{Address}}/loop" }, { "uri": "{{link}}", "openInForeground": true }] }
                """)],
            request => Redirect($"{request.RequestUri}"));
        host.Start();

        var ad = House.GetAd(AdUnit.Rewarded)!;
        ad.Impress();
        // The click still succeeds, because the bundle id is enough to open the game's store page.
        Assert.True(Click());
        // The last value shows that a refused link isn't mistaken for a lost connection.
        Assert.Equal((3, "Café Crab", false),
            (host.Lines("Refused to open"), host.Screen.Read("StorePage/Title"), NetworkHandler.Offline));
        // Ten redirects are followed after the first request, which makes 11, and then the chain
        // is given up.
        Assert.Equal(11, Current.Asked.Count(asked => asked.Path.StartsWith("/loop")));

        // With the store failing too, no way to handle the click is left, so the answer is false.
        ConductTable.Current.Set("store", Behaviour.Throw);
        Assert.False(Click());
        host.ForgiveErrors();

        bool Click()
        {
            var isHandled = host.AwaitAnswer(House.ExecuteClickAsync(AdUnit.Rewarded, ad.DisplayedAdInfo));
            host.Run(1);
            return isHandled;
        }
    }

    [Theory]
    [InlineData(Behaviour.Fail, null)]
    [InlineData(Behaviour.Silent, null)]
    [InlineData(Behaviour.Nonsense, null)]
    [InlineData(Behaviour.Throw, null)]
    [InlineData(Behaviour.Answer, "<html>")]
    [InlineData(Behaviour.Answer, """
        { "title": "", "genre": "", "slogan": "", "callToAction": "", "color": "", "clip": "file:///etc/passwd" }
        """)]
    public void APageThatFailsToOpenEndsItsShowAndTheNextAdWorks(Behaviour webView, string? page)
    {
        // A null page leaves the usual one in place, so that the web view itself is at fault. The
        // other rows have a working web view and a page that is of no use.
        using var host = new ServicesHost(
            files: page is null ? [] : [("hosts/creatives.tervani.example/kitecourier/page.json", page)]);
        // Without mediation both calls to Watch get house ads.
        ConductTable.Current.Set("mediation.start", Behaviour.Silent);
        host.Start();
        ConductTable.Current.Set("webView", webView);
        Assert.False(Watch(host).WasSuccess);
        // A failed show must let the game go on and free the screen, or the next ad could not be
        // shown.
        Assert.False(World.Current.IsSuspended || House.IsFullscreenAdCurrentlyDisplayed);

        ConductTable.Current.Set("webView", Behaviour.Answer);
        Assert.True(Watch(host).WasRewarded);
        // The failed ad took its turn without being counted. The second is Crab's, so it works
        // even where Kite's page is still broken.
        Assert.Equal("Café Crab", Assert.Single(Tracked("impression")).Name);
        if (webView == Behaviour.Throw) host.ExpectError("Could not show rewarded");
    }

    [Fact]
    public void ABannerIsRefusedUnderAFullScreenPageAndShownAfterIt()
    {
        using var host = new ServicesHost().Start();
        var (provider, banner) = (new CrossPromoBannerProvider(), House.GetAd<Banner>()!);
        var heard = Listen(banner);
        Show<Interstitial>();
        // The refusal depends on a page that is really open, and Show returns before that.
        host.RunUntil(() => AdPage.IsOpen);
        // The ad and the provider are refused separately: the one raises ShowFailed, the other
        // reports it as its state.
        banner.Show();
        provider.Show("default");
        Assert.Equal(AdState.ShowFailed, provider.State);

        host.Run(7);
        banner.Show();
        host.Run(0.5f);
        host.Screen.Press("HouseBanner/Strip");
        host.Run(0.5f);
        banner.Hide();
        Assert.Equal(["ShowFailed", "Shown", "Clicked", "Hidden"], heard);
        Assert.False(host.Screen.IsShown("HouseBanner"));
    }

    [Fact]
    public void ABannerThatIsHiddenBeforeItsPageOpensIsNeitherLeftThereNorCounted()
    {
        using var host = new ServicesHost(BareFramework.Talkative).Start();
        var banner = House.GetAd<Banner>()!;
        var heard = Listen(banner);
        banner.Show();
        banner.Hide();
        // Plays a web view that reports its banner only after it was hidden. The late report has
        // to trigger a second hiding, hence the two log lines below, and neither a Shown event nor
        // an impression.
        World.Local<WebViewBanner>().Tell(banner.Id, "shown", "true");
        host.Run(1);

        Assert.Equal(["Hidden"], heard);
        Assert.Equal(2, host.Lines("[CP] Hide banner"));
        Assert.Empty(Tracked("impression"));
    }

    [Fact]
    public void TheAdServicesHouseBannerStepsAsideForASpotAndIsSwappedInTime()
    {
        using var host = new ServicesHost();
        // A pattern of just "c" makes every banner a house ad. It is set before the start.
        PromotedGames.Current.Patterns["banner"] = "c";
        host.Start().Run(2);
        Ads.GetBannerController()!.Show();
        host.RunUntil(() => host.Screen.IsShown("HouseBanner"));
        Ads.GetRewardedController()!.Show();
        host.RunUntil(() => AdPage.IsOpen);
        Assert.False(host.Screen.IsShown("HouseBanner"));

        // The banner returns by itself once the spot is over; nobody calls Show again.
        host.RunUntil(() => host.Screen.IsShown("HouseBanner"));
        host.Run(26);
        // Three banners were counted but one object exists, so a swap must not leave the earlier
        // banner behind.
        Assert.Single(World.All<HouseBanner>());
        Assert.Equal(3, Tracked("impression").Count(line => line["af_ad"] == "banner.png"));
        Ads.GetBannerController()!.Hide();
        Assert.False(host.Screen.IsShown("HouseBanner"));
    }

    [Fact]
    public void MoreGamesMarksWhatIsInstalledCountsEachGameOnceAndLeadsToTheStore()
    {
        using var host = new ServicesHost(BareFramework.Talkative).Start();
        DeviceProfile.Current.InstalledApps.AddRange([Turnips, Crab]);
        List<IMoreGamesAdResult> results = [];
        for (var visit = 0; visit < 2; visit++)
        {
            Ads.GetCrossPromoMoreGamesController()!.Show(results.Add);
            host.Choose("Games/Wobble Cargo");
            Assert.Equal("Wobble Cargo", host.Screen.Read("StorePage/Title"));
            host.Choose("Back");
            Assert.Equal(2, host.Screen.Texts.Count(text => text == "Installed"));
            Assert.All(host.Screen.All<Image>().Where(image => image.Object.Name == "Icon"),
                icon => Assert.NotNull(icon.Sprite));
            host.Choose("Leave");
        }

        // Logged once for each visit, with the apps in alphabetical order although Turnips was
        // added first.
        Assert.Equal(2, host.Lines($$"""Transfer content {"$whitelist_0$":"{{Crab}}, {{Turnips}}"}"""));
        // Over two visits each of the four games counts as one impression, and the two clicks on
        // the same game as one click.
        Assert.Equal((4, 1), (Tracked("impression").Count, Tracked("click").Count));
        Assert.Equal([true, true], results.Select(result => result is { WasSuccess: true, WasClicked: true }));
    }

    [Theory]
    [InlineData("creatives", Behaviour.Silent)]
    [InlineData("creatives", Behaviour.Fail)]
    [InlineData("webView", Behaviour.Silent)]
    [InlineData("webView", Behaviour.Nonsense)]
    [InlineData("webView", Behaviour.Throw)]
    public void MoreGamesCanBeShownAfterAnyFailure(string standIn, Behaviour behaviour)
    {
        using var host = new ServicesHost().Start();
        var ad = House.GetAd<MoreGames>()!;
        var heard = Listen(ad);
        foreach (var conduct in (Behaviour[])[behaviour, Behaviour.Answer])
        {
            ConductTable.Current.Set(standIn, conduct);
            ad.Show();
            host.Run(6);
        }
        Assert.Equal(["ShowFailed", "Shown"], heard);
        host.ForgiveErrors();
    }

    /// <summary>
    /// Shows a rewarded ad through the controller and runs the host until the callback delivers the
    /// result, for at most 15 seconds.
    /// </summary>
    static IRewardedAdResult Watch(ServicesHost host, bool closeEarly = false)
    {
        IRewardedAdResult? result = null;
        Ads.GetRewardedController()!.Show(given => result = given, "offer");
        // The page needs this second to open, so that Escape has something to close.
        host.Run(1);
        if (closeEarly) host.Tap(Key.Escape);
        host.RunUntil(() => result is not null, seconds: 15);
        // The time after the result lets whatever follows it, such as tracking, happen before the
        // caller looks.
        host.Run(4);
        return result!;
    }

    static T Show<T>() where T : class, IAd
    {
        // There must be an ad of this type ready. The page need not be open on return, so a caller
        // that depends on it has to wait.
        var ad = House.GetAd<T>()!;
        ad.Show();
        return ad;
    }

    /// <summary>Sends an event from the rewarded page, once that is open.</summary>
    static void Tell(ServicesHost host, string eventId, string data)
    {
        host.RunUntil(() => AdPage.IsOpen);
        // The last such line belongs to the latest show, in case the test has had several.
        var announced = host.Logged.Last(line => line.Message.StartsWith("[CP] Show rewarded with id "));
        // The id is the sixth word: "[CP] Show rewarded with id 7." gives "7" once the full stop
        // is trimmed.
        var adId = announced.Message.Split()[5].TrimEnd('.');
        World.Local<WebViewRewarded>().Tell(adId, eventId, data);
    }
}

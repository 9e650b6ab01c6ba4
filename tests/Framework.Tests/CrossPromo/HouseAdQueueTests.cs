/*
 * Checks how CrossPromoService fills, keeps and works through its queues of house ads: what it
 * asks the server for, how ads take turns, how their files arrive and when the copy on disk is
 * used or replaced. Tests build a ServicesHost, script its servers if need be, and only then start
 * it, so that the first questions already meet the scripted conduct. Tests about the disk run two
 * or three hosts in turn over one TemporaryFolder, each disposed before the next reads what it
 * left. Results are read from the ads on offer, the log and the record of requests.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani.CrossPromo;
using Tests.Services;
using static Tests.CrossPromo.HouseAds;
using static Tests.CrossPromo.ScriptedPublisher;

namespace Tests.CrossPromo;

public class HouseAdQueueTests
{
    const string Copy = "services/cross-promo-offline-cached-response.json";

    [Fact]
    public void UntilThePlayerHasDecidedOnlyTheOfflineQueueIsAskedForAndWithoutAnIdentifier()
    {
        // The queue "x" is configured twice, yet the questions below contain it once, so
        // duplicates must be merged before asking.
        using var host = new ServicesHost(
            BareFramework.Talkative + """, "CrossPromo": { "additionalQueues": ["x", "x"] }""").Start(PresetAnswer.Ask);
        Assert.Equal([("offline", CrossPromoService.ZeroAdvertisingId)], Questions());

        host.Choose("Accept");
        var id = DeviceProfile.Current.AdvertisingId;
        // Skip(1) drops the question asked before the choice. Sorting leaves open which of the
        // other two goes out first.
        Assert.Equal([("default", id), ("x", id)], Questions().Skip(1).Order());
        Assert.All(Enum.GetValues<AdUnit>(), unit => Assert.True(House.IsAdAvailable(unit), $"{unit}"));

        // The query is the JSON after the arrow in a log line. The line's closing full stop has to
        // go before it parses.
        IEnumerable<(string?, string?)> Questions() => host.Logged
            .Where(line => line.Message.StartsWith("[CPWaterfallSource] Sent at"))
            .Select(line => System.Text.Json.Nodes.JsonNode.Parse(line.Message.Split("-> ")[1].TrimEnd('.'))!)
            .Select(query => ((string?)query["queueName"], (string?)query["gaid"]));
    }

    [Fact]
    public void AdsTakeTurnsAndSkipTheGamesThatThePlayerHas()
    {
        using var host = new ServicesHost().Start();
        // With four games on offer, the fifth turn wraps round to the first.
        Assert.Equal([Kite, Crab, Cargo, Turnips, Kite], host.Turns(5));

        // The last turn was Kite's, so Crab would follow. Crab is now installed and Turnips
        // filtered out, which leaves Cargo and Kite to alternate, starting with Cargo.
        DeviceProfile.Current.InstalledApps.Add(Crab);
        House.AdFilter!.AddToFilter(AdFilterArgs.Of(Turnips));
        Assert.Equal([Cargo, Kite, Cargo], host.Turns(3));
    }

    [Fact]
    public void FilesComeThreeAtATimeAndEachOnlyOnce()
    {
        using var host = new ServicesHost(BareFramework.Talkative);
        // Files that take three seconds keep the first batch under way when Start returns, so the
        // count shows how many downloads run at once.
        ConductTable.Current.Set("creatives", Behaviour.Answer, seconds: 3);
        host.Start();
        Assert.Equal(3, Downloads().Count);

        host.Run(20);
        // Distinct keeps the order, so the two lists are equal only if no file was requested
        // twice.
        Assert.Equal(Downloads().Distinct(), Downloads());
        Assert.Equal(Downloads().Count, host.Lines("[CP] Received asset"));
        Assert.Contains(Downloads(), line => line.Contains("cafecrab/page.json"));
        Assert.DoesNotContain(Downloads(), line => line.Contains("wobblecargo/clip.gif"));

        List<string> Downloads() =>
            [.. host.Logged.Select(line => line.Message).Where(line => line.StartsWith("Downloading resource"))];
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WithoutTheServerAdsComeFromTheCopyOnDisk(bool hasNetwork)
    {
        using var data = new TemporaryFolder();
        // This first run reaches the server and leaves the copy on disk that the second run
        // depends on.
        new ServicesHost(data: data).Start().Dispose();

        using var host = new ServicesHost(data: data);
        // One case has a network but servers that throw, the other has no network at all. Both
        // must end up with the same ads.
        DeviceProfile.Current.IsInternetReachable = hasNetwork;
        foreach (var server in (string[])["promotions", "creatives", "tracking"])
            ConductTable.Current.Set(server, Behaviour.Throw);
        host.Start();
        Assert.True(House.IsAdAvailable(AdUnit.Rewarded));
        Assert.Equal("offline", House.GetAd(AdUnit.Rewarded)!.DisplayedAdInfo.PlacementIdentifier);
        // The offline queue holds just two rewarded games, so the third turn is Kite's again,
        // where the default queue would give Cargo.
        Assert.Equal([Kite, Crab, Kite], host.Turns(3));
        if (!hasNetwork) host.ForgiveErrors();
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("null")]
    [InlineData("<html>Please sign in</html>")]
    [InlineData("""{ "queues": 5 }""")]
    [InlineData("""{ "queues": null }""")]
    [InlineData("""{ "queues": [null, { "adUnit": "rewarded", "selectorData": { "defaultPattern": null } }] }""")]
    [InlineData("""{ "queues": [{ "adUnit": "rewarded", "queue": [{ "assets": "many" }] }] }""")]
    [InlineData("broken off")]
    [InlineData("deep")]
    [InlineData("redirect")]
    public void NoAnswerSpoilsTheCopyOnDisk(string answer)
    {
        // Each answer is sent as it stands, except for three keywords that the switch below turns
        // into a truncated, a deeply nested or an endlessly redirected answer.
        using var data = new TemporaryFolder();
        new ServicesHost(data: data).Start().Dispose();
        var good = File.ReadAllText(data.PathOf(Copy));

        // Settings directs the service to ScriptedPublisher, so Current.Answer decides what every
        // question gets.
        using (var host = new ServicesHost(Settings, data))
        {
            Current.Answer = request => answer switch
            {
                "redirect" => Redirect($"{request.RequestUri}"),
                "broken off" => Text(good[..^40]),
                "deep" => Text(new string('[', 200_000)),
                _ => Text(answer),
            };
            host.Start().Run(40);
            host.ForgiveErrors();
        }
        // The text itself is compared, so even rewriting the file with the same ads in another
        // layout would fail.
        Assert.Equal(good, File.ReadAllText(data.PathOf(Copy)));
    }

    [Theory]
    [InlineData("""{ "queues": [] }""")]
    [InlineData("""{ "queues": [{ "adUnit": "rewarded", "queue": [] }] }""")]
    public void AdsThatTheServerHasWithdrawnDontComeBackWithoutANetwork(string answer)
    {
        // Unlike the spoiled answers above, an empty queue is a valid answer and must replace the
        // stored ads. The first run stores them, the second receives the withdrawal, and the third
        // has only the disk to go by.
        using var data = new TemporaryFolder();
        new ServicesHost(data: data).Start().Dispose();
        using (var withdrawing = new ServicesHost(Settings, data))
        {
            Current.Answer = _ => Text(answer);
            withdrawing.Start();
        }

        using var host = new ServicesHost(data: data);
        DeviceProfile.Current.IsInternetReachable = false;
        host.Start();
        Assert.False(House.IsAdAvailable(AdUnit.Rewarded));
        host.ForgiveErrors();
    }

    [Fact]
    public void ABrokenItemIsSkippedAndItsNeighboursSurvive()
    {
        using var host = new ServicesHost(Settings);
        // Only the first and last games are sound. Each item between them is no object at all or a
        // cafecrab item with one member replaced, so if any of these survived, Crab would take a
        // turn between Kite and Turnips.
        Current.Offer(
        [
            null, Item("kitecourier"), Item("cafecrab", """ "assets": [] """),
            Item("cafecrab", """ "clickTargets": {} """),
            Item("cafecrab", """ "analytics": { "onClick": [] } """),
            Item("cafecrab", """ "assets": [{ "url": "a", "adUnitFormat": "htmlRewardedFormat" }] """),
            Item("cafecrab", """
                "assets": [{ "adUnitFormat": "htmlRewardedFormat" },
                    { "url": "a", "adUnitFormat": "videoRewardedFormat" }]
                """),
            7, Item("cafecrab", """ "assets": "many" """), Item("cafecrab", """ "productName": { "en": "Crab" } """),
            Item("moonturnips"),
        ]);
        host.Start();

        Assert.Equal([Kite, Turnips, Kite], host.Turns(3));
        host.ExpectError("There is missing a click target");
    }

    [Theory]
    [InlineData("", "com.android.vending", "usual")]
    [InlineData("com.amazon.venezia", "com.amazon.venezia", "other")]
    public void AnItemKeepsTheStoreThatTheGameCameFromAndSortsItsAddresses(
        string installer, string vendor, string bundle)
    {
        using var host = new ServicesHost(Settings);
        // The installer is set before the start, so that it is known when the queue is read. An
        // empty one selects the googlePlay target, the Amazon one the amazonStore target.
        DeviceProfile.Current.Installer = installer;
        Current.Offer([Item("cafecrab", """
            "creativeName": "A b",
            "clickTargets": { "googlePlay": { "bundleId": "usual" }, "amazonStore": { "bundleId": "other" } },
            "analytics": { "onImpression": [{ "uri": "https://a/{REGION}" }], "onClick": [
              { "uri": "https://b?r={REGION}&n={CREATIVE_NAME}" }, { "uri": "https://c", "openInForeground": true }] }
            """)]);
        host.Start();

        var ad = House.GetAd(AdUnit.Rewarded)!;
        ad.AddTrackingParam("af_ad", "a b&c");
        var info = ad.DisplayedAdInfo;
        // The click address marked openInForeground becomes the direct link and is missing from
        // Clicks, which keeps the other one.
        Assert.Equal((vendor, bundle, "tervani_crosspromo", "https://c"),
            (info.VendorBundleId, info.BundleId, info.UtmSource, info.DirectClickLink));
        // The added parameter is escaped, and an address without a query gets its question mark
        // first. The placeholder in the path stays as it is, while those in the query below are
        // filled in.
        Assert.Equal(["https://a/{REGION}?&af_ad_id=&af_ad=a%20b%26c"], info.Impressions);
        Assert.Equal(["https://b?r=GB&n=A b&af_ad_id=&af_ad=a%20b%26c"], info.Clicks);
    }

    [Fact]
    public void QueuesAreAskedForAgainAfterTheirHoursAndAfterARestartOfTheFramework()
    {
        // 0.01 hours are 36 seconds, exactly the time that the host runs before the questions are
        // counted.
        using var host = new ServicesHost(""" "CrossPromo": { "waterfallsRefreshDelayHours": 0.01 } """).Start();
        host.Run(36);
        Assert.Equal(2, ServicesHost.Sent("promotions", "queue").Count(name => name == "default"));

        Tervani.Core.Deinitialize();
        host.Run(1);
        host.Start();
        // After the restart the turns begin with the first game again.
        Assert.Equal([Kite], host.Turns(1));
        Assert.True(House.IsAdAvailable(AdUnit.MoreGames));
        Assert.Single(ServicesHost.Sent("promotions", "MoreGamesQueue"));
    }
}

/*
 * Checks how revenue from ads and purchases is added up and turned into threshold events for the
 * analytics, attribution and social channels. Earn feeds impressions to BusinessLogicService, the
 * Store raises purchase notices and an AdRig plays whole ad shows; the names that reached each
 * vendor are then compared. Remote values move the thresholds and filter the channels, and
 * WithRemote puts them in place before Start. The totals are stored with the host's data, so a
 * second host on the same folder goes on counting.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani;
using Tervani.Ads;
using Tervani.Attribution;
using Tervani.Native;
using Tervani.Revenue;
using Tests.Ads;

namespace Tests.Revenue;

public class RevenueTests
{
    static BusinessLogicService Service => ServicesHost.Get<BusinessLogicService>();

    [Fact]
    public void EachThresholdIsReportedOnceToTheChannelsThatListItAlsoAcrossARestart()
    {
        using var data = new TemporaryFolder();
        using (new ServicesHost(data: data).Start())
        {
            // One impression of 0.25 passes 0.1 and 0.2 together, and both are reported.
            Earn(0.25);
            Assert.Equal(["ad_revenue_over_0_1", "ad_revenue_over_0_2"], Thresholds("analytics"));
            Assert.Equal(["ad_revenue_0_10_usd", "ad_revenue_0_20_usd"], Thresholds("social"));
        }

        using var later = new ServicesHost(data: data).Start();
        // The stored 0.25 grows to 0.26, which passes nothing, and then to 0.31, which passes 0.3.
        // The journal covers both runs, so a threshold reported again would stand in it twice.
        Earn(0.01);
        Earn(0.05);
        Assert.Equal(["ad_revenue_over_0_1", "ad_revenue_over_0_2", "ad_revenue_over_0_3"], Thresholds("analytics"));
        Assert.Equal(["ad_revenue_0_10_usd", "ad_revenue_0_20_usd", "ad_revenue_0_30_usd"], Thresholds("social"));
        Assert.Empty(Thresholds("attribution"));
    }

    /// <summary>
    /// The simulated installation is organic. Revenue of 0.35 passes three thresholds, 0.1, 0.2 and
    /// 0.3, for analytics and social, and one for attribution. A blacklist with "organic" or a
    /// whitelist without it silences its own channel, and a source on both lists is blocked.
    /// </summary>
    [Theory]
    [InlineData("", 1, 3)]
    [InlineData(""", "AF_REVENUE_BLACKLIST": "paid, organic" """, 0, 3)]
    [InlineData(""", "FB_REVENUE_WHITELIST": "paid" """, 1, 0)]
    [InlineData(""", "FB_REVENUE_WHITELIST": "organic", "FB_REVENUE_BLACKLIST": "organic" """, 1, 0)]
    public void AListOfSourcesFiltersOnlyItsOwnChannel(string lists, int toAttribution, int toSocial)
    {
        // The lists are appended behind the first member, which is why each non-empty one begins
        // with a comma.
        using var host = WithRemote($""" "AF_TRACKING_IMPRESSION": "true" {lists} """).Start();
        Earn(0.35);
        Assert.Equal((3, toAttribution, toSocial),
            (Thresholds("analytics").Count, Thresholds("attribution").Count, Thresholds("social").Count));
    }

    /// <summary>
    /// At 160 dots per inch, 3840 by 2160 pixels measure 24 by 13.5 inches, far beyond a phone.
    /// With null the profile keeps its own density and the same pixels pass as a phone's screen.
    /// </summary>
    [Theory]
    [InlineData(null, 1)]
    [InlineData(160f, 0)]
    public void TheDeviceCountsAsAPhoneUnlessItsScreenIsLarge(float? dpi, int reports)
    {
        using var host = new ServicesHost();
        if (dpi is { } other) DeviceProfile.Current.Dpi = other;
        host.World.ScreenSize = new(3840, 2160);
        host.Start();
        Assert.Equal(reports, ServicesHost.Sent("analytics").Count(name => name == "no_tablet"));
    }

    [Fact]
    public void TheDynamicThresholdIsReportedByTheImpressionThatReachesIt()
    {
        using var host = WithRemote(
            """ "AD_REVENUE_DYNAMIC_MMP": "true", "AD_REVENUE_DYNAMIC_THRESHOLD": "1.5" """).Start();
        // 1.4 stays below the threshold of 1.5, the next impression reaches it with 1.6, and the
        // one after that, at 1.8, must not report it again.
        Earn(1.4);
        Assert.Empty(Thresholds("attribution"));
        Earn(0.2);
        Earn(0.2);
        Assert.Equal(["ad_revenue_dynamic_mmp"], Thresholds("attribution"));
    }

    [Fact]
    public void AnImpressionFromAWorkerIsCountedOnce()
    {
        using var host = new ServicesHost().Start();
        // Looked up before the job starts, so that the worker does nothing but the call under
        // test.
        var service = Service;
        host.Await(Jobs.Run(() => service.TrackCustomAdImpression(Impression(0.15))));
        // Frames have to run after the worker's call before its events are looked for.
        host.Step(2);

        Assert.Equal(["ad_impression", "ad_revenue_over_0_1"],
            ServicesHost.Sent("analytics").Where(name => name.StartsWith("ad_imp") || name.StartsWith("ad_rev")));
        // Counting the impression twice would store 0.3 here and also report the 0.2 threshold.
        Assert.Equal("0.15", Preferences.GetString(AdImpressionTracking.LifetimeRevenueKey));
    }

    [Fact]
    public void AShowCountsOneClickAtMostAndIsReportedAsADisplayOrAFailure()
    {
        using var rig = new AdRig(hasMediation: false).Start(typeof(PaidRewards));
        rig.Host.Run(2);
        var paid = rig.Provider<PaidRewards>();
        // The first course is a show with two clicks, the second a show that fails. Both begin
        // from Ready, and frames run before Show so that the new state can be noticed.
        foreach (var course in (AdState[][])
            [[AdState.Showing, AdState.Clicked, AdState.Clicked, AdState.Finished], [AdState.ShowFailed]])
        {
            paid.Become(AdState.Ready);
            rig.Host.Step(2);
            rig.Show();
            foreach (var state in course) paid.Become(state);
        }

        Assert.Equal(["mediation_click"], ServicesHost.Sent("social"));
        // "ad_fill" is left out since it tells of loading, not of the show.
        Assert.Equal(["ad", "ad_video", "ad_fail"],
            ServicesHost.Sent("analytics").Where(name => name.StartsWith("ad") && name != "ad_fill"));
    }

    [Fact]
    public void EventsThatComeBeforeTheSocialKitArriveLaterInOrderAndAsTheyWere()
    {
        using var host = new ServicesHost().Start(PresetAnswer.Ask);
        var social = ServicesHost.Get<IFacebookService>();
        Dictionary<string, object?> parameters = new() { ["seat"] = "1A" };
        social.LogEvent("first", null, parameters);
        social.LogPurchase(2, "EUR");
        social.LogLevelEvent(3);
        // Changes the caller's dictionary while the event is still held back. The journal must
        // show "1A", so the parameters have to be copied when the event is logged.
        parameters["seat"] = "changed";
        Assert.Empty(Journal.Read("social"));

        host.Choose("Accept");

        var lines = Journal.Read("social");
        // The kit's own activation comes first, then the held events in the order of their calls.
        Assert.Equal(["activated", "first", "EUR", "fb_mobile_level_achieved"], lines.Select(line => line.Name));
        Assert.Equal("1A", (string?)lines[1].Data!["seat"]);
    }

    [Fact]
    public void ARefusalStartsTheSocialKitWithEverythingOff()
    {
        using var host = new ServicesHost().Start(PresetAnswer.Refuse);
        // An amount that passes the thresholds, so an empty journal shows that nothing is sent and
        // not that there was nothing to send.
        Earn(1);
        var kit = (SocialVendor)Phone.Sdk<IFacebookSdk>();
        // A refusal does not keep the kit from being initialized; what is switched off is its
        // logging.
        Assert.Equal((true, false), (kit.IsInitialized, (bool)kit.Settings["logsByItself"]!));
        Assert.Empty(Journal.Read("social"));
    }

    [Fact]
    public void OnlyNewPurchasesCountAndTheyPassTheRemoteThresholds()
    {
        // The "x" cannot be read as an amount and must not spoil the thresholds around it.
        using var host = WithRemote("""
            "IAP_REVENUE_MMP_THRESHOLD_LIST": "2.5, x, 10, 20", "IAP_PURCHASE_TRACKING_FB": "False"
            """).Start(extras: typeof(Store));
        var store = ServicesHost.Get<Store>();
        var purchase = new PurchaseNotification(PurchaseKind.NewItem, HasSucceeded: true, "gems", "6", 5.5, "EUR");
        store.Tell(purchase with { HasSucceeded = false });
        store.Tell(purchase with { Kind = PurchaseKind.Other });
        // Neither a failed purchase nor one of another kind may count.
        Assert.False(Service.PurchaseStatus!.WasPurchaseMade);

        store.Tell(purchase);
        store.Tell(purchase with { Kind = PurchaseKind.Renewal });

        Assert.True(Service.PurchaseStatus.WasPurchaseMade);
        // Either purchase alone stays below 10; together they pass 2.5 and 10 but not 20. The
        // fraction of 2.5 is written into the name as 2_500.
        Assert.Equal(["iap_revenue_over_2_500_mmp", "iap_revenue_over_10_mmp"], ServicesHost.Sent("attribution"));
        // The Store tells each purchase on both events. Two lines for two purchases show that none
        // was counted twice.
        Assert.Equal(["activated", "custom_iap_fb_sdk", "custom_iap_fb_sdk"],
            Journal.Read("social").Select(line => line.Name));
    }

    static ServicesHost WithRemote(string values) => new(files: ("services/remote-values.json", $"{{ {values} }}"));

    static CustomAdImpressionInfo Impression(double revenue) =>
        new(AdRevenueMediation.Custom, "test", revenue, "network", "rewarded", "unit");

    static void Earn(double revenue) => Service.TrackCustomAdImpression(Impression(revenue));

    /// <summary>
    /// Order and repetitions are kept, so an event sent twice makes a comparison fail.
    /// </summary>
    static List<string> Thresholds(string to) => ServicesHost.Sent(to).FindAll(name => name.StartsWith("ad_revenue"));

    [RequiredServices]
    public sealed class Store : CoreService, IPurchaseNotificationSource
    {
        public event Action<PurchaseNotification>? PurchaseUpdated;
        public event Action<PurchaseNotification>? SubscriptionUpdated;

        /// <summary>On both events, of which each must pick out its own.</summary>
        public void Tell(PurchaseNotification purchase) => (PurchaseUpdated + SubscriptionUpdated)?.Invoke(purchase);

        protected override void Initialize() { }

        protected override void Deinitialize() { }
    }
}

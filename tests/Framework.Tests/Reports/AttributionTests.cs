/*
 * Checks when the attribution provider starts and what it sends once it does. The start waits for
 * the consent answer, the advertising identifier and, depending on the setup, the config host, a
 * user id or a login; calls made earlier are held back and follow the "started" line. Each test
 * blocks or releases one of these conditions, lets time pass with Run and reads the attribution
 * journal or the service's state.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani.Attribution;
using static Tests.ServicesHost;

namespace Tests.Reports;

public class AttributionTests
{
    static IAttributionService Attribution => Get<IAttributionService>();

    [Fact]
    public void ItStartsOnlyAfterTheAnswersAndThenSendsWhatWasHeldBack()
    {
        using var host = new ServicesHost();
        DeviceProfile.Current.LimitsAdTracking = true;
        host.Start(PresetAnswer.Ask);
        // Of these four held calls, the custom purchase and the AdMob revenue are expected right
        // after the start. TrackPurchase leaves no line between them, and revenue with the
        // mediation Other is not passed on.
        Attribution.TrackCustomPurchase(0.99, "USD", "pillow", "shop");
        Attribution.TrackPurchase(0.99, "USD", "pillow");
        Attribution.LogAdRevenue("kite", AdRevenueMediation.AdMob, 0.01, "USD", null);
        Attribution.LogAdRevenue("kite", AdRevenueMediation.Other, 0.01, "USD", null);
        // Ten seconds without an answer must not count as an answer.
        host.Run(10);
        Assert.False(Attribution.IsAttributionProviderStarted);
        Assert.Empty(Journal.Read("attribution"));

        host.Choose("Accept");

        var lines = Journal.Read("attribution");
        Assert.Equal(["started", "af_custom_purchase", "kite"], lines.Take(3).Select(line => line.Name));
        Assert.Equal(
            ("8.1.0 IS", "0.99", "GoogleAdMob"), (lines[0]["ads"], lines[1]["af_revenue"], lines[2]["mediation"]));
        Assert.Single(lines, line => line.Kind == "adRevenue");
        Assert.Equal("Organic", Attribution.ConversionData!["af_status"]);
        Assert.Equal(DeepLinkStatus.NotFound, Attribution.DeepLinkDataStatus);
    }

    [Fact]
    public void AnUndecidedIdentifierKeepsItWaiting()
    {
        using var host = new ServicesHost();
        ConductTable.Current.Set("advertisingId", Behaviour.Silent);

        // Longer than the fifteen seconds granted to a login, so the missing identifier is not
        // skipped by that limit.
        host.Start().Run(20);

        Assert.False(Attribution.IsAttributionProviderStarted);
    }

    [Fact]
    public void StoppingWhileDataAreGatheredCancelsThatStart()
    {
        using var host = new ServicesHost();
        // A silent config host holds the start at the stage where its data are gathered, which is
        // where the stop has to hit it.
        ConductTable.Current.Set("config", Behaviour.Silent);
        host.Start();
        // Kept in a variable because the service must still be questioned after the services have
        // been shut down.
        var stopped = Attribution;

        Tervani.Core.Deinitialize();
        // Gives a start that was still pending the time to show itself.
        host.Run(6);

        Assert.False(stopped.IsAttributionProviderStarted);
        Assert.Empty(Journal.Read("attribution"));
    }

    [Theory]
    [InlineData(Behaviour.Fail)]
    [InlineData(Behaviour.Nonsense)]
    public void ABadAnswerAboutTheInstallationIsAFailure(Behaviour behaviour)
    {
        using var host = new ServicesHost();
        ConductTable.Current.Set("attribution", behaviour);

        host.Start();

        Assert.Equal((ConversionStatus.Failed, null), (Attribution.ConversionDataStatus, Attribution.ConversionData));
    }

    [Fact]
    public void AnIdThatTheAppProvidesIsWaitedForAndOnlyTheFirstCounts()
    {
        using var host = new ServicesHost(""" "appsFlyer": { "customerUserIdSource": "DeveloperProvided" }""").Start();
        // With this source the provider waits for the app's call. The second id, set before a
        // frame has run, does not replace the first.
        Assert.False(Attribution.IsAttributionProviderStarted);

        Attribution.SetCustomUserId("mira");
        Attribution.SetCustomUserId("noor");
        host.Run(1);

        Assert.Equal("mira", Journal.Read("attribution")[0]["customer"]);
    }

    /// <summary>
    /// The wait comes on top of the time Start has used, so 14 is already past the limit while 5 is
    /// within it. A late login leaves the start without a customer and causes no second "started"
    /// line.
    /// </summary>
    [Theory]
    [InlineData(5, "mira")]
    [InlineData(14, null)]
    public void ALoginIsWaitedForFifteenSeconds(float wait, string? customer)
    {
        using var host = new ServicesHost().Start(extras: typeof(Login));
        host.Run(wait);

        Get<Login>().Succeed();
        host.Run(1);

        Assert.Equal(customer, Assert.Single(Journal.Read("attribution"), line => line.Name == "started")["customer"]);
    }

    /// <summary>
    /// Plays the game's login service, added to the host as an extra type; the test decides when
    /// the login succeeds.
    /// </summary>
    public sealed class Login : Tervani.CoreService, IGameServicesService
    {
        public event Action? LogInSuccessful;

        /// <summary>
        /// Failure is not raised here, so the empty accessors drop subscribers instead of storing
        /// them.
        /// </summary>
        public event Action? LogInFailed { add { } remove { } }

        /// <summary>
        /// Stays false after Succeed as well, so the event is the sign by which a login is noticed.
        /// </summary>
        public bool IsLoggedIn => false;

        public string PlayerID => "mira";

        public void Succeed() => LogInSuccessful?.Invoke();

        protected override void Initialize() { }

        protected override void Deinitialize() { }
    }
}

/*
 * Checks what leaves the game for the analytics and crash vendors by reading their journals.
 * Events and failures are provoked in a running host, and the tests compare what arrives before
 * the consent answer, after either answer and after a restart on the same data.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani.Analytics;
using Tervani.Native;
using static Tests.ServicesHost;

namespace Tests.Reports;

public class AnalyticsExitTests
{
    [Theory]
    [InlineData("Accept", true)]
    [InlineData("Refuse", false)]
    public void EventsAndCrashesWaitForTheAnswerAndReachTheJournalOnlyWithConsent(string answer, bool areKept)
    {
        using var host = new ServicesHost();
        ConsentCatalogue.Current.EarliestQuestion = 3;
        host.Start(PresetAnswer.Ask);
        Get<IFirebaseService>().LogEvent("early");
        // Throws in each frame before the answer is given. The failure must be held back until
        // then, and its many repetitions are expected as one "uncaught" line.
        new SceneObject("Broken").Add<FailsInEveryFrame>();
        host.Run(0.5f);
        Assert.Empty(Journal.Read());

        host.Choose(answer);
        Get<IFirebaseService>().LogEvent("late");
        TestCrash.Provoke();

        // The intersection leaves out the events that start-up sends by itself.
        Assert.Equal(areKept ? ["early", "late"] : [], Sent("analytics").Intersect(["early", "late"]));
        Assert.Equal(areKept ? ["uncaught", "crash"] : [], Journal.Read("crashes").Select(line => line.Kind));
        Assert.Equal(areKept, Journal.Read().Count > 0);
        host.ExpectError("The trolley has no wheels");
        host.ExpectError("test crash");
    }

    [Fact]
    public void OnlyWhatTheVendorCanTakeIsSentAndAOnceOnlyEventStaysSoAfterARestart()
    {
        using var data = new TemporaryFolder();
        // The journal outlives this host with its folder, so a second "first" from the later run
        // would be found next to this one.
        using (new ServicesHost(data: data).Start()) Get<IFirebaseService>().LogEventOnce("first");
        using var host = new ServicesHost(data: data).Start();
        var analytics = Get<IFirebaseService>();

        analytics.LogEventOnce("first");
        // The unsigned and the decimal value, "b" and "e", are left out, while the rest of the
        // event is still sent.
        analytics.LogEvent("mixed",
            new() { ["a"] = 1, ["b"] = 2u, ["c"] = 0.5, ["d"] = true, ["e"] = 3m, ["f"] = "x" });
        // One character more than the vendor takes: 37 are cut to 36 rather than the property
        // being refused.
        analytics.SetUserPropertyString("long", new string('x', 37));

        var lines = Journal.Read("analytics");
        Assert.Single(lines, line => line.Name == "first");
        Assert.Equal("""{"a":1,"c":0.5,"d":true,"f":"x"}""", lines[^2].Data!.ToJsonString());
        Assert.Equal(new string('x', 36), lines[^1]["value"]);
        Assert.NotNull(analytics.AppInstanceId);
    }

    [Fact]
    public void TheCrashPanelEndsTheProgramAndItsReportArrives()
    {
        using var host = new ServicesHost().Start();

        new Tester.Overlay(host).Open().Expand("FirebaseCrashlytics").Press("Crash");

        // The panel asks the world to quit, which the test can observe without ending its own
        // process.
        Assert.True(World.Current.WantsToQuit);
        Assert.Equal(["This is a test crash, ignore."], Sent("crashes", "crash"));
        host.ExpectError("test crash");
    }

    sealed class FailsInEveryFrame : Component
    {
        protected override void Step() => throw new InvalidOperationException("The trolley has no wheels.");
    }
}

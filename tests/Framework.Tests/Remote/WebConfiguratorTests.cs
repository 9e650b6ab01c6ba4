/*
 * Follows the web configurator from its request for a diff through applying, caching, reporting
 * and cancelling it, against a simulated config host. Group and Experiment fill the file from
 * which that host answers, and ConductTable breaks or delays the answer, which has to be set
 * before Start to touch the start-up download. The outcome is read from the live settings, from
 * the paths the host received and from the journals of the analytics and attribution vendors.
 * Where a cache or a stored seed matters, two hosts run one after the other on the same temporary
 * folder.
 */
using Platform.Device;
using Platform.Publisher;
using Platform.Vendors;
using Tervani.Attribution;
using Tervani.Consent;
using Tervani.Remote;
using static Tests.Remote.RemoteValueTests;
using static Tests.ServicesHost;

namespace Tests.Remote;

public class WebConfiguratorTests
{
    const string GetDiff = "/api/v1/runtime/get-diff";

    /// <summary>
    /// Description and settings travel in one object. Both settings say "web", so a test can tell
    /// which of them another source has overridden.
    /// </summary>
    static readonly (string, string) Group = (ConfigHost.DiffsFile, """
        { "group": { "diffInfo": { "diffUuid": "g1" }, "usercentrics": { "settingsId": "web", "ruleSetId": "web" } } }
        """);

    /// <summary>
    /// With a share of 1 the outcome does not hang on the randomly drawn player seed.
    /// </summary>
    static readonly (string, string) Experiment = (ConfigHost.DiffsFile, """
        { "experiments": [{ "share": 1, "diff": { "usercentrics": { "settingsId": "variant" },
          "diffInfo": { "experimentUuid": "e1", "experimentDiffShortId": "B", "diffUuid": "d1" } } }] }
        """);

    static WebConfiguratorService Service => Get<WebConfiguratorService>();

    static UsercentricsConfigNode Setting => UsercentricsConfigNode.Live;

    [Fact]
    public void TheDiffIsAskedForOnceAfterTheAnswerAndTheVendorsValuesWinOverIt()
    {
        // Overlaps the group's diff in ruleSetId alone: settingsId then shows that the web diff
        // was applied, ruleSetId which source wins.
        var vendors = Served(""" "CORE_CONFIG_DIFF": { "usercentrics": { "ruleSetId": "vendor" } } """);
        using var host = new ServicesHost(files: [Group, vendors]).Start(PresetAnswer.Ask);
        var answers = new List<bool>();
        // Asked while the consent question is still open. The call must wait for the answer and
        // share the start-up download, hence one callback and one POST below.
        Service.DownloadConfigDiff((isSuccess, _) => answers.Add(isSuccess));
        // The built-in setting still stands, so nothing has been applied before the answer.
        Assert.Equal("sunmerra", Setting.settingsId);

        host.Choose("Accept");

        Assert.Equal([true], answers);
        Assert.Equal([GetDiff], Sent("config", "POST"));
        Assert.Equal(("web", "vendor"), (Setting.settingsId, Setting.ruleSetId));
        Assert.Contains(Journal.Read("analytics"), line => line.Name == "groupDiff" && line["uuid"] == "g1");
    }

    [Theory]
    [InlineData(Behaviour.Fail, "WebConfiguratorRemoteConfigHandler")]
    [InlineData(Behaviour.Silent, "WebConfiguratorRemoteConfigHandler")]
    [InlineData(Behaviour.Throw, "WebConfiguratorAndFirebaseRemoteConfigHandler")]
    [InlineData(Behaviour.Nonsense, "WebConfiguratorAndFirebaseRemoteConfigHandler")]
    public void WithTheHostDownTheCachedDiffIsApplied(Behaviour behaviour, string handler)
    {
        using var data = new TemporaryFolder();
        // The first run fills the cache. Deleting the last patch while that host still lives
        // leaves the separately cached diff as the one source of "web" in the second run.
        using (new ServicesHost(data: data, files: Group).Start()) Tervani.ConfigTools.DeleteLastConfigPatch();
        using var host = new ServicesHost(
            $$""" "servicesFacade": { "remoteConfigHandlerTypeName": "Tervani.Remote.{{handler}}" }""", data);
        ConductTable.Current.Set("config", behaviour);

        // Ten seconds are enough for a silent host to be given up and for attribution to start
        // without it.
        host.Start().Run(10);

        Assert.Equal("web", Setting.settingsId);
        // Applied but not downloaded: this pair tells a cached diff from a fresh one.
        Assert.True(Service is { HasAppliedConfigDiff: true, HasDownloadedConfigDiff: false });
        Assert.True(Get<IAttributionService>().IsAttributionProviderStarted);
        host.ExpectError("Failure during fetching config");
        host.ForgiveErrors();
    }

    [Fact]
    public void ASpoiltSeedIsDrawnAnew()
    {
        using var host = new ServicesHost();
        // "NaN" parses as a double, so a check that the text is a number would let it through. The
        // seed has to lie between 0 and 1.
        Preferences.SetString("playerSeed", "NaN");

        host.Start();

        Assert.InRange((double)Journal.Read("config")[0].Data!["body"]!["player_seed"]!, 0, 1);
    }

    [Fact]
    public void AFileThatNamesARealServerDoesNotTakeTheGameOnline()
    {
        using var data = new TemporaryFolder();
        // A listener that could really be reached. If the request left the simulated network, its
        // text would show up in Received.
        using var server = new Services.LoopbackServer();
        var patch = $$"""
            { "ConfigServiceConfigNode": { "webRequestConfiguration": { "requestUrl": "{{server.Address}}/" } } }
            """;
        using (new ServicesHost(data: data).Start())
        {
            File.WriteAllText(data.PathOf($"services/{Tervani.ConfigTools.LastPatchFilename}"), patch);
            // File and checksum belong together, so the planted patch is stored with an id that
            // matches its content.
            Preferences.SetString(Tervani.ConfigTools.LastPatchIdKey, Tervani.ConfigTools.GetChecksum(patch));
        }

        using var host = new ServicesHost(data: data).Start();

        // The message names the patched address. It shows that the patch was taken up and the
        // request refused, rather than the patch being ignored.
        host.ExpectError("There is no host 127.0.0.1.");
        Assert.Equal("", server.Received);
    }

    /// <summary>
    /// An answer after 1 second is in time and one after 7 is not; the run of 8 seconds outlasts
    /// both. In the late case the setting stays as built in, the attribution start carries no
    /// variant, and the host is told by GET to withdraw diff d1 of experiment e1.
    /// </summary>
    [Theory]
    [InlineData(1, "variant", "B")]
    [InlineData(7, "sunmerra", null)]
    public void AnExperimentThatComesTooLateForAttributionIsCancelled(float delay, string setting, string? variant)
    {
        using var host = new ServicesHost(files: Experiment);
        ConductTable.Current.Set("config.get-diff", Behaviour.Answer, delay);

        host.Start().Run(8);

        Assert.Equal((setting, variant), (Setting.settingsId, Journal.Read("attribution")[0]["di"]));
        Assert.Equal(variant is null ? ["/api/v1/runtime/cancel-diff-distribution/e1/d1"] : [], Sent("config", "GET"));
    }

    [Fact]
    public void ALateDiffWithAMisshapenDescriptionStillEndsItsDownload()
    {
        // The group name is a list where a text is expected. Failing on it must neither leave the
        // download flag set nor lose the settings, which are applied although they arrive late; a
        // late experiment, in contrast, is dropped.
        using var host = new ServicesHost(files: (ConfigHost.DiffsFile, """
            { "group": { "diffInfo": { "groupName": ["Early", "Birds"] }, "usercentrics": { "settingsId": "web" } } }
            """));
        ConductTable.Current.Set("config.get-diff", Behaviour.Answer, 7);

        host.Start().Run(8);

        Assert.Equal((false, "web"), (Service.IsDownloadingConfigDiff, Setting.settingsId));
        host.ForgiveErrors();
    }

    [Fact]
    public void ALaterStartTellsTheServerOfTheSameSeedAndOfItsExperiment()
    {
        using var data = new TemporaryFolder();
        // Starting once is enough to store the seed and the experiment for the second host.
        using (new ServicesHost(data: data, files: Experiment).Start()) { }
        using var host = new ServicesHost(data: data, files: Experiment);
        DeviceProfile.Current.AppVersion = "1.1.0";

        host.Start();

        // The journal spans both runs on this folder: entry 0 is the first host's request, entry 1
        // the second's.
        var (first, later) = (Journal.Read("config")[0].Data!["body"]!, Journal.Read("config")[1].Data!["body"]!);
        // The player already belongs to an experiment at the second start, so another operation is
        // asked.
        Assert.Equal([GetDiff, GetDiff + "-by-name"], Sent("config", "POST"));
        Assert.Equal((double)first["player_seed"]!, (double)later["player_seed"]!);
        Assert.Equal((true, false), ((bool)first["parameters"]!["new-user"]!, (bool)later["parameters"]!["new-user"]!));
        Assert.Equal("android-gp e1", $"{later["platform_id"]} {later["experiment_info"]!["experiment_uuid"]}");
    }

    /// <summary>
    /// A missing switch leaves the download on, "tRue" is read without regard to case, and "0"
    /// turns it off before a request is made.
    /// </summary>
    [Theory]
    [InlineData(""" "other": "1" """, 1)]
    [InlineData(""" "ENABLE_TERVANI_REMOTE_CONFIG": "tRue" """, 1)]
    [InlineData(""" "ENABLE_TERVANI_REMOTE_CONFIG": "0" """, 0)]
    public void ARemoteValueCanSwitchTheDownloadOff(string values, int requests)
    {
        const string settings = """ "ConfigServiceConfigNode": { "enableFirebaseFallback": true }""";
        using var host = new ServicesHost(settings, files: Served(values)).Start();

        Assert.Equal(requests, Sent("config", "POST").Count);
    }

    [Fact]
    public void AHostWithoutAWebHandlerCanHaveItsExperimentAndTheDiffsAgeReported()
    {
        // The empty type name leaves the host without a web handler, so the test has to build and
        // send the download itself.
        using var host = new ServicesHost(""" "servicesFacade": { "remoteConfigHandlerTypeName": "" }""",
            files: [Experiment, Served(""" "SEND_TIME_DIFF": "true" """)]).Start();
        var download = new Tervani.WebRequest(
            $"https://config.tervani.example{GetDiff}", new Tervani.JsonPayload("""{ "player_seed": 0 }"""));
        download.Send();
        // Called right after Send, before a frame has run. The report's path ends in d1, an id
        // found in the host's answer, so the report has to wait for that answer.
        new DiffDownloadDurationTestHandler().TrySendDiffDownloadReport(download);
        host.Run(1);

        // Creating the object is the whole use of it; the result can be dropped, but frames must
        // run before its effect is checked.
        _ = new TrackEventsBehaviour(Service.AnalyticsWrapper);
        host.Run(1);

        Assert.Equal([GetDiff, GetDiff, "/api/v1/test/upload-time-diff/d1"], Sent("config", "POST"));
        Assert.Equal(2, Sent("analytics", "property").Count(name => name == "diffUuid"));
    }

    [Fact]
    public void InTesterModeThePanelsDownloadBringsTheTestersDiff()
    {
        using var host = new ServicesHost().Start();
        new Tester.Overlay(host).Open().Expand("Web Configurator");

        // Pressed in this order: the mode must be on before the download, as it decides that the
        // testers' diff is handed out. No diff file is given to this host.
        host.Choose("Toggle Tester Mode", "Download remote config");

        Assert.Equal("Testers", Service.RemoteDiffConfigNode.groupName);
        // The doubled colon is part of the text on the screen.
        Assert.Contains(host.Screen.Texts, text => text.StartsWith("Apply status: : Success"));
    }

    [Fact]
    public void FiveVisitsToTheCornerInOneStrokeOpenTheMenuThatUploadsTheStoredPatch()
    {
        using var host = new ServicesHost(files: Served(""" "ENABLE_SEND_CONFIG_MENU": "true" """)).Start();
        new UploadConfig().Initialize();
        host.Run(1);

        Stroke(visits: 4);
        // Two strokes of four make eight visits, yet the menu stays shut, because the count begins
        // anew with each stroke. Five visits within one open it.
        Stroke(visits: 4);
        Assert.False(host.Screen.IsShown("Upload"));
        Stroke(visits: 5);
        host.Choose("Upload");
        // The first upload had a stored patch to send. With the patch gone, the second logs that
        // it was read as null and sends nothing, so a single upload is expected below.
        Tervani.ConfigTools.DeleteLastConfigPatch();
        host.Choose("Upload", "Exit");

        Assert.Equal([GetDiff, "/api/v1/test/upload-config-diff/sunmerra-1-0-0"], Sent("config", "POST"));
        Assert.Contains(host.Logged, line => line.Message.Contains("read as null"));
        Assert.False(host.Screen.IsShown("Upload"));

        // Each visit goes from the middle of the screen, (0.5, 0.5), to (0.9, 0.9). Returning to
        // the middle makes the next arrival in the corner count as a new visit.
        void Stroke(int visits) => new Tester.Overlay(host).Swipe(
            [.. Enumerable.Repeat<Vector2[]>([new(0.5f), new(0.9f)], visits).SelectMany(points => points)]);
    }
}

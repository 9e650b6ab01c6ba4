/*
 * Runs a started game host against a simulated remote value vendor and checks how values are
 * fetched, shared between callers, kept after failures and turned into configuration changes.
 * Tests steer the vendor in two ways: Served fills the file it answers from, and ConductTable
 * makes it fail or answer. Conduct set before Start is met by the start-up fetch, conduct set
 * afterwards by later ones. The results are read from the live service, the live configuration
 * node, the preferences or the tester's screen.
 */
using Platform.Device;
using Platform.Vendors;
using Tervani.Consent;
using Tervani.Remote;
using static Tests.ServicesHost;

namespace Tests.Remote;

public class RemoteValueTests
{
    /// <summary>
    /// A bare member without outer braces, so a test can append further members after a comma.
    /// Because start-up waits for the values here, a diff among them can take effect before the
    /// services count as started.
    /// </summary>
    const string VendorsHandler = """
        "servicesFacade": {
          "remoteConfigHandlerTypeName": "Tervani.Remote.FirebaseRemoteConfigHandler", "waitForRemoteConfig": true }
        """;

    static IFirebaseRemoteConfigService Values => Get<IFirebaseRemoteConfigService>();

    /// <summary>
    /// Counted by the server of the current world, so a test reads it while its host lives.
    /// </summary>
    static int Fetches => World.Local<RemoteValueServer>().Fetches;

    /// <summary>
    /// Callers pass bare members and the braces are added here: "a": "1" becomes an object with
    /// that one member.
    /// </summary>
    public static (string, string) Served(string values) => (RemoteValueServer.ValuesFile, $"{{ {values} }}");

    [Fact]
    public void SimultaneousFetchesMakeOneNativeCallAndALaterOneAnother()
    {
        using var host = new ServicesHost(files: Served(""" "a": "1" """)).Start();
        // Taken after Start, so that fetches made during start-up do not enter the comparison.
        var (before, answers) = (Fetches, new List<string>());

        Values.FetchRemoteConfig(values => answers.Add(values["a"]), null);
        Values.FetchRemoteConfig(values => answers.Add(values["a"]), null);
        // The two calls above are still under way when this one joins them. All three get their
        // own answer, while the count rises by one.
        answers.Add(host.AwaitAnswer(Values.FetchRemoteConfigAsync())!["a"]);
        Assert.Equal(["1", "1", "1"], answers);
        Assert.Equal(before + 1, Fetches);

        // Nothing is in flight any more, so this call has to reach the vendor again instead of
        // reusing the last answer.
        host.Await(Values.FetchRemoteConfigAsync());
        Assert.Equal(before + 2, Fetches);
    }

    [Theory]
    [InlineData(Behaviour.Fail)]
    [InlineData(Behaviour.Nonsense)]
    [InlineData(Behaviour.Throw)]
    public void AFetchThatGoesWrongFailsOnceAndLeavesTheValues(Behaviour behaviour)
    {
        using var host = new ServicesHost(files: Served(""" "a": "1" """)).Start();
        // Set after Start on purpose: the start-up fetch must have stored "a" before a bad one can
        // be shown to leave it alone.
        ConductTable.Current.Set("remoteValues", behaviour);
        var failures = 0;

        Values.FetchRemoteConfig(_ => Assert.Fail(), () => failures++);

        // Null is the awaited form of a failure. It arrives besides the callback above, which must
        // still run exactly once.
        Assert.Null(host.AwaitAnswer(Values.FetchRemoteConfigAsync()));
        Assert.Equal((1, false, "1"), (failures, Values.IsFetching, Values.RemoteConfig["a"]));
        host.ExpectError("OnFetchFailed");
    }

    [Fact]
    public void AFetchThatIsToWaitForConsentStartsAfterARefusalToo()
    {
        using var host = new ServicesHost(
            VendorsHandler + """, "core_firebaseRemoteConfig": { "delayFetchUntilConsent": true }""");
        host.Start(PresetAnswer.Ask);
        // Waiting for consent already counts as fetching, although the vendor has not been called
        // yet.
        Assert.Equal((0, true), (Fetches, Values.IsFetching));

        host.Choose("Refuse");

        Assert.Equal((1, true), (Fetches, Values.IsRemoteConfigLoaded));
    }

    [Fact]
    public void AChangedFileArrivesAsAnUpdateAndItsDiffChangesTheRunningGame()
    {
        using var host = new ServicesHost(files: Served(""" "stays": "1", "changes": "1", "goes": "1" """)).Start();
        var changed = new List<string>();
        Values.RemoteConfigUpdated += (_, keys) => changed.AddRange(keys);

        // Compared with the served values, "stays" is equal, "changes" differs, the diff is new
        // and "goes" is missing. A removed key is reported too, and the number 2 is read back as
        // the text "2".
        File.WriteAllText(Content.PathOf(RemoteValueServer.ValuesFile), """
            { "stays": "1", "changes": 2, "CORE_CONFIG_DIFF": { "usercentrics": { "popupLayout": "Sheet" } } }
            """);
        // The file is changed behind the service's back, so time has to pass before the update
        // arrives.
        host.Run(3);

        Assert.Equal(["changes", "CORE_CONFIG_DIFF", "goes"], changed);
        Assert.Equal(("2", false), (Values.RemoteConfig["changes"], Values.RemoteConfig.ContainsKey("goes")));
        Assert.Equal(UsercentricsPopupLayout.Sheet, UsercentricsConfigNode.Live.popupLayout);
    }

    [Fact]
    public void TheDiffAmongTheValuesBecomesThePermanentPatch()
    {
        using var data = new TemporaryFolder();
        var diff = Served(""" "CORE_CONFIG_DIFF": { "usercentrics": { "settingsId": "patched" } } """);
        // The empty body is enough: starting once stores the diff in the shared folder. This host
        // must be disposed of before the next one opens the same data.
        using (new ServicesHost(VendorsHandler, data, diff).Start()) { }

        using var offline = new ServicesHost(VendorsHandler, data);
        // Names one operation of the vendor rather than the whole vendor. With the fetch failing,
        // "patched" can come from nowhere but the first run's data.
        ConductTable.Current.Set("remoteValues.fetch", Behaviour.Fail);
        offline.Start();

        Assert.True(Tervani.Core.IsInitialized);
        Assert.Equal("patched", UsercentricsConfigNode.Live.settingsId);
        offline.ExpectError("OnFetchFailed");
        offline.ExpectError("Downloading Firebase Remote Config failed.");
    }

    [Fact]
    public void AnUnreadableDiffDoesNotKeepTheServicesFromStarting()
    {
        // The diff is plain text instead of an object. As this handler makes start-up wait, an
        // error that escaped here would hold up the whole start.
        using var host = new ServicesHost(VendorsHandler, files: Served(""" "CORE_CONFIG_DIFF": "<oops>" """)).Start();

        Assert.True(Tervani.Core.IsInitialized);
        host.ExpectError("cannot be read");
    }

    [Fact]
    public void ANewVersionForcesItsFetchUntilOneSucceeds()
    {
        const string storedVersion = "firebaseRemoteConfig_lastForcedFetchApplicationVersion";
        using var host = new ServicesHost(
            """ "core_firebaseRemoteConfig": { "forceFetchAfterApplicationUpdate": true }""");
        ConductTable.Current.Set("remoteValues.fetch", Behaviour.Fail);
        host.Start().ExpectError("OnFetchFailed");
        // A failed fetch must not store the version, or the next start would take the forced fetch
        // as done.
        Assert.False(Preferences.Has(storedVersion));

        ConductTable.Current.Set("remoteValues.fetch", Behaviour.Answer);
        host.Await(Values.FetchRemoteConfigAsync());

        Assert.Equal(DeviceProfile.Current.AppVersion, Preferences.GetString(storedVersion));
    }

    [Fact]
    public void OverridesApplyOnceATesterHasSwitchedThemOn()
    {
        using var host = new ServicesHost(files: Served(""" "INTERSTITIAL_ENABLED": "true" """)).Start();
        var overlay = new Tester.Overlay(host).Open().Expand("Firebase Remote Config", "Remote Values");

        // The first fetch shows the server's "true" and merely offers the override. Switching
        // overrides on does not alter values already fetched, so a second fetch is needed to see
        // "false".
        host.Choose("Fetch Remote Config");
        Assert.Contains("true [Override Available]", host.Screen.Texts);
        overlay.Press("Use 2 overrides");
        host.Choose("Fetch Remote Config");

        Assert.Contains("false [Override]", host.Screen.Texts);
        Assert.True(host.Screen.IsShown("Restart App to apply changes"));
    }

    /// <summary>
    /// The game's copy keeps the text as served, and the button compares it with regard to case:
    /// "True" is copied but shows nothing.
    /// </summary>
    [Theory]
    [InlineData("true", true)]
    [InlineData("True", false)]
    public void TheGameHasACopyAndShowsTheTesterButtonWhenAskedTo(string value, bool isShown)
    {
        using var game = GameHost.WithManagers(Served($""" "testergui_enabled": "{value}" """));
        game.Run(1);

        Assert.True(Sunmerra.Core.RemoteConfigSM.Instance.TryGetRemoteConfigValue("testergui_enabled", out var copy));
        Assert.Equal(value, copy);
        Assert.Equal(isShown, new Engine.Interface.ScreenDriver(game).IsShown("OpenTesterGUI"));
    }
}

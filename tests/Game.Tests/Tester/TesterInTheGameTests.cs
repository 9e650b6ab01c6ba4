/*
 * Uses the tester overlay as a player or tester would: it is opened by taps, swipes or a remote
 * value, its cheats are pressed, and the effect is read from the saved data, the tasks, the scenes
 * or the disk. Most tests start a game host in flight or in the hub, wrap it in an overlay and let
 * game time run between inputs. Several end with a wait for a state in place of an assertion.
 * Listener, at the end, records whether input reaches the game behind the overlay.
 */
using Engine.Interface;
using Platform.Device;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Passengers;
using Sunmerra.Progress;

namespace Tests.Tester;

public class TesterInTheGameTests
{
    [Theory]
    [InlineData(0.2f, true)]
    [InlineData(0.6f, false)]
    public void ThreeQuickTapsOnTheVersionOpenItAndItsCheatsPay(float pause, bool opens)
    {
        using var host = GameHost.InFlight(2);
        var overlay = new Overlay(host);
        host.Run(2);
        host.Tap(Key.Escape);
        host.Run(1);
        // The pause follows each press, so it sets the gap between taps: 0.2 seconds still counts
        // as quick, 0.6 does not.
        for (var tap = 0; tap < 3; tap++)
        {
            overlay.Screen.Press("Version");
            host.Run(pause);
        }
        Assert.Equal(opens, overlay.Service.IsVisible);
        if (!opens) return;

        var data = host.Data;
        // Worked out from the amounts before the cheats, so the test does not depend on what the
        // save starts with.
        var expected = (data.CurrentMoney + 1000, data.CurrentGem + 50, data.ContentMoney + 1000, data.CurrentXP + 50);
        foreach (var cheat in (string[])["Add 1000$", "Add 50 Gem", "Add 1000$ ContentMoney", "Add 50 Exp"])
            overlay.Press(cheat);
        Assert.Equal(expected, (data.CurrentMoney, data.CurrentGem, data.ContentMoney, data.CurrentXP));
    }

    [Theory]
    [InlineData("false", false)]
    [InlineData("true", true)]
    public void OnlyARemoteValueLetsAPressInTheCornerOpenTheUploadMenu(string remote, bool opens)
    {
        using var host = GameHost.InHub(files:
            ("services/remote-values.json", $$"""{ "ENABLE_SEND_CONFIG_MENU": "{{remote}}" }"""));
        InputLocks.Take(this, Controls.Pointer);
        host.Step();
        var overlay = new Overlay(host);
        // One visit goes from (0.95, 0.6) to (0.95, 0.95), as the single argument fills both
        // coordinates. Five visits make one swipe of ten points that enters the corner five times.
        Vector2[] visit = [new(0.95f, 0.6f), new(0.95f)];
        overlay.Swipe([.. visit, .. visit, .. visit, .. visit, .. visit]);
        Assert.Equal(opens, overlay.Screen.IsShown("SecretMenu/Buttons/Upload"));
        if (!opens) return;

        overlay.Press("Exit");
        Assert.False(overlay.Screen.IsShown("SecretMenu/Buttons/Upload"));
    }

    /// <summary>
    /// With an answering server the remote text decides, whatever its case and surrounding spaces;
    /// a text that is neither true nor false leaves the local switch in force. With a silent server
    /// the local switch decides alone, so "true" with the overlay off locally stays shut.
    /// </summary>
    [Theory]
    [InlineData("false", false, Behaviour.Answer, false)]
    [InlineData(" True ", true, Behaviour.Answer, true)]
    [InlineData("perhaps", false, Behaviour.Answer, true)]
    [InlineData("true", true, Behaviour.Silent, false)]
    [InlineData("false", false, Behaviour.Silent, true)]
    public void ARemoteValueThatComesInTimeOverrulesTheLocalSwitch(
        string remote, bool isOffLocally, Behaviour server, bool opens)
    {
        using var host = GameHost.WithManagers(
            ("services/remote-values.json", $$"""{ "testergui_enabled": "{{remote}}" }"""),
            ("services/conduct.assets.json", $$"""
                { "ConductTable": { "type": "ConductTable",
                  "rows": { "remoteValues": { "behaviour": "{{server}}" } } } }
                """),
            ("services/Core/config/zz.json", $$"""
                { "TesterGUIConfigNode": { "generalConfiguration": { "disableTesterGUI": "{{isOffLocally}}" } } }
                """));
        InputLocks.Take(this, Controls.Pointer);
        // The gesture waits four seconds, so that the remote value has come in or the local switch
        // has taken over before it is judged.
        host.Run(4);
        var overlay = new Overlay(host);
        // The swipe touches all four corners and then returns to the third.
        overlay.Swipe(new(0.9f, 0.1f), new(0.1f, 0.1f), new(0.1f, 0.9f), new(0.9f, 0.9f), new(0.1f, 0.9f));
        Assert.Equal(opens, overlay.Service.IsVisible);
    }

    [Fact]
    public void InAFlightItHasPointerAndKeysAndGivesThemBack()
    {
        using var host = GameHost.InFlight(2);
        // The flight must hold the pointer with nothing locked before the overlay opens, or the
        // state checked after closing would not show that anything was given back.
        host.RunUntil(() => Input.IsCaptured && InputLocks.Locked == Controls.None);
        var listener = new SceneObject("Listener").Add<Listener>();
        var overlay = new Overlay(host).Open();
        Assert.False(Input.IsCaptured);

        foreach (var key in (Key[])[GameKeys.Forward, GameKeys.Take, GameKeys.Give]) host.Hold(key, 0.2f);
        host.Click(Screens.Size / 2);
        Assert.False(listener.HasHeard);

        host.Tap(Key.F1);
        host.Step();
        Assert.Equal(
            (false, true, Controls.None),
            (overlay.Service.IsVisible, Input.IsCaptured, InputLocks.Locked));
        // Shows that the listener does hear a key once the overlay is closed; without this its
        // earlier silence would prove nothing.
        host.Tap(GameKeys.Forward);
        Assert.True(listener.HasHeard);
    }

    [Fact]
    public void CompletingATaskEndsTheLessonAboutItFirst()
    {
        using var host = GameHost.InFlight(1);
        host.RunUntil(() => !TutorialManager.Instance.IsIdle);
        // Finishing tasks brings up the next ones, so the press is repeated until the supplies
        // task is active. Six presses are allowed before the test fails.
        for (var presses = 0; !TaskRunner.Instance.GetActiveTaskList().Exists(task => task.TaskName == "Order supplies"); presses++)
        {
            Assert.True(presses < 6, "Still learning.");
            DebugConsoleOptions.Current.CompleteAllActiveTasks();
            host.Run(1);
        }
        Assert.True(TutorialManager.Instance.IsIdle);
    }

    [Fact]
    public void ItsCheatsEndTasksAndTheFlight()
    {
        using var host = GameHost.InFlight(2);
        var (overlay, runner) = (new Overlay(host).Open(), TaskRunner.FindInstance()!);
        host.RunUntil(() => runner.GetActiveTasks() > 0);
        var running = runner.GetActiveTaskList();
        overlay.Press("Complete Task");
        // Compares with the tasks that ran before the press, since new ones may have started in
        // their place.
        Assert.Empty(runner.GetActiveTaskList().Intersect(running));

        overlay.Press("Complete Flight");
        overlay.Press("CloseButton");
        host.RunUntil(() => Screens.TopModal?.Object.Path.StartsWith("LevelEnd", StringComparison.Ordinal) == true);
    }

    [Theory]
    [InlineData("GiveBriefing")]
    [InlineData("FarewellPassengers")]
    public void AFlightCompletedWhileALessonStopsTheTimeCanBeCollected(string task)
    {
        using var flight = Flight.Seated(3);
        World.First<GreetHoldButtonTutorial>()!.Enabled = true;
        flight.Start(task);
        // A time scale of 0 means the lesson has stopped the flight. The overlay is opened only
        // then, as that is the case under test.
        flight.Game.RunUntil(() => Clock.Scale == 0, seconds: 30);

        var overlay = new Overlay(flight.Game).Open();
        overlay.Press("Complete Flight");
        overlay.Press("CloseButton");

        flight.Game.RunUntil(() => overlay.Screen.CanPress("CollectButton"), seconds: 20);
    }

    [Theory]
    [InlineData("Take-off film", "Cutscene_NYC")]
    [InlineData("Landing film", "Cutscene_LA")]
    public void ItPlaysAFlightsFilmsInTheMiddleOfTheFlight(string button, string film)
    {
        using var host = GameHost.InFlight(2);
        var overlay = new Overlay(host).Open().Expand("Game Options", "Pre-rolls, films and grades");
        overlay.Press(button);
        overlay.Press("CloseButton");
        // The film has to be seen loaded first. The next wait, for its absence, would otherwise be
        // met at once, before it had begun.
        host.RunUntil(() => Scenes.Find(film) is not null);
        host.RunUntil(() => Scenes.Find(film) is null && InputLocks.Locked == Controls.None, seconds: 40);
    }

    [Fact]
    public void AWipeTakesOnlyTheGamesOwnFilesAndQuittingBringsNoneBack()
    {
        using var data = new TemporaryFolder();
        // Some of these come close to a save's name, with another ending or in a subfolder, so a
        // wipe by loose pattern would be caught.
        string[] foreign = ["diary.txt", "server.log", "save.dat.txt", "photos/save.dat", "temporary/draft.txt"];
        foreach (var name in foreign) SafeFile.Write(data.PathOf(name), "Somebody's");
        float moneyAtFirst;
        // The block disposes of the host before the folder is listed, so files written on quitting
        // are counted too.
        using (var host = GameHost.WithSaves(data))
        {
            moneyAtFirst = host.Data.CurrentMoney;
            var overlay = new Overlay(host).Open();
            // Makes the balance differ from the first one. Had the old save survived, the
            // restarted game would show 1000 more.
            overlay.Press("Add 1000$");
            overlay.Expand("Console Log Files").Press("Record from now on");
            SafeFile.Write(Path.Combine(Tervani.Application.TemporaryCachePath, "picture.png"), "Ours");
            InventorySystem.Instance.SaveInventory();
            overlay.Expand("Cleanup", "Clear Persistent Data Path").Press("Clear Persistent Data Path/Confirm");
        }

        var left = Directory.GetFiles(data.Path, "*", SearchOption.AllDirectories)
            .Select(path => Path.GetRelativePath(data.Path, path).Replace('\\', '/'));
        // These may exist again after the wipe, so they are taken out before the comparison.
        string[] writtenAnew = ["settings.json", "journal.jsonl", "services/.made-by-the-game"];
        Assert.Equal(foreign.Order(), left.Except(writtenAnew).Order());
        using var again = GameHost.WithSaves(data);
        Assert.Equal(moneyAtFirst, again.Data.CurrentMoney);
    }

    /// <summary>
    /// Keeps HasHeard true once a pointer press or key is seen in any step. F1 is ignored because
    /// the test itself uses it to close the overlay.
    /// </summary>
    sealed class Listener : Component
    {
        public bool HasHeard { get; private set; }

        protected override void Step() => HasHeard |= Input.Pointer.IsDown
            || Enum.GetValues<Key>().Any(key => key != Key.F1 && Input.IsDown(key));
    }
}

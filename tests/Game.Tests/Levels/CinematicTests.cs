/*
 * Drives the take-off and landing cinematics, the home and airport cutscenes and the intro flight
 * in a hosted game, and checks what they leave behind: camera, player, input locks, scenes and
 * sound. The cases about take-off and landing start three tasks in a row, the seat, the cinematic
 * and the door, and most do so through SitFor, which returns once a Director is playing. Only from
 * then on can the Director and SkipControl properties be read, as they look up a live object and
 * do not check for null. Whatever must be compared afterwards, such as the camera or the
 * soundtrack, is noted before or during the film.
 */
using Engine.Interface;
using Engine.Picture;
using Engine.Sound;
using Engine.Timelines;
using Sunmerra.Cabin;
using Sunmerra.Cinematics;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Tests.Levels;

public class CinematicTests
{
    /// <summary>
    /// Looked up on each access, because every case builds its own world; with no control present
    /// the caller fails on the null.
    /// </summary>
    static HoldToSkipUI SkipControl => World.First<HoldToSkipUI>()!;

    static Director Director => World.First<Director>()!;

    /// <summary>Takes the jump seat and waits for the cinematic. Closing the door is the task after it.</summary>
    static void SitFor(Flight flight, string phase)
    {
        flight.Start($"SitFor{phase}", $"{phase}Cinematic", "CloseDoor").Forget();
        // The mark has to come first: First throws when no seat is marked.
        flight.Game.RunUntil(() => World.All<TakeOffSeat>().Exists(seat => seat.IsMarked));
        World.All<TakeOffSeat>().First(seat => seat.IsMarked).Interact();
        flight.Game.RunUntil(() => World.First<Director>() is { IsPlaying: true });
    }

    /// <summary>
    /// A null skipAt asks for no skip and lets the film run to its end.
    /// </summary>
    [Theory]
    [InlineData("TakeOff", 0f)]
    [InlineData("TakeOff", 8f)]
    [InlineData("TakeOff", 22.9f)]
    [InlineData("TakeOff", null)]
    [InlineData("Landing", 12f)]
    [InlineData("Landing", null)]
    public void AfterASkipAtAnyMomentOrNoneThePlayerStandsAndWalksAndTheTaskIsDone(string phase, float? skipAt)
    {
        using var flight = new Flight(passengers: 2);
        // The camera is kept from before the film, so that the end can demand the very same object
        // as the main one.
        var (game, eyes, returns) = (flight.Game, Camera.Main!, 0);
        var height = eyes.Object.Position.Y;
        EventManager.Subscribe<CutsceneAction>(cut => returns += cut.Started ? 0 : 1);
        SitFor(flight, phase);
        // Scene and soundtrack are noted while the film plays, since afterwards both must be gone
        // and could no longer be looked up.
        var scene = Director.Object.Scene.Name;
        var soundtrack = Mixer.Playing.Single(source => source.Clip.Name.StartsWith("Cinematic")).Clip;

        // Comparing with a null skipAt is false, so that case waits for the Director to stop. A
        // missing main camera ends the wait at once, which lets the next line catch even a short
        // gap.
        game.RunUntil(() => Director.Time >= skipAt || !Director.IsPlaying || Camera.Main is null, seconds: 30);
        Assert.NotNull(Camera.Main);
        if (skipAt is not null) SkipControl.RequestSkip();
        game.Run(0.1f);
        // A second request follows 0.1 s after the first, or after the film's own end. It must
        // change nothing: the count of returns is still expected to be 1.
        HoldToSkipUI.OnSkipRequested.Raise();
        // A marked door means that the task after the cinematic has begun, so the cinematic's own
        // task is over.
        game.RunUntil(() => World.All<DoorObject>().Exists(door => door.IsMarked), seconds: 4);
        game.Run(1.5f);

        var before = flight.Player.Object.Position;
        game.Hold(GameKeys.Forward, 0.5f);
        Assert.Equal((1, eyes, null), (returns, Camera.Main, Scenes.Find(scene)));
        Assert.Equal(height, eyes.Object.Position.Y, 0.03f);
        // Walking for half a second must really move the player, which shows more than the absence
        // of input locks.
        Assert.True(Vector3.Distance(before, flight.Player.Object.Position) > 0.15f);
        Assert.False(InputLocks.IsLocked(Controls.Hands) || InputLocks.IsLocked(Controls.Eyes));
        Assert.False(new ScreenDriver(game).IsShown("BlackScreen"));
        Assert.DoesNotContain(Mixer.Playing, source => source.Clip == soundtrack);
    }

    /// <summary>
    /// The pause sets how far the flow gets after the first press, so the second one lands at a
    /// different moment in each case.
    /// </summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(2)]
    [InlineData(5)]
    public void WhoeverIsForcedThroughTheTakeOffTwiceStandsAndWalksAfterwards(float pause)
    {
        using var flight = new Flight(passengers: 2);
        var game = flight.Game;
        var (isFilmOn, goneOnUnder) = (false, new List<string>());
        EventManager.Subscribe<CutsceneAction>(cut => isFilmOn = cut.Started);
        // Collects the tasks that start between a cutscene's start and its end; a single name here
        // means the flow went on beneath the film.
        EventManager.Subscribe<TaskStart>(task => goneOnUnder.AddRange(isFilmOn ? [task.TaskName] : []));
        flight.Start("SitForTakeOff", "TakeOffCinematic", "CloseDoor").Forget();
        game.RunUntil(() => World.All<TakeOffSeat>().Exists(seat => seat.IsMarked));
        for (var press = 0; press < 2; press++)
        {
            TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
            game.Run(pause);
        }

        // Longer than the 30 s that the skip test allows a film to end by itself.
        game.Run(32);
        Assert.Empty(goneOnUnder);
        var before = flight.Player.Object.Position;
        game.Hold(GameKeys.Forward, 0.5f);
        Assert.True(Vector3.Distance(before, flight.Player.Object.Position) > 0.15f);
    }

    [Fact]
    public void SettingsThatAreOpenWhenACinematicBeginsCanStillBeClosed()
    {
        using var flight = new Flight(passengers: 2);
        var screen = new ScreenDriver(flight.Game);
        flight.Game.Tap(Key.Escape);
        SitFor(flight, "TakeOff");
        // Checked before Escape is tapped, so that the last assertion cannot pass merely because
        // the menu never opened.
        Assert.True(screen.CanPress("SettingsManager/Back"));

        flight.Game.Tap(Key.Escape);
        flight.Game.Run(0.5f);
        Assert.False(screen.IsShown("SettingsManager/Back"));
    }

    [Fact]
    public void TheSkipControlIsDeafWhileHiddenThenFillsDrainsAndSkips()
    {
        using var flight = new Flight(passengers: 2);
        var game = flight.Game;
        SitFor(flight, "TakeOff");
        game.Step();
        var control = SkipControl.Object.Require<Element>();

        Assert.False(new ScreenDriver(game).CanPress(control));
        // Pointer and Space are both pressed while the control is still hidden. Space is let go
        // again, but the pointer stays down until after the control has appeared.
        game.Feed.MovePointer(control.ScreenCenter);
        game.Feed.PointerDown();
        game.Hold(Key.Space, 1.5f);
        Assert.False(control.IsShown);

        // A pointer that was pressed before it showed does not count, however long it stays down.
        game.Run(2);
        Assert.Equal((true, 0, true), (control.IsShown, SkipControl.Progress, Director.IsPlaying));
        game.Feed.PointerUp();
        game.Hold(Key.Space, 0.6f);
        game.Run(0.2f);
        // Holding for 0.6 s and releasing for 0.2 s leaves about 0.2, so letting go does not clear
        // the progress at once.
        Assert.Equal(0.2f, SkipControl.Progress, 0.04f);

        // With game time stopped the control must still fill. It starts near 0.2 and has 0.9 s for
        // the rest; no assertion follows, so the test rests on this wait.
        Clock.Scale = 0;
        game.Feed.MovePointer(control.ScreenCenter);
        game.Feed.PointerDown();
        game.RunUntil(() => !Director.IsPlaying, seconds: 0.9f);
    }

    [Fact]
    public void WhoeverHoldsSpaceBeforeTheSkipControlComesNeedNotPressAgain()
    {
        using var flight = new Flight(passengers: 2);
        SitFor(flight, "TakeOff");
        flight.Game.Hold(Key.Space, 3.2f);
        // The pattern also accepts a Director that no longer exists, where the Director property
        // would hand back null.
        Assert.False(World.First<Director>() is { IsPlaying: true });
    }

    [Theory]
    [InlineData(2)]
    [InlineData(3)]
    public void TheAircraftWearsTheLevelsColoursAndTheEmployersLogo(int flight)
    {
        using var game = GameHost.InFlight(flight);
        game.Data.SetAirlineCompany(game.Data.GetAllAirlines()[flight].CurrentAirline);
        CutsceneDebugTrigger.TryLoad(isLanding: false);
        game.RunUntil(() => World.First<Director>() is { Time: > 0.1f });

        var plane = Assert.Single(World.All<DecalController>()).Object;
        Assert.True(game.Data.TryGetCurrentLevelDecalSettings(out var colors));
        Assert.All(plane.AllInChildren<Decal>(), decal => Assert.False(decal.Bounds.IsEmpty));
        // Same compares references: the badge must carry the airline's own texture object, not an
        // equal copy.
        Assert.Same(game.Data.GetCurrentAirlineLogo(), plane.Find("BadgeLeft")!.Require<Decal>().Material.Texture);
        var accent = Content.Asset<Material>("FlightAccent");
        Assert.Equal((colors.Color1, colors.Color2), (accent.Color, accent.Gradient?.Color));
        var livery = game.Data.GetAllAirlines()[flight].Livery;
        var fin = Content.Asset<Material>("Livery").Color;
        // The ratio of blue to red ignores a common change in brightness: 0.6 / 0.2 and 0.3 / 0.1
        // are both 3.
        Assert.Equal(livery.B / livery.R, fin.B / fin.R, 0.01f);
        Assert.All(plane.Subtree(), part => Assert.Equal(Layer.CutsceneObject, part.Layer));
    }

    [Theory]
    [InlineData(null)]
    [InlineData("Cutscene_Home")]
    [InlineData("Cutscene_Airport")]
    public void HomeAndAirportLeadIntoTheFlight(string? skipped)
    {
        using var game = GameHost.InHub();
        game.Data.SetNextSceneType(ESceneType.GameLevel);
        game.Await(SceneLoadManager.Instance.LoadSceneAsync(ESceneType.Cutscene_Home, LoadMode.Single));
        if (skipped is not null)
        {
            game.RunUntil(() => Scenes.Active.Name == skipped, seconds: 15);
            game.Run(2.1f);
            game.Hold(Key.Space, 1.05f);
        }

        game.WaitFor(ESceneType.GameLevel);

        // Skipping the home cutscene passes over the airport as well; with no skip, or one at the
        // airport, the airport must have been reached.
        Assert.Equal(skipped != "Cutscene_Home", game.Arrivals.Contains(ESceneType.Cutscene_Airport));
        Assert.Null(World.First<Director>());
        Assert.NotNull(Camera.Main!.Object.GetInParents<FirstPersonController>());
    }

    [Fact]
    public void TheIntroFlightPlaysOnceAndItsOverlappingMovesAddUp()
    {
        using var host = new TestHost(("Intro.scene.json", """
            { "Plane": { "CutSceneManager": { "planeTransform": ".", "cutSceneCamera": "Low",
                                              "cutSceneCamera2": "High" },
                         "children": { "Low": { "active": false }, "High": { "active": false } } } }
            """));
        host.Load("Intro");
        var (intro, plane) = (CutSceneManager.Instance, CutSceneManager.Instance.Object);
        var high = plane.Find("High")!;

        intro.CutSceneStart();
        // The second start must neither restart the flight nor add its moves again, or the plane
        // would miss the position checked below.
        intro.CutSceneStart();
        host.Run(37);
        Assert.True(Vector3.Distance(new(0, 300, -1320), plane.Position) < 0.5f, $"{plane.Position}");
        // The direction means a climb of roughly 10 to 11 degrees towards negative Z. The second
        // camera has left the plane by now and has no parent, so it no longer moves with it.
        Assert.True(plane.Forward is { Y: > 0.17f, Z: < -0.98f } && high is { IsActive: true, Parent: null });

        host.Run(4.1f);
        Assert.Equal((Quaternion.Identity, false), (plane.Rotation, high.IsActive));
    }
}

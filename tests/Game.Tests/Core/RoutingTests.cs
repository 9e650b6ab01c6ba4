/*
 * Checks the way between scenes: the start from the logo, the trips between hub, gate and cabin,
 * cutscenes that are preloaded or skipped, and the loading screen that covers it all. A test sets
 * the saved flight number or the next scene type, asks SceneLoadManager to go there and steps the
 * game until the scene arrives. It then compares game.Arrivals, the order in which scene types
 * were reached, with the scenes that are still loaded. CodeScene arrives ahead of the scene it
 * leads to and stays loaded beside it.
 */
using Engine.Interface;
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Start;
using static Sunmerra.Core.ESceneType;

namespace Tests.Core;

public class RoutingTests
{
    /// <summary>
    /// Gives the airport cutscene an empty scene called Film. The home cutscene points to Nowhere,
    /// for which no scene is supplied here, so a trip there has to fail.
    /// </summary>
    static readonly (string, string)[] WithGateAndCinematic =
    [
        ("Film.scene.json", "{}"),
        ("catalogs/scenes.assets.json", """
            {
              "SceneCatalogue": { "type": "SceneDataSO", "sceneData": {
                "InitScene": "Init", "CodeScene": "Code", "CharacterRoom": "MainMenu", "Airport": "Airport",
                "Cutscene_Airport": "Film", "Cutscene_Home": "Nowhere"
              } },
              "AirportConfig": { "type": "AirportConfigSO" }
            }
            """),
    ];

    static SceneLoadManager Loader => SceneLoadManager.Instance;

    static IEnumerable<string> LoadedScenes => Scenes.All.Select(scene => scene.Name);

    /// <summary>
    /// The last number is a percentage the bar must have shown on the way: the trip into the cabin
    /// has a step at 14 that the one to the hub lacks.
    /// </summary>
    [Theory]
    [InlineData(1, GameLevel, "Cabin", 14)]
    [InlineData(2, CharacterRoom, "MainMenu", 50)]
    public void TheLogoLeadsANewPlayerIntoTheCabinAndOthersToTheHubWithNoBareFrame(
        int flight, ESceneType opening, string scene, int startingPercent)
    {
        using var game = new GameHost(prepare: record => record.SceneLevel = flight);
        var screen = new ScreenDriver(game);
        game.Run(0.9f);
        Assert.True(screen.IsShown("Logo"));

        var percents = new List<int>();
        game.RunUntil(() => Scenes.Find("Init") is null);
        // Looks at every frame from the end of the Init scene until the arrival. A single one
        // without the loading screen would show the player an empty picture.
        while (!game.Arrivals.Contains(opening))
        {
            Assert.True(LoadingScreenUI.Instance.IsShown);
            percents.Add(Maths.RoundToInt(LoadingScreenUI.Instance.DisplayedProgress * 100));
            game.Step();
        }

        game.RunUntil(() => !LoadingScreenUI.Instance.IsShown);
        Assert.Contains(startingPercent, percents);
        Assert.Equal(["Code", scene], LoadedScenes);
        Assert.Equal(scene, Scenes.Active.Name);
    }

    [Theory]
    [InlineData(1, GameLevel)]
    [InlineData(2, CharacterRoom)]
    public void TheFirstSceneIsShownWhenTheWindowIsReadyForItAndTheBarFollowsTheShaders(int flight, ESceneType opening)
    {
        using var game = new GameHost(prepare: record => record.SceneLevel = flight);
        var stage = World.Local<Stage>();
        // Takes the place of the window's report on its shaders, so the test decides how far they
        // have come.
        stage.ShadersReady = 0.5f;
        game.RunUntil(() => stage.WantsShaders, seconds: 30);
        game.Run(5);
        var screen = LoadingScreenUI.Instance;
        var half = screen.DisplayedProgress;
        // Five seconds at half-ready shaders must leave the bar near the middle, neither stuck at
        // the start nor running ahead to the end.
        Assert.InRange(half, 0.4f, 0.8f);

        stage.ShadersReady = 0.9f;
        game.Run(1);
        Assert.True(screen.IsShown && screen.DisplayedProgress > half);
        // At 0.9 the cabin has already been entered behind the loading screen, while the hub is
        // still held back.
        Assert.Equal(opening == GameLevel, game.Arrivals.Contains(opening));

        // The window goes on with sending what the scene shows.
        (Scenes.AreReady, stage.ShadersReady) = (false, 1);
        // The shaders are complete but the scene is not ready to be seen, so the screen has to
        // stay although the arrival has taken place.
        game.Run(2);
        Assert.True(screen.IsShown);
        Assert.Equal(opening, game.Arrivals[^1]);

        Scenes.AreReady = true;
        game.RunUntil(() => !screen.IsShown);
    }

    /// <summary>
    /// Flights 4 and 6 begin at the gate, while 3 and 5 go straight to the cabin.
    /// </summary>
    [Theory]
    [InlineData(3, GameLevel)]
    [InlineData(4, Airport)]
    [InlineData(5, GameLevel)]
    [InlineData(6, Airport)]
    public void EverySecondFlightFromTheFourthBeginsAtTheGate(int flight, ESceneType expected)
    {
        using var game = GameHost.InHub(record => record.SceneLevel = flight, WithGateAndCinematic);

        Loader.GoToNextScene();
        game.WaitFor(expected);

        Assert.Equal([CodeScene, CharacterRoom, CodeScene, expected], game.Arrivals);
        // The next stop has already moved on by the time of arrival: from the gate to the cabin,
        // from the cabin back to the hub.
        Assert.Equal(expected == Airport ? GameLevel : CharacterRoom, game.Data.GetNextSceneType());
    }

    [Fact]
    public void OnlyTheFirstFlightsBarHasAWarmUpStepAndNeitherStepsBack()
    {
        using var game = GameHost.InHub();

        var first = PercentsOnTheWayToTheCabin(game);
        game.GoTo(CharacterRoom);
        var second = PercentsOnTheWayToTheCabin(game);

        // These steps must all occur in the first trip, though others may come between them. The
        // second trip is only asked for its step at 50.
        Assert.Superset(new HashSet<int> { 14, 29, 36, 100 }, first.ToHashSet());
        Assert.Contains(50, second);
        // A list that equals its sorted self never falls, so this is the check that the bar does
        // not step back.
        Assert.Equal(first.Order(), first);
        Assert.Equal(second.Order(), second);
    }

    [Theory]
    [InlineData(CharacterRoom)]
    [InlineData(Airport)]
    [InlineData(GameLevel)]
    public void TheEngineKnowsWhileTheLoadingScreenHidesAScene(ESceneType scene)
    {
        using var game = GameHost.InHub();
        Assert.False(Scenes.AreHidden);

        game.Data.SetNextSceneType(scene);
        SceneLoadManager.Instance.GoToNextScene();
        // Works only if the scenes count as hidden as soon as the trip begins. Otherwise the wait
        // would end at once, and for the gate and the cabin the last arrival would still be the
        // hub.
        game.RunUntil(() => !Scenes.AreHidden);
        Assert.Equal(scene, game.Arrivals[^1]);
    }

    [Fact]
    public void ThirtyTripsLeaveNothingBehind()
    {
        using var game = GameHost.InHub();
        var counts = new List<(int Components, int Listeners)>();
        for (var trip = 0; trip < 30; trip++)
        {
            game.GoTo(GameLevel);
            game.GoTo(CharacterRoom);
            counts.Add((World.All<Component>(includeInactive: true).Count, Listeners()));
        }

        Assert.Single(World.All<GameManager>(includeInactive: true));
        // The third trip is the baseline, so what is created once during the first two does not
        // count as a leak. Listeners must then match exactly, whereas components may vary by ten.
        Assert.Equal(counts[2].Listeners, counts[^1].Listeners);

        // Pools of voices grow a little by chance; a leak of one component a trip would be more than this.
        Assert.InRange(counts[^1].Components - counts[2].Components, -10, 10);

        // Adds up plain and payload listeners over all public fields of EventNames. It counts by
        // the name of the field, so a constant whose text differs from its name would be missed.
        static int Listeners() => typeof(Consts.EventNames).GetFields()
            .Sum(name => EventManager.Count(name.Name) + EventManager.CountWithPayload(name.Name));
    }

    [Fact]
    public void PressingPlayTwiceLoadsOneFlight()
    {
        using var game = GameHost.InHub();

        Loader.GoToNextScene();
        // Eight frames later the first trip is still under way, so the second press has to be
        // ignored. If it were not, CodeScene or the cabin would arrive a second time.
        game.Step(8);
        Loader.GoToNextScene();
        game.WaitFor(GameLevel).Run(1);

        Assert.Equal([CodeScene, CharacterRoom, CodeScene, GameLevel], game.Arrivals);
        Assert.Equal(["Code", "Cabin"], LoadedScenes);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void SkippingTheAirportCutsceneLandsInTheNextScene(bool isPreloaded)
    {
        using var game = GameHost.InHub(files: WithGateAndCinematic);
        // Loading in Single mode replaces all other scenes, so Film stands alone and even Code has
        // to be brought back by the skip.
        game.Await(Loader.LoadSceneAsync(Cutscene_Airport, LoadMode.Single));
        if (isPreloaded)
            Loader.StartPreloadCutsceneTargets();
        game.Run(1);
        // A preload that is under way must not yet show up among the loaded scenes.
        Assert.Equal(["Film"], LoadedScenes);
        // Leaves only the arrivals caused by the skip, which must be the same with and without a
        // preload.
        game.Arrivals.Clear();

        LoadingScreenUI.Instance.EnableLoadingScreen();
        Loader.SkipCutsceneAndActivate("Film").Forget();
        game.WaitFor(GameLevel);

        Assert.Equal([CodeScene, GameLevel], game.Arrivals);
        Assert.Equal(["Code", "Cabin"], LoadedScenes);
        Assert.Equal("Cabin", Scenes.Active.Name);
    }

    [Fact]
    public void APreloadThatIsNeverActivatedDoesNotBlockLaterTrips()
    {
        using var game = GameHost.InHub();
        // Starts loading the targets, but nothing ever activates them. The ordinary trip that
        // follows must still get through and leave no additional scene behind.
        Loader.StartPreloadCutsceneTargets();

        game.GoTo(GameLevel);

        Assert.Equal(["Code", "Cabin"], LoadedScenes);
    }

    [Fact]
    public void ASceneThatCannotBeLoadedLeadsToTheHub()
    {
        using var game = GameHost.InHub(files: WithGateAndCinematic);

        game.Data.SetNextSceneType(Cutscene_Home);
        Loader.GoToNextScene();
        game.WaitFor(CharacterRoom);

        // The failed load must be logged with the name of the scene, even though the player ends
        // up in the hub as if nothing had happened.
        game.ExpectError("Nowhere");
        Assert.Equal("MainMenu", Scenes.Active.Name);
    }

    [Fact]
    public void TipsTakeTurnsWhileTimeStandsStill()
    {
        using var game = GameHost.WithManagers(("screens/loading/tips.assets.json", """
            { "LoadingTips": { "type": "LoadingMessagesSO", "messages": ["A", "B", "C"] } }
            """));
        // The tips must run on real time, because game time may be stopped while the loading
        // screen is up.
        Clock.Scale = 0;
        LoadingScreenUI.Instance.EnableLoadingScreen();
        var label = World.First<LoadingMessageRotator>()!.Object.Require<Label>();

        var tips = new List<string> { label.Text };
        while (tips.Count < 18)
        {
            // Each tip has to give way within 3.9 s, and to a different one, so the last tip of
            // one pass may not open the next.
            game.RunUntil(() => label.Text != tips[^1], seconds: 3.9f);
            tips.Add(label.Text);
        }

        // Eighteen tips make six passes of three, and each pass must hold A, B and C once in
        // whatever order.
        Assert.All(tips.Chunk(3), pass => Assert.Equal(["A", "B", "C"], pass.Order()));
    }

    /// <summary>
    /// Goes to the cabin and records the percentage on display at each progress event. The numbers
    /// are therefore those the player sees, and the same one may occur several times in a row.
    /// </summary>
    static List<int> PercentsOnTheWayToTheCabin(GameHost game)
    {
        var percents = new List<int>();
        // Ends the subscription on return. Without it the listener of the first trip would go on
        // running during the second.
        using var listening = new Scope();
        EventManager.Subscribe<SceneLoadProgressEvent>(
            _ => percents.Add(Maths.RoundToInt(LoadingScreenUI.Instance.DisplayedProgress * 100)), listening);
        game.GoTo(GameLevel);
        return percents;
    }
}

/*
 * Tests the tours that start from the tablet in the hub: which visit brings which, how they react
 * to input, and how their rewards are paid. Owe sets a save to a number of flights and makes
 * chosen tours due. TakeTheTablet then walks the player to the tablet and waits for the first
 * card, and AtTour combines the two for tests that begin inside a tour. Other tests pick the
 * tablet up while the last flight's pay is still being counted, where an early press competes with
 * a tour about to start. Panel tells which tour is running and how many have begun.
 */
using Engine.Interface;
using Engine.Sound;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hub;
using Sunmerra.Progress;
using Sunmerra.Tours;
using Tests.Flights;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Tests.Tours;

public class TabletTourTests
{
    const string Skills = "CharacterRoomSkillsCompleted", Jobs = "CharacterRoomJobsCompleted";

    /// <summary>
    /// Looked up at each use, since tests run more than one game and each has its own panel.
    /// </summary>
    static TutorialStepPanel Panel => World.First<TutorialStepPanel>()!;

    /// <summary>
    /// Each row pairs a number of flights with the tours due on that visit, separated by spaces.
    /// </summary>
    [Theory]
    [InlineData(1, "CharacterRoomMapRouteCompleted WorldTourOpenFirst")]
    [InlineData(2, Skills + " WorldTourOpenSecond")]
    [InlineData(3, Jobs)]
    [InlineData(4, "CharacterRoomDailyTasksCompleted")]
    [InlineData(5, "CharacterRoomMailCompleted")]
    [InlineData(6, "CharacterRoomMapCompleted")]
    public void EachVisitHasItsToursAndTheyLeadOnToTheNextFlight(int flights, string tours)
    {
        var due = tours.Split(' ');
        using var game = GameHost.InHub(record => Owe(record, flights, due));
        // Leaves 520 of pay waiting to be counted up on the tablet. The test ends by checking that
        // it was booked in full and nothing is left pending.
        game.Data.BeginTabletRewardPresentation(pendingMoney: 520, baselineLevel: 0, baselineXp: 0, baselineMoney: 0);
        var player = new TestPlayer(game);
        player.PickUpTablet();
        player.Press("PlayButton");
        player.Press("SelectButton");
        // Counted before the flight starts, so a tour that was merely written off as completed
        // does not pass for one that was shown.
        Assert.Equal(due.Length, Panel.ToursBegun);
        player.Press("StartFlightButton");

        Assert.All(due, id => Assert.True(game.Data.IsTutorialCompleted(id), id));
        Assert.Equal((520, false), (game.Data.CurrentMoney, game.Data.HasTabletRewardPresentationPending));
    }

    [Fact]
    public void AfterTheMirrorsTourAndOneMoreTheThirdWaitsForAnotherVisit()
    {
        string[] due =
        [
            Tutorials.CharacterRoomMirrorCustomize, Tutorials.CharacterRoomMapRouteCompleted,
            Tutorials.WorldTourOpenFirst,
        ];
        using var game = GameHost.InHub(record => Owe(record, flights: 1, due));
        var player = new TestPlayer(game);
        EventManager.Trigger(new MirrorInteracted(Activated: true));
        Assert.NotNull(Panel.Tour);
        // Nothing else is pressed here, so the player's wait has to get through the tour until the
        // mirror's panel closes.
        player.WaitUntil(() => !CharacterPanelController.Instance.IsOpen);
        EventManager.Trigger(new TabletInteracted(Activated: true));
        player.WaitUntil(() => player.Screen.IsShown("Tour/Card"));
        player.Press("PlayButton");

        // The cities are open and their tour is owed, yet two tours in one visit are the limit.
        Assert.Null(Panel.Tour);
        Assert.Equal([true, true, false], due.Select(game.Data.IsTutorialCompleted));

        // By then it would explain what the player has done already.
        player.Press("SelectButton");
        // The player has now chosen a city and started a flight unaided, and that completes the
        // third tour.
        player.Press("StartFlightButton");
        Assert.True(game.Data.IsTutorialCompleted(Tutorials.WorldTourOpenFirst));
    }

    [Fact]
    public void OnlyWhatIsLitReactsAndAStepThatWaitsForADeedIgnoresTapsAndEscape()
    {
        using var game = AtTour(Skills, flights: 2, out var screen);
        // While a step waits for a deed, the lit button is the one control on the whole screen
        // that can be pressed.
        Assert.Equal(["SkillsButton"], screen.All<Control>().Where(screen.CanPress).Select(lit => lit.Object.Name));

        game.Click(screen.Find<Button>("PlayButton").ScreenCenter);
        game.Tap(Key.Escape);
        game.Run(5);
        Assert.Equal("STEP 1 / 3", screen.Read("Tour/StepText"));
        Assert.False(screen.IsShown("WorldTourPanel"));
        Legibility.AssertHolds(screen);

        game.Choose("SkillsButton");
        // A click right after a step has begun is ignored, so that a hasty second click does not
        // skip the text. After 0.7 seconds it counts.
        game.Click(Vector2.One);
        Assert.Equal("STEP 2 / 3", screen.Read("Tour/StepText"));
        game.Run(0.7f);
        game.Click(Vector2.One);
        // The first click has ended step 2. This one meets step 3, which waits for a deed, and
        // must change nothing, nor may the new window size below.
        game.Click(Vector2.One);
        game.World.ScreenSize = new(1280, 1900);
        game.Run(0.5f);
        Assert.Equal("STEP 3 / 3", screen.Read("Tour/StepText"));
        game.Choose("TrainingPanel/BackButton");
        Assert.True(game.Data.IsTutorialCompleted(Skills));
    }

    [Fact]
    public void ACourseCanBeTakenBeforeTheTourOfTheTrainingEnds()
    {
        using var game = AtTour(Skills, flights: 2, out var screen);
        // Just the price of the course bought below.
        game.Data.MoneyUpdated(Numbers.PriceOfSkills("Budget1"));
        game.Choose("SkillsButton");
        game.Run(0.7f);
        game.Tap(GameKeys.Take);
        game.Run(0.5f);

        game.Choose("SalesTab");
        game.Choose("Budget1/TrainButton");

        Assert.True(SkillManager.Instance.IsSkillOwned(Content.Asset<SkillSo>("Budget1")));
        // Buying a course is allowed during the last step but does not end it; that takes the back
        // button.
        Assert.Equal("STEP 3 / 3", screen.Read("Tour/StepText"));
        game.Choose("TrainingPanel/BackButton");
        Assert.True(game.Data.IsTutorialCompleted(Skills));
    }

    /// <summary>On the way there, the job's missing course is taken too.</summary>
    [Fact]
    public void AJobCanBeTakenBeforeTheTourOfTheJobsEndsAndThatPaysOnce()
    {
        using var game = GameHost.InHub(record =>
        {
            // The tour comes after three flights, but the job also asks for a level and a course.
            // The level is given here, the course only as the money to buy it.
            Owe(record, flights: 3, Jobs);
            record.Reach(level: 6);
            record.Money = Numbers.PriceOfSkills("HotMeals");
        });
        var screen = TakeTheTablet(game);
        game.Choose("JobsButton");
        game.Run(0.7f);
        game.Tap(GameKeys.Take);
        game.Run(0.5f);

        game.Choose("DCAirlines/BtnTrain");
        // The detour to the training hides the card, although the tour of the jobs is not over.
        Assert.False(screen.IsShown("Tour/Card"));
        game.Choose("HotMeals/TrainButton");
        game.Choose("TrainingPanel/BackButton");
        game.Choose("DCAirlines/BtnApply");
        // Applying for the job pays nothing yet. The reward is due when the tour ends at the back
        // button, and the last check would show it if it were paid twice.
        Assert.Equal((0, false), (game.Data.CurrentGem, game.Data.IsTutorialCompleted(Jobs)));
        game.Choose("ApplyJobsPanel/continueBtn");
        game.Choose("JobsPanel/BackButton");
        game.Run(3);

        Assert.Equal((FirstTimes.GemsOf(Jobs), true), (game.Data.CurrentGem, game.Data.IsTutorialCompleted(Jobs)));
    }

    [Fact]
    public void TheKeyboardAloneGetsThroughAndTheGemsFlyAndAreKept()
    {
        using TemporaryFolder saves = new();
        int gems;
        using (var game = AtTour(Jobs, flights: 3, out var screen, saves.Path))
        {
            gems = FirstTimes.GemsOf(Jobs);
            // Enter is the only input. The loop ends when the first reward flies and fails after
            // six presses, listing the texts on the screen.
            for (var presses = 0; !screen.IsShown("FlyingRewards/FlyingReward"); presses++)
            {
                Assert.True(presses < 6, string.Join(" · ", screen.Texts));
                game.Tap(Key.Enter);
                game.Run(0.5f);
            }
            // One icon flies for each gem, and the balance stays at 0 while they are on their way.
            Assert.Equal(gems, screen.All<Image>().Count(icon => icon.Object.Name == "FlyingReward"));
            Assert.Equal(0, game.Data.CurrentGem);
            game.Run(3);
            Assert.Equal((gems, null), (game.Data.CurrentGem, Panel.Tour));
        }
        // Opens the same folder again, which shows that gems and completion were saved and not
        // just held in memory.
        using var again = GameHost.WithSaves(saves);
        Assert.Equal((gems, true), (again.Data.CurrentGem, again.Data.IsTutorialCompleted(Jobs)));
    }

    [Fact]
    public void CutOffInTheMiddleOfARewardItPaysOnceAndTheNextTourTakesInput()
    {
        using var game = AtTour(Jobs, flights: 3, out var screen);
        game.Choose("JobsButton");
        game.Run(0.7f);
        game.Tap(GameKeys.Take);
        game.Choose("JobsPanel/BackButton");
        var tours = World.First<CharacterRoomTutorialController>()!;
        // Switches the controller off while the reward is under way. The gems must still arrive,
        // once, and the layer must not stay behind.
        tours.Enabled = false;
        game.Run(3);
        Assert.Equal((FirstTimes.GemsOf(Jobs), false), (game.Data.CurrentGem, screen.IsShown("Tour/Layer")));

        // Makes the same tour due again within the running game, so that anything left over from
        // the interrupted one would show.
        SaveGameBridge.Data!.CompletedTutorialIds.Remove(Jobs);
        tours.Enabled = true;
        game.Run(1);
        game.Choose("JobsButton");
        // Reaching step 2 proves that the press got through to the new tour.
        Assert.Equal("STEP 2 / 3", screen.Read("Tour/StepText"));
    }

    /// <summary>A list of cities that opens, only to be closed for a lesson, looks like a fault.</summary>
    [Theory]
    [InlineData(2, 0)]
    [InlineData(2, 1.2f)]
    [InlineData(3, 0.5f)]
    [InlineData(4, 2)]
    [InlineData(5, 0)]
    [InlineData(6, 1)]
    [InlineData(7, 0)]
    [InlineData(7, 1.2f)]
    public void PlayPressedDuringTheCountUpBringsTheLessonAtOnceOrTheCitiesForGood(int flights, float seconds)
    {
        using var game = GameHost.InHub(record => Owe(record, flights, [.. FirstTimes.TourIds]));
        // The tours of the cities are marked as done, so that a tour seen below can only be one
        // that belongs to the tablet.
        game.Data.MarkTutorialCompleted(TourKeys.WorldTourOpenFirst);
        game.Data.MarkTutorialCompleted(TourKeys.WorldTourOpenSecond);
        game.Data.BeginTabletRewardPresentation(pendingMoney: 520, baselineLevel: 0, baselineXp: 0, baselineMoney: 0);
        // Visits 2 to 6 each have a tour of their own; after 7 flights none is left and the cities
        // must open.
        var (screen, isTaught) = (game.PickUpTablet(), flights < 7);
        game.Run(seconds);

        game.Click(screen.Find<Button>("PlayButton").ScreenCenter);

        // Looks ten times over five seconds, and each time exactly one of the two must be there.
        // Cities that open and then give way to a lesson fail at one of the looks.
        for (var look = 0; look < 10; look++)
        {
            game.Run(0.5f);
            Assert.Equal((isTaught, !isTaught), (Panel.Tour is not null, screen.IsShown("WorldTourPanel")));
        }
        // Pressing early must not cost the player any of the pay, whichever way the press went.
        Assert.Equal((520, false), (game.Data.CurrentMoney, game.Data.HasTabletRewardPresentationPending));
        if (!isTaught) return;
        new TestPlayer(game).WaitUntil(() => Panel.Tour is null);
        game.Choose("PlayButton");
        Assert.True(screen.IsShown("WorldTourPanel"));
    }

    [Fact]
    public void PressingPlayDuringTheCountUpDoesNotCostTheTourOfTheNewFeature()
    {
        using var game = Tablet.InHubAfter(2, record =>
        {
            record.TabletRewardPresentationPending = 1;
            // Both the tour of the training and that of the cities are due, and they have to come
            // in this order, the second on the next press of play.
            record.CompletedTutorialIds.RemoveAll(id => id is Skills or TourKeys.WorldTourOpenSecond);
        });
        var screen = game.PickUpTablet();

        game.Choose("PlayButton");
        game.RunUntil(() => Panel.Tour is not null);
        game.Run(0.5f);

        Assert.Equal("Time to learn", screen.Read("Tour/HeaderText"));
        // The wait carries the player through the first tour; play then has to be pressed again.
        new TestPlayer(game).WaitUntil(() => Panel.Tour is null);
        game.Choose("PlayButton");
        game.Run(0.5f);
        Assert.Equal("See the world", screen.Read("Tour/HeaderText"));
    }

    [Fact]
    public void WhoeverHasBoughtARouteIsNotTaughtItOnTheNextVisit()
    {
        using var game = GameHost.InHub(record =>
        {
            Owe(record, flights: 2, TourKeys.WorldTourOpenFirst, TourKeys.WorldTourOpenSecond);
            // Enough for one route. Buying it is the deed that must complete the second tour of
            // the cities, without its steps being followed.
            record.Money = Numbers.PriceOf(FlightDestination.Paris);
        });
        var screen = game.PickUpTablet();
        Assert.False(screen.IsShown("NewRoutes"));
        game.Choose("PlayButton");
        game.RunUntil(() => screen.IsShown("Tour/Card"));
        game.Run(0.5f);
        game.Choose("Paris/BuyButton");

        Assert.True(game.Data.IsTutorialCompleted(TourKeys.WorldTourOpenSecond));
    }

    [Fact]
    public void WhoeverTakesACourseWhileThePayCountsUpIsNotTaughtItAfterwards()
    {
        using var game = Tablet.InHubAfter(2, record =>
        {
            (record.TabletRewardPresentationPending, record.Money) = (1, Numbers.PriceOfSkills("Budget1"));
            record.CompletedTutorialIds.Remove(Skills);
        });
        game.PickUpTablet();
        game.Choose("SkillsButton");
        game.Choose("SalesTab");
        game.Choose("Budget1/TrainButton");
        game.Choose("TrainingPanel/BackButton");
        // Five seconds in which a tour of the training could still begin, were it not written off.
        game.Run(5);

        // Completed with no tour begun: the purchase itself has settled it.
        Assert.Equal((true, 0), (game.Data.IsTutorialCompleted(Skills), Panel.ToursBegun));
    }

    [Fact]
    public void WhoeverHasFoundAJobAloneIsNotTaughtItAndGetsItsGemsAllTheSame()
    {
        using var game = GameHost.InHub(record =>
        {
            // The tour of the jobs belongs to the third visit and this is the second, so no lesson
            // is shown. Level and course are given so that the job can be had at once.
            Owe(record, flights: 2, Jobs);
            record.Reach(level: 6);
            record.OwnedSkills.Add("hot_meals");
        });
        game.PickUpTablet();
        game.Choose("JobsButton");

        game.Choose("DCAirlines/BtnApply");

        Assert.Equal((FirstTimes.GemsOf(Jobs), true), (game.Data.CurrentGem, game.Data.IsTutorialCompleted(Jobs)));
    }

    [Fact]
    public void ATourWhoseVisitIsPastIsWrittenOffUnshown()
    {
        // The tour of the training belongs to the visit after two flights. After three it is past,
        // so it is marked as completed and none begins.
        using var game = Tablet.InHubAfter(3, record => record.CompletedTutorialIds.Remove(Skills));
        game.PickUpTablet();
        game.Run(2);
        Assert.Equal((true, 0), (game.Data.IsTutorialCompleted(Skills), Panel.ToursBegun));
    }

    [Fact]
    public void ADeedThatCannotBeDoneGivesWayToATap()
    {
        using var game = AtTour(Skills, flights: 2, out var screen);
        // Hides the very button that the step waits for. Without another way on, the player would
        // be stuck.
        screen.Find<Button>("SkillsButton").Object.SetActive(false);
        game.Run(4);
        Assert.False(screen.IsShown("Tour/SpotlightOverlay"));
        game.Choose("TapAnywhereButton");
        // The tap does what the missing button would have done, so the next step finds its panel
        // open.
        Assert.True(screen.IsShown("TrainingPanel"));
        new TestPlayer(game).WaitUntil(() => Panel.Tour is null);
        Assert.True(screen.CanPress("PlayButton"));
    }

    [Fact]
    public void TheGuideSpeaksAndFallsSilentWhenHerStepEnds()
    {
        using var game = AtTour(Skills, flights: 2, out var screen);
        Assert.Equal(["Guide/Learn"], Spoken());
        screen.Press("SkillsButton");
        // Checked with no time in between: the voice must stop with the step, before the next one
        // starts to speak.
        Assert.Empty(Spoken());
        game.Run(0.5f);
        Assert.Equal(["Guide/Courses"], Spoken());

        static IEnumerable<string> Spoken() =>
            Mixer.Playing.Where(source => source.IsSpeech).Select(source => source.Clip.Name);
    }

    [Fact]
    public void TheFingerFollowsAPurchaseAndAnotherCityCanBePickedUntilTheFlightStarts()
    {
        using var game = GameHost.InHub(record =>
        {
            // With the price of Paris at hand there is a second city to choose besides the one the
            // finger points at first.
            Owe(record, flights: 1, TourKeys.WorldTourOpenFirst);
            record.Money = Numbers.PriceOf(FlightDestination.Paris);
        });
        var screen = game.PickUpTablet();
        game.Choose("PlayButton");
        game.RunUntil(() => screen.IsShown("Tour/Card"));
        game.Run(0.5f);
        var finger = World.First<TutorialHand>()!;
        Assert.Equal(screen.Find<Button>("Hollywood/SelectButton"), finger.Target);
        game.Choose("Paris/BuyButton");
        game.Tap(Key.Escape);
        game.Tap(Key.Escape); // Pressed twice, it closes the congratulation and not the cities too.
        game.Run(0.5f);
        // The finger has moved from Hollywood to the city just bought.
        Assert.Equal(screen.Find<Button>("Paris/SelectButton"), finger.Target);

        game.Choose("Paris/SelectButton");
        game.Run(0.7f);
        game.Choose("TapAnywhereButton");
        game.Run(0.5f);
        Assert.Equal("STEP 3 / 3", screen.Read("Tour/StepText"));
        Assert.Equal("StartFlightButton", finger.Target?.Object.Name);
        // Changes the city at the last step. The flight must go to the new choice, and the tour
        // counts as completed all the same.
        game.FlyTo(FlightDestination.Hollywood);
        Assert.Equal("Hollywood", game.Data.GetCurrentFlightRoute().DestinationName);
        Assert.True(game.Data.IsTutorialCompleted(TourKeys.WorldTourOpenFirst));
    }

    [Fact]
    public void AMapThatWasOpenedDuringTheCountUpIsClosedForTheTourAndGivesItsTileBack()
    {
        using var game = Tablet.InHubAfter(6, record =>
        {
            record.TabletRewardPresentationPending = 1;
            record.CompletedTutorialIds.Remove("CharacterRoomMapCompleted");
        });
        var screen = game.PickUpTablet();
        // Opens the map before its own tour has begun. That tour starts from the map's button, so
        // the open map would be in its way.
        game.Choose("MapButton");
        Assert.True(World.First<MainMenu>()!.IsMapPanelOpen);

        game.RunUntil(() => Panel.Tour is not null);
        game.Run(0.5f);

        // The button can be pressed again only if the map was closed and its tile put back.
        Assert.True(screen.CanPress("MapButton"));
    }

    [Fact]
    public void OnePressOfPlayPassesTwoStepsAndCoinsFlyThirtyAtMost()
    {
        // Adds a tour of two steps that both wait for the same button, the second with a condition
        // of its own and a reward of 500 coins.
        using var game = GameHost.InHub(Prepare, ("twice.assets.json", """
            { "TabletTours": { "type": "CharacterRoomTutorialConfigSO", "tutorials": [
              { "tutorialId": "Twice", "unlockTriggerKey": "UiUnlock_MoneyUi", "steps": [
                { "spotlightTargetKey": "route.button", "isCondition": true },
                { "spotlightTargetKey": "route.button", "isCondition": true, "conditionKey": "secondFlight.play",
                  "rewardType": "Coin", "rewardAmount": 500 }
              ] }
            ] } }
            """));
        var screen = TakeTheTablet(game);

        screen.Press("PlayButton");
        // The 500 coins are shown by 30 icons, though the balance below must still rise by the
        // full 500.
        Assert.Equal(30, screen.All<Image>().Count(icon => icon.Object.Name == "FlyingReward"));
        game.Run(2.2f);
        Assert.Equal((500, true), (game.Data.CurrentMoney, game.Data.IsTutorialCompleted("Twice")));

        static void Prepare(SaveData record) => Owe(record, flights: 3, "Twice");
    }

    [Fact]
    public void ARewardFliesToTheCounterOfItsCurrencyWhichIsLitMeanwhile()
    {
        using var game = AtTour(Jobs, flights: 3, out var screen);
        game.Choose("JobsButton");
        game.Run(0.7f);
        game.Choose("TapAnywhereButton");
        screen.Press("JobsPanel/BackButton");
        var gem = screen.Find<Image>("FlyingReward");
        // While the gems fly, the light rests on their counter and no longer on a control to
        // press.
        Assert.Equal("Gems", World.First<TutorialSpotlightOverlay>()!.SpotlightTarget!.Object.Name);

        var last = gem.ScreenCenter;
        // The position is noted before each step, because the icon is gone once it lands. What
        // remains is the last place where it was seen.
        for (; gem.IsAlive(); game.Step()) last = gem.ScreenCenter;

        // The icon has to vanish within 80 pixels of the middle of the counter.
        Assert.InRange(Vector2.Distance(last, screen.Find<Label>("Home/GemText").ScreenCenter), 0, 80);
    }

    [Fact]
    public void TheTabletIsHighlightedUntilItsFirstUseAlsoAfterARestart()
    {
        using TemporaryFolder saves = new();
        // Two starts on one folder. The first finds the tablet unused and highlighted; the second
        // must remember that it was picked up.
        foreach (var isFirstTime in (bool[])[true, false])
        {
            using var game = new GameHost("MainMenu", dataFolder: saves.Path).WaitFor(ESceneType.CharacterRoom);
            var screen = new ScreenDriver(game);
            game.Run(1);
            Assert.Equal(isFirstTime, screen.IsShown("TabletScreen/Highlight"));
            game.PickUpTablet();
            Assert.False(screen.IsShown("TabletScreen/Highlight"));
            Assert.True(game.Data.IsTutorialCompleted(Tutorials.CharacterRoomTabletHint));
        }
    }

    [Fact]
    public void TheTabletIsNotHighlightedWhileNoTaskAsksForIt()
    {
        using var game = new GameHost("MainMenu").WaitFor(ESceneType.CharacterRoom);
        var screen = new ScreenDriver(game);
        game.RunUntil(() => screen.IsShown("TabletScreen/Highlight"));

        // Withdraws the tablet from what the active tasks ask for. The highlight goes, but the
        // hint stays owed because the tablet was not used.
        TaskManager.Instance.UnregisterActiveTaskType(typeof(TabletObject));
        game.Run(0.25f);

        Assert.False(screen.IsShown("TabletScreen/Highlight"));
        Assert.False(game.Data.IsTutorialCompleted(Tutorials.CharacterRoomTabletHint));
    }

    /// <summary>
    /// Starts a game in the hub with the given tour due and returns it with the tour's first card
    /// showing. The caller disposes of the game. A folder is passed only where a later game has to
    /// load the same save.
    /// </summary>
    static GameHost AtTour(string id, int flights, out ScreenDriver screen, string? saves = null)
    {
        var game = new GameHost("MainMenu", record => Owe(record, flights, id), saves);
        screen = TakeTheTablet(game.WaitFor(ESceneType.CharacterRoom));
        return game;
    }

    /// <summary>
    /// The save is put one beyond the number of flights flown, so 2 flights become SkipTo(3). Just
    /// the named tours are made due; the others stay as SkipTo leaves them.
    /// </summary>
    static void Owe(SaveData record, int flights, params string[] tours)
    {
        record.SkipTo(flights + 1);
        record.CompletedTutorialIds.RemoveAll(tours.Contains);
    }

    /// <summary>
    /// Needs a save in which a tour is due, since it waits for a card. The tablet is approached
    /// only when the player has a target and may walk, and half a second more lets the card settle.
    /// </summary>
    static ScreenDriver TakeTheTablet(GameHost game)
    {
        var player = new TestPlayer(game);
        game.RunUntil(() => player.ChooseTarget() is not null && !InputLocks.IsLocked(Controls.Feet));
        player.Attend(player.ChooseTarget()!);
        game.RunUntil(() => player.Screen.IsShown("Tour/Card"));
        game.Run(0.5f);
        return player.Screen;
    }
}

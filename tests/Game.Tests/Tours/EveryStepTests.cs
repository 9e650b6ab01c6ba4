/*
 * Takes each tour of the game step by step and checks that no step can strand the player. Routes
 * says for each tour after how many flights it comes, how to reach it and which presses end its
 * steps; both tests get their cases from its keys. The first test quits at each step in turn,
 * reloads and finishes by keyboard, with Escape and new window sizes in between. The second tries
 * keys and controls the guide did not ask for and expects no reaction. Owe must prepare the save
 * before a route's Reach is run.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;
using Sunmerra.Tours;
using Tests.Flights;
using static Sunmerra.Core.Consts.PlayerPrefKeys;

namespace Tests.Tours;

public class EveryStepTests
{
    const string Tap = "TapAnywhereButton", Back = "BackButton", Start = "StartFlightButton";
    /// <summary>
    /// A balance other than zero, so that the reward is checked as an addition.
    /// </summary>
    const int GemsAtFirst = 20;

    static readonly string[] CheapestOrder = ["SupplyBudgetMeal", "SupplyTapWater", "SupplyPaperNapkin"];
    /// <summary>
    /// The room in pixels that a lit rectangle must keep from each edge of the window.
    /// </summary>
    static readonly Vector2 RoomForRing = new(12);
    static readonly Vector2[] Windows = [new(700, 1200), new(2560, 720), new(1280, 720)];

    /// <summary>
    /// A new tour needs an entry here: the first test compares these keys with the game's own list
    /// of tours. The presses must stand in the order of the steps, as each is taken to end one.
    /// </summary>
    static readonly Dictionary<string, Route> Routes = new()
    {
        [Tutorials.PreFlightBriefing] = new(0, game => OrderUpTo(game, page: 0), Presses:
            ["SupplyBudgetMeal", "SupplyGlacialWater", "SupplyWetWipe", Tap, "CancelButton", "SupplyPaperNapkin", Tap]),
        [Tutorials.PreFlightBriefingSpecialRequests] = new(1, game => OrderUpTo(game, page: 1), [Tap]),
        [Tutorials.PreFlightBriefingEmergency] = new(2, game => OrderUpTo(game, page: 2), [Tap]),
        [Tutorials.CharacterRoomMirrorCustomize] = new(1, StepUpToTheMirror, [Tap, Tap]),
        [Tutorials.CharacterRoomMapRouteCompleted] = new(1, TakeTheTablet, [Tap, "PlayButton"]),
        [TourKeys.WorldTourOpenFirst] = new(1, PressPlay, ["SelectButton", Tap, Start]),
        [TourKeys.WorldTourOpenSecond] = new(2, PressPlay, ["SelectButton", Start]),
        ["CharacterRoomSkillsCompleted"] = new(2, TakeTheTablet, ["SkillsButton", Tap, $"TrainingPanel/{Back}"]),
        ["CharacterRoomJobsCompleted"] = new(3, TakeTheTablet, ["JobsButton", Tap, $"JobsPanel/{Back}"]),
        ["CharacterRoomDailyTasksCompleted"] = new(4, TakeTheTablet, [Tap, "DailyTasksButton"]),
        ["CharacterRoomMailCompleted"] = new(5, TakeTheTablet, ["MailButton"]),
        ["CharacterRoomMapCompleted"] = new(6, TakeTheTablet, ["MapButton"]),
    };

    public static TheoryData<string> Tours => [.. Routes.Keys];

    [Theory]
    [MemberData(nameof(Tours))]
    public void NoStepIsStrandedByQuittingEscapeAnotherWindowOrTheKeyboardAlone(string tour)
    {
        var route = Routes[tour];
        using TemporaryFolder saves = new();
        // A route of two presses takes three games: quit at the first step, quit at the second
        // after one press, and finish after both.
        for (var quitAt = 0; quitAt <= route.Presses.Length; quitAt++)
        {
            // The save is prepared for the first game only. Later ones load what the quit game
            // left in the folder, and must start again at step 1.
            using var game = new GameHost("Code", quitAt == 0 ? record => Owe(record, tour) : null, saves.Path)
                .WaitFor(ESceneType.CodeScene);
            var screen = new ScreenDriver(game);
            route.Reach(game);
            game.RunUntil(() => screen.IsShown("Tour/Card"));
            game.Run(0.5f);
            Assert.StartsWith("STEP 1", screen.Read("Tour/StepText"));
            foreach (var press in route.Presses.Take(quitAt)) game.ChooseByKeys(press);

            if (quitAt < route.Presses.Length)
            {
                Disturb(game, screen, route.Presses[quitAt]);
                // Leaving the round disposes of the game, which is the quitting that the next
                // round has to survive.
                continue;
            }
            game.RunUntil(() => game.Data.IsTutorialCompleted(tour), seconds: 2);
            Assert.Equal(
                (GemsAtFirst + FirstTimes.GemsOf(tour), false), (game.Data.CurrentGem, screen.IsShown("Tour/Card")));
            Assert.Equal(FirstTimes.TourIds.Order(), Routes.Keys.Order());
        }
    }

    [Theory]
    [MemberData(nameof(Tours))]
    public void AtNoStepDoesAnythingActThatTheGuideDoesNotAskFor(string tour)
    {
        var route = Routes[tour];
        using var game = new GameHost("Code", record => Owe(record, tour)).WaitFor(ESceneType.CodeScene);
        var screen = new ScreenDriver(game);
        route.Reach(game);
        game.RunUntil(() => screen.IsShown("Tour/Card"));
        List<string> acted = [];
        Screens.Clicked += control => acted.Add(control.Object.Name);
        foreach (var press in route.Presses)
        {
            game.Run(1.1f);
            var (words, modal) = (screen.Read("Tour/HeaderText"), Screens.TopModal);
            // None of these keys may change the heading or the topmost panel at any step. The key
            // that acts is tried only where a deed is asked for, since it would pass a step that
            // waits for a tap.
            foreach (var key in (Key[])[GameKeys.Give, GameKeys.Shop, Key.Escape]) game.Tap(key);
            if (press != Tap) game.Tap(GameKeys.Take);
            var lit = World.First<TutorialSpotlightOverlay>()!.SpotlightTarget!;
            var shown = screen.All<Control>().Where(control => control.Object.Name != Tap).ToList();
            // At a step that waits for a tap, a click anywhere would end it, so the controls
            // outside the light are clicked only at the others.
            foreach (var control in shown.Where(control => press != Tap && !control.ScreenRect.Overlaps(lit.ScreenRect)))
                game.Click(control.ScreenCenter);
            Assert.Equal((words, modal), (screen.Read("Tour/HeaderText"), Screens.TopModal));
            Assert.Empty(acted);

            // Aims the tap at a control under the light, or at the light itself if there is none,
            // to show that the tap ends the step and the control beneath does not act.
            if (press == Tap)
                game.Click((shown.Find(control => lit.ScreenRect.Contains(control.ScreenCenter)) ?? lit).ScreenCenter);
            else screen.Press(press);
            // The log holds names without their paths, so "TrainingPanel/BackButton" is compared
            // as "BackButton".
            Assert.Equal([press.Split('/')[^1]], acted);
            acted.Clear();
        }
        game.RunUntil(() => game.Data.IsTutorialCompleted(tour), seconds: 3);
    }

    static void Owe(SaveData record, string tour)
    {
        record.SkipTo(Routes[tour].Flights + 1);
        // Marks the tours as known first and then takes out the one under test, so that no other
        // gets in its way.
        record.KnowTheTours().CompletedTutorialIds.Remove(tour);
        (record.Gem, record.MovementTutorialCompleted) = (GemsAtFirst, 1);
    }

    /// <summary>
    /// Expects Escape and each window size to leave the heading as it was and the next control
    /// within reach. The card must lie wholly inside the window and clear of that control; the
    /// layer that takes taps is exempt.
    /// </summary>
    static void Disturb(GameHost game, ScreenDriver screen, string next)
    {
        var words = screen.Read("Tour/HeaderText");
        game.Run(0.7f);
        game.Tap(Key.Escape);
        foreach (var window in Windows)
        {
            game.World.ScreenSize = window;
            game.Run(0.2f);
            var (card, wanted) = (screen.Find<Element>("Tour/Card").ScreenRect, screen.Find<Control>(next));
            Assert.Equal((words, true), (screen.Read("Tour/HeaderText"), screen.CanPress(wanted)));
            Assert.True(card.Min.X > 0 && card.Min.Y > 0 && Vector2.LessThanAll(card.Max, window), $"{words}: {card}");
            Assert.True(next == Tap || !card.Overlaps(wanted.ScreenRect), $"'{words}' covers {next}.");
            // Without a spotlight or a target there is no light to measure.
            if (World.First<TutorialSpotlightOverlay>() is not { SpotlightTarget.ScreenRect: var lit }) continue;
            // A light that fills the window has no ring to fit in. Any other must keep its room:
            // at 1280 by 720 it has to lie between 12 and 1268 across and 12 and 708 down.
            var isAllLit = (lit.Min, lit.Max) == (Vector2.Zero, window);
            Assert.True(
                isAllLit || Vector2.GreaterThanAll(lit.Min, RoomForRing) && Vector2.LessThanAll(lit.Max, window - RoomForRing),
                $"'{words}' lights {lit} in a window of {window}.");
        }
    }

    /// <summary>
    /// Page 0 needs only the tight budget, as the tour there covers the ordering itself. For page 1
    /// the cheapest order is placed and the next button pressed once, for page 2 twice.
    /// </summary>
    static void OrderUpTo(GameHost game, int page)
    {
        game.GoTo(ESceneType.GameLevel);
        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        game.Run(0.5f);
        if (page == 0) BriefingTourTests.AllowOnlyThePlainestNapkin(game);
        if (page == 0) return;
        foreach (var press in CheapestOrder.Concat(Enumerable.Repeat("Briefing/NextButton", page))) game.Choose(press);
    }

    static void StepUpToTheMirror(GameHost game)
    {
        game.GoTo(ESceneType.CharacterRoom);
        EventManager.Trigger(new MirrorInteracted(Activated: true));
        game.Run(1);
    }

    static void TakeTheTablet(GameHost game)
    {
        game.GoTo(ESceneType.CharacterRoom);
        EventManager.Trigger(new TabletInteracted(Activated: true));
    }

    /// <summary>
    /// The tours of the cities begin behind the play button, so the tablet is taken first and the
    /// button awaited.
    /// </summary>
    static void PressPlay(GameHost game)
    {
        TakeTheTablet(game);
        game.RunUntil(() => new ScreenDriver(game).CanPress("PlayButton"));
        game.ChooseByKeys("PlayButton");
    }

    /// <summary>After how many flights a tour comes, how to get there, and what ends each step.</summary>
    sealed record Route(int Flights, Action<GameHost> Reach, string[] Presses);
}

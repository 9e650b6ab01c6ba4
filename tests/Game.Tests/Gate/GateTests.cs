/*
 * Plays the boarding gate: travellers queue, the player takes a pass and approves or denies it,
 * and approved passes become points when the flight begins. Most tests start with AtTheGate, which
 * skips to a flight and waits for the airport scene. TakePass must come before each answer,
 * because the buttons work only while a pass is open. The queue and the points are read from the
 * managers' current instances, so a host must be running first.
 */
using Engine.Figures;
using Engine.Interface;
using Engine.Picture;
using Engine.Ways;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Gate;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Gate;

public class GateTests
{
    static AirportManager Queue => AirportManager.Instance;

    static int PointsForAPass => SatisfactionManager.Instance.GetSatisfactionValue(SatisfactionType.ApproveTicket);

    static int Points => FlightEndSummaryTracker.Instance.GetSatisfactionProgress().Score;

    [Theory]
    [InlineData("Approve Approve Approve Approve Approve Approve", 6)]
    [InlineData("Deny Approve Deny Deny Deny Deny", 1)]
    public void EveryApprovedPassIsOnTheBarWhenTheFlightBegins(string answers, int approved)
    {
        using var game = AtTheGate();
        var screen = new ScreenDriver(game);
        Assert.Contains("Check 6 boarding passes", screen.Texts);

        // One word answers one traveller, so six words empty the queue and the flight follows by
        // itself.
        foreach (var answer in answers.Split(' '))
        {
            TakePass(game);
            // The buttons do not take a press at once after the pass is taken, so the test waits
            // for the one it needs.
            game.RunUntil(() => screen.CanPress(answer));
            screen.Press(answer);
        }
        game.WaitFor(ESceneType.GameLevel).Run(1.5f);

        Assert.Equal(approved * PointsForAPass, Points);
        Assert.False(InputLocks.IsLocked(Controls.Feet));
    }

    /// <summary>
    /// The seconds run from the decision until the traveller leaves the queue, and side is the sign
    /// of Z on the way out.
    /// </summary>
    [Theory]
    [InlineData("Approve", 1.45f, 1)]
    [InlineData("Deny", 0.575f, -1)]
    public void APassTakesOneDecisionOnceItLiesStillAndItsOwnerLeavesThatWay(string answer, float seconds, int side)
    {
        using var game = AtTheGate();
        var (screen, head) = (new ScreenDriver(game), Queue.Waiting[0]);
        // Read before the decision, which makes the traveller faster by 0.2.
        var speed = head.Object.Require<Walker>().Speed;
        TakePass(game);
        game.Run(0.45f);
        // After 0.45 seconds the pass still refuses both answers; after 0.6 in all it must take
        // one.
        Assert.False(screen.CanPress("Approve") || screen.CanPress("Deny"));
        Assert.True(InputLocks.IsLocked(Controls.Eyes) && InputLocks.IsLocked(Controls.Hands));
        game.Run(0.15f);
        Legibility.AssertHolds(screen);

        screen.Find<Button>(answer).Click();
        var decidedAt = Clock.Time;
        // A second click that must change nothing. In the Deny case it would otherwise send the
        // traveller through the other way and earn points.
        screen.Find<Button>("Approve").Click();
        game.RunUntil(() => Queue.Waiting.Count == 5);
        Assert.Equal(seconds, Clock.Time - decidedAt, 0.05f);
        Assert.Equal(speed + 0.2f, head.Object.Require<Walker>().Speed, 0.001f);

        // The next pass lies open while the first traveller arrives, and must still take its decision.
        TakePass(game);
        var last = Vector3.Zero;
        // The condition also notes the position on each check, so that last holds where the
        // traveller was shortly before vanishing. The comparison with zero is there only to make
        // the assignment part of the condition.
        game.RunUntil(() => !head.IsAlive() || (last = head.Object.Position) == Vector3.Zero, seconds: 15);
        // With side 1 the last Z must be above 5, with side -1 below -5.
        Assert.True(last.Z * side > 5, $"{last}");
        screen.Press("Deny");
        game.RunUntil(() => Queue.Waiting.Count == 4);

        game.GoTo(ESceneType.GameLevel);
        // The second pass was denied, so the points can come only from the first.
        Assert.Equal(answer == "Approve" ? PointsForAPass : 0, Points);
    }

    [Theory]
    [InlineData("Approve", true, "Tick", "delighted", "Napkin")]
    [InlineData("Deny", false, "Tick", "worried", "ScratchCardBad")]
    [InlineData("Approve", false, "Cross", "delighted", "Napkin")]
    [InlineData("Deny", true, "Cross", "worried", "ScratchCardBad")]
    public void ASignTellsWhetherThePassWasJudgedRightlyAndTheTravellerIsGladToBoardAndSorryNotTo(
        string answer, bool isRightPass, string sign, string face, string line)
    {
        using var game = AtTheGate();
        var (screen, figure) = (new ScreenDriver(game), Queue.Waiting[0].Object.Require<Figure>());
        // Listening begins before the decision, so the traveller's line is sure to fall into it.
        var heard = MixMeter.Start();
        TakePass(game);
        // Init is repeated on the open pass until it is right or wrong as the case demands, so the
        // outcome does not hang on chance.
        var ticket = TicketUIService.Instance.ActiveTicket!;
        while (ticket.Pass!.IsForThisFlight != isRightPass) ticket.Init("Ada");

        game.RunUntil(() => screen.CanPress(answer));
        screen.Press(answer);
        game.RunUntil(() => Queue.Waiting.Count == 5);

        Assert.Equal(face, figure.PassingExpression);
        var signs = figure.Object.GetInChildren<HumanEmojiController>()!.Object.Children;
        Assert.Equal(sign, Assert.Single(signs, shown => shown.IsActive).Name);
        // A clip started at volume zero would not be heard and does not count.
        Assert.Contains(heard.Starts, start => start.Source.Clip.Name.Contains(line) && start.Source.Volume > 0);
    }

    [Fact]
    public void AboutOnePassInTenNamesAWrongCityAtOneEndAndAllAgreeOtherwise()
    {
        using var game = AtTheGate();
        var truth = PassTexts.Of(game.Data.GetCurrentFlightRoute());

        var passes = Enumerable.Range(0, 2000).Select(_ => PassTexts.Issue("Ada")).ToList();

        // Each end is expected to be wrong on about 100 of 2000 passes, 5 % each and so one in ten
        // together. The bounds lie about three standard deviations away, which makes a chance
        // failure rare.
        Assert.InRange(passes.Count(pass => pass.From != truth.From), 70, 130);
        Assert.InRange(passes.Count(pass => pass.To != truth.To), 70, 130);
        Assert.DoesNotContain(passes, pass => pass.From != truth.From && pass.To != truth.To);
        // Rows run from 1 to 10 with seats A to F, gates from A1 to D30, and hours from 07 to 17,
        // as in "7C B12 09:35" after the flight.
        Assert.All(passes, pass => Assert.Matches(
            $@"^{truth.Flight} ([1-9]|10)[A-F] [A-D]([1-9]|[12]\d|30) (0[7-9]|1[0-7]):[0-5]\d$",
            $"{pass.Flight} {pass.Seat} {pass.Gate} {pass.Time}"));
        Assert.Single(passes.Select(pass => (pass.Gate, pass.Time)).Distinct());
        // Ten rows of six seats make 60, so no seat may come twice until each has been given out.
        Assert.Distinct(passes.Take(60).Select(pass => pass.Seat));
        Assert.Equal(6, Queue.Waiting.Select(traveller => traveller.GetTicketPassengerName()).Distinct().Count());
    }

    [Theory]
    [InlineData(4, "(0[7-9]|1[0-7])")]
    [InlineData(12, "(18|19|20)")]
    [InlineData(14, "(21|22|23)")]
    public void TheGateHasTheSkyOfItsFlightAndPassesNameAnHourThatFits(int flight, string hours)
    {
        using var game = AtTheGate(flight);

        var sky = LevelManager.Instance.ActiveLevel!.Sky;
        // A level that names no sky of its own gets SkyDay.
        Assert.Equal(sky ?? Content.Asset<Sky>("SkyDay"), World.First<HallLight>()!.Object.Require<Lighting>().Sky);
        Assert.Matches($"^{hours}:", PassTexts.Issue("Ada").Time);
    }

    /// <summary>
    /// The first change points the container at an object without travellers, the second takes away
    /// the place where they appear. Either way no pass can be judged.
    /// </summary>
    [Theory]
    [InlineData("""{ "Queue": { "AirportManager": { "npcContainer": "Head" } } }""", "no NpcPassenger children")]
    [InlineData("""{ "Queue": { "AirportManager": { "npcSpawnStart": null } } }""", "npcSpawnStart is not assigned")]
    public void AGateWithoutAQueueComplainsAndLeadsOnToTheFlight(string change, string complaint)
    {
        using var game = new GameHost("Airport", Prepare, files: ("scenes/Airport/Broken.json", change));

        game.WaitFor(ESceneType.GameLevel);

        game.ExpectError(complaint);
    }

    [Fact]
    public void EndedByATesterTheWorkLeadsOnToTheFlight()
    {
        using var game = AtTheGate();

        // Ends the task with no pass judged, so there must be no points, and no lock may outlast
        // the gate.
        TaskRunner.Instance.CompleteAllActiveTasks(failed: false);
        game.WaitFor(ESceneType.GameLevel).Run(1.5f);

        Assert.Equal(0, Points);
        Assert.False(InputLocks.IsLocked(Controls.Feet | Controls.Eyes | Controls.Hands));
    }

    [Fact]
    public void AfterALandingTheWindowShowsTheCityOfTheGate()
    {
        using var game = AtTheGate();
        // Set before the airport is loaded again, so that the scene starts as one after a landing.
        game.Data.SetLandingPhaseStarted(true);
        game.GoTo(ESceneType.Airport);
        game.Run(1);

        var route = game.Data.GetCurrentFlightRoute();
        // Were both cities the same, the check below could not tell the right panorama from the
        // wrong one.
        Assert.NotEqual(route.Origin, route.Target);
        Assert.Same(
            PanaromicController.PanoramaOf(route.Origin),
            World.First<PanaromicController>()!.Object.Require<MeshRenderer>().Texture);
    }

    [Fact]
    public void KilledAtTheGateTheNextStartComesByItAgainAndCountsNoPassTwice()
    {
        using TemporaryFolder data = new(), left = new();
        using (var game = new GameHost(prepare: Prepare, dataFolder: data.Path))
        {
            var player = new TestPlayer(game);
            player.ChooseRoute(buys: false);
            player.FlyUntil(() => Queue.Waiting.Count == 2);
            // Copied while the first game still runs, with four of six passes judged. The second
            // game thus finds what was saved by then, and nothing that closing might add.
            data.CopyTo(left.Path);
        }

        using var again = new GameHost(dataFolder: left.Path);
        var second = new TestPlayer(again);
        second.ChooseRoute(buys: false);
        second.FlyUntil(() => again.Arrivals.Contains(ESceneType.GameLevel));
        again.Run(1);

        Assert.Contains(ESceneType.Airport, again.Arrivals);
        // Six passes are the most one queue can give. Four kept from the first run and six more
        // from the second would exceed that.
        Assert.InRange(Points, PointsForAPass, 6 * PointsForAPass);
    }

    static void Prepare(SaveData record)
    {
        record.SkipTo(4);
        record.CompletedTutorialIds.Add("GateTutorialCompleted");
    }

    static GameHost AtTheGate(int flight = 4)
    {
        var game = new GameHost("Airport", record =>
        {
            Prepare(record);
            // Comes after Prepare, which skips to flight 4, so the flight asked for here has the
            // last word.
            record.SkipTo(flight);
        }).WaitFor(ESceneType.Airport);
        game.Run(1);
        return game;
    }

    /// <summary>Whoever steps up stands under the crosshair, so the key alone will do.</summary>
    static void TakePass(GameHost game)
    {
        // An open pass locks the hands, so the key waits until the one before is dealt with and
        // the next traveller is in reach.
        game.RunUntil(() => Interactor.Instance.Current is NPCAirport && !InputLocks.IsLocked(Controls.Hands));
        game.Tap(GameKeys.Take);
    }
}

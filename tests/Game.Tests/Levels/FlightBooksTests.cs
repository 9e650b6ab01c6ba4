/*
 * Checks the books of a flight: satisfaction points, the tip they earn, the rows of the summary
 * and the earnings. The cases feed events into Data and Books and read the outcome back from a
 * snapshot, with the point values fixed by Points so that each sum can be worked out by hand.
 * Setting the task progress to 1 stands for the end of the flight, and that is when misses nobody
 * charged for are added and rows split into earned and lost.
 */
using Sunmerra.App;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Progress;
using static Sunmerra.Core.SatisfactionType;

namespace Tests.Levels;

public sealed class FlightBooksTests : IDisposable
{
    /// <summary>
    /// Haggling is worth 0 and no entry has an icon; the start-up check at the end relies on both
    /// gaps.
    /// </summary>
    static readonly (string, string) Points = ("catalogs/satisfaction.assets.json", """
        { "SatisfactionSettings": { "type": "SatisfactionSettings", "satisfactionValues": {
          "Greeting": { "value": 5 }, "SeatBelt": { "value": 40 }, "ExtinguishFire": { "value": 20 },
          "ApproveTicket": { "value": 4 }, "Haggling": { "value": 0 },
          "ServeWaterTap": { "value": 2 }, "ServeWaterBottled": { "value": 3 }, "ServeWaterGlacial": { "value": 7 }
        } } }
        """);

    /// <summary>
    /// xUnit makes a new instance of the class for each case, so each gets its own host and no
    /// points carry over.
    /// </summary>
    readonly GameHost game = GameHost.WithManagers(Points);

    // A level that leaves the bar's end to the tasks.
    public FlightBooksTests() => LevelManager.Instance.Database.Levels[0] = new LevelSO { SceneName = "Cabin" };

    static FlightEndSummaryTracker Books => FlightEndSummaryTracker.Instance;

    static IEnumerable<(string, int)> Rows =>
        Books.GetSnapshot().SatisfactionLines.Select(line => (line.Key, line.Value));

    DataManager Data => game.Data;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The tip steps up at 75 and at 99. The fraction of the pay goes before the tip is applied:
    /// 1000.4 + 234 counts as 1234, and 1234 x 1.5 = 1851.
    /// </summary>
    [Theory]
    [InlineData(120, 1.5f, 1851)]
    [InlineData(99, 1.5f, 1851)]
    [InlineData(98, 1.2f, 1480.8f)]
    [InlineData(75, 1.2f, 1480.8f)]
    [InlineData(74, 1, 1234)]
    [InlineData(-10, 1, 1234)]
    public void TheScoreOutOfAHundredDecidesTheTip(int score, float tip, float total)
    {
        Books.InitializeSatisfactionProgress(0, 0, authoredMaximum: 100);
        Data.UpdateSatisfaction(score);
        Books.RecordBaseRewards(1000.4f, 234, 0);

        var snapshot = Books.GetSnapshot();

        Assert.Equal((tip, total), (snapshot.TipMultiplier, snapshot.FinalTotal));
    }

    [Fact]
    public void FourGreetedOfSixAreChargedTwoMissesOnce()
    {
        Data.Score.Plan([Greeting], [Greeting], authoredMax: 0);
        Data.Score.MakePossible(Greeting);
        Data.BeginSatisfactionOpportunity(Greeting, 6);
        for (var i = 0; i < 4; i++)
            Data.UpdateSatisfaction(Greeting);

        Data.EndSatisfactionOpportunity(Greeting, applyMissPenalty: true);
        // Closing the same opportunity again must not charge the two misses a second time.
        Data.EndSatisfactionOpportunity(Greeting, applyMissPenalty: true);
        Books.SetFlightTaskProgress(1);

        Assert.Equal(2, Data.GetTaskFlowSatisfactionDataView().FailCounts[Greeting]);
        // Four greetings at 5 earn 20 and two misses cost 3 each. The maximum counts all six
        // passengers: 6 x 5 = 30.
        Assert.Equal([("Greeting__Earned", 20), ("Greeting__Lost", -6)], Rows);
        Assert.Equal(30, Books.GetSnapshot().SatisfactionScoreDisplayMax);
    }

    [Fact]
    public void PassengersNobodyChargedForAreMissedOnlyOnceTheFlightIsOver()
    {
        Data.BeginSatisfactionOpportunity(Greeting, 3);
        Data.UpdateSatisfaction(Greeting);
        Data.EndSatisfactionOpportunity(Greeting, applyMissPenalty: false);
        // Without the penalty the two passengers left over cost nothing yet, and the row keeps its
        // plain key.
        Assert.Equal([("Greeting", 5)], Rows);

        Books.SetFlightTaskProgress(1);
        Assert.Equal([("Greeting__Earned", 5), ("Greeting__Lost", -6)], Rows);
    }

    [Fact]
    public void WhatATaskScoresAsAWholeIsNotScoredAgainByEachInteraction()
    {
        Data.Score.Plan([SeatBelt, ExtinguishFire], [], authoredMax: 0);

        // The belt is planned as a task's score, so this interaction adds nothing and the row ends
        // at 40, not 80. The fire is planned too, yet its interaction does count.
        Data.UpdateSatisfaction(SeatBelt, SatisfactionRecordSource.Interaction);
        Data.UpdateSatisfaction(ExtinguishFire, SatisfactionRecordSource.Interaction);
        Data.UpdateSatisfactionByTypeCount(SeatBelt, 1);

        Assert.Equal([("ExtinguishFire", 20), ("SeatBelt", 40)], Rows);
    }

    [Fact]
    public void ServingsAreOneRowMeasuredAgainstTheFinestTier()
    {
        Data.UpdateSatisfactionByTypeCount(ServeWaterTap, 2);
        Data.UpdateSatisfactionByTypeCount(ServeWaterGlacial, 1);

        // The three servings share the row of the lowest tier, where 6 equals 3 x 2. The maximum
        // takes the finest tier for each: 3 x 7 = 21.
        Assert.Equal([("ServeWaterTap", 6)], Rows);
        Assert.Equal(21, Books.GetSnapshot().SatisfactionScoreDisplayMax);
    }

    [Fact]
    public void TheBarsFloorMeltsToTheTrueMaximumOverTheFlight()
    {
        var shown = new List<int>();
        // Subscribed before the plan is made, because planning already reports the first of the
        // five values.
        Books.SatisfactionProgressChanged += progress => shown.Add(progress.DisplayMax);

        Data.Score.Plan([SeatBelt], [SeatBelt, SeatBelt], authoredMax: 0);
        Data.Score.MakePossible(SeatBelt);
        Data.Score.MakePossible(SeatBelt);
        Books.SetFlightTaskProgress(0.5f);
        Books.SetFlightTaskProgress(1);

        // Two belts at 40 make a true maximum of 80. The bar starts at 120, stands halfway at 100
        // when half the tasks are done, and reaches 80 at the end.
        Assert.Equal([120, 120, 120, 100, 80], shown);
    }

    [Fact]
    public void EarningsJoinByNameAndAreListedLargestFirst()
    {
        const EarningRowHighlightType request = EarningRowHighlightType.SpecialRequest;
        Books.RecordEarningEvent(EarningType.SpecialRequests, "Coffee", 5, request);
        Books.RecordEarningEvent(EarningType.SpecialRequests, "coffee", 5, request);
        Books.RecordEarningEvent(EarningType.SpecialRequests, "BabyBlanket", 10, request);
        Books.RecordEarningEvent(EarningType.FoodSales, "Nothing", 0);
        Books.RecordBaseRewards(300, 0, 0);
        Books.ApplyRewardedBonus(20);
        // A repeated bonus is ignored, so its row stays at 20.
        Books.ApplyRewardedBonus(20);

        var snapshot = Books.GetSnapshot();

        // The two spellings of coffee add up to one row of 10, and the sale of 0 leaves none. Rows
        // of equal value stand in order of name here, although Coffee was recorded first.
        Assert.Equal(
            [("Base Salary", 300), ("Rewarded Bonus", 20), ("Baby Blanket", 10), ("Coffee", 10)],
            snapshot.EarningLines.Select(line => (line.Label, line.Value)));
        // Special sales are the requests and the bonus, 10 + 10 + 20 = 40, and with the salary of
        // 300 the total is 340.
        Assert.Equal((10, 40, 340), (snapshot.CoffeeSales, snapshot.SpecialSales, snapshot.FinalTotal));

        Books.ResetForNewFlight();
        Assert.Empty(Books.GetSnapshot().EarningLines);
    }

    [Fact]
    public void TicketsCountOnceAndOnlyFromTheLastVisitToTheGate()
    {
        // Approved before the airport became the current scene, so this ticket is dropped: 2 x 4 =
        // 8 remain.
        Data.RegisterAirportTicketApproved();
        Data.SetCurrentSceneType(ESceneType.Airport);
        Data.RegisterAirportTicketApproved();
        Data.RegisterAirportTicketApproved();

        Data.ApplyPendingAirportTicketSatisfactionAtFlightStart();
        // The first call uses up the pending tickets, so this one adds nothing.
        Data.ApplyPendingAirportTicketSatisfactionAtFlightStart();

        Assert.Equal([("ApproveTicket", 8)], Rows);
    }

    [Fact]
    public void TheStartUpCheckNamesEveryGapInTheTableOfPoints()
    {
        using var folder = new TemporaryFolder();
        var options = TestHost.Options(folder, Points) with { Types = WholeGame.Types };

        var problems = ContentCheck.Run(options).Where(problem => problem.Object == "SatisfactionSettings").ToList();

        // One problem for each scored type: those with points lack an icon, and Haggling is
        // reported for its points alone.
        Assert.Equal(SatisfactionSettings.ScoredTypes.Count(), problems.Count);
        Assert.Contains("needs points", problems.Single(problem => problem.Field == "Haggling").Message);
        Assert.Contains("needs an icon", problems.Single(problem => problem.Field == "Greeting").Message);
    }
}

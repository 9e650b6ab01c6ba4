/*
 * Plays modelled careers and checks that jobs, new cities, stars and things to save for come at
 * the intended pace. A game with the Code scene is started before each ModelCareer and stays open
 * while it runs. Flights then alternate with spending: Fly returns a row of the sheet, and Spend
 * follows before the next flight.
 */
using Balance;
using Sunmerra.Core;

namespace Tests.Progress;

/// <summary>What the balance sheet must show; dotnet run --project tools/Balance prints it whole.</summary>
public class BalanceTests
{
    const int Flights = 44;

    /// <summary>Flights in a row to cities already seen. More would be one long route to and fro.</summary>
    const int MostRepeats = 3;

    [Theory]
    [InlineData(Habits.OnlyFlies)]
    [InlineData(Habits.ComesDaily)]
    public void WithoutAdsAJobLastsAFewFlightsNewCitiesKeepComingAndTheBudgetIsEnough(Habits habits)
    {
        var rows = Play(habits);

        // The last job is left out because the sheet ends in the middle of it, so its count of
        // flights may be too low.
        var jobs = rows.GroupBy(row => row.Job).SkipLast(1).Select(job => job.Count()).ToList();
        Assert.All(jobs, flights => Assert.InRange(flights, 3, 5));
        Assert.InRange(jobs.Average(), 3, 4);
        Assert.InRange(rows.Take(8).Count(row => row.IsNewCity), 4, 8);
        // Each window holds four rows, one more than the allowed repeats. With 44 flights the last
        // window starts at 40 and covers rows 40 to 43.
        Assert.All(Enumerable.Range(0, Flights - MostRepeats), first =>
            Assert.Contains(rows[first..(first + MostRepeats + 1)], row => row.IsNewCity));
        // One star is enough up to flight 4; from flight 5 on it takes two.
        Assert.All(rows, row => Assert.InRange(row.Stars, row.Flight > 4 ? 2 : 1, 3));
    }

    [Fact]
    public void AdsSpeedACareerUpButLessThanTwice()
    {
        var (without, with) = (Play(Habits.OnlyFlies), Play(Habits.WatchesEveryAd));

        var sameJobAt = with.First(row => row.Job.Name == without[^1].Job.Name).Flight;
        // In whole numbers the range is 22 to 39 flights, for a job that takes up to 44 without
        // ads.
        Assert.InRange(sameJobAt, Flights / 2, Flights * 9 / 10);
    }

    [Fact]
    public void WhoWatchesEveryAdHasSomethingToSaveForUntilTheLastJobButOne()
    {
        using var game = new GameHost("Code").WaitFor(ESceneType.CodeScene);
        var career = new ModelCareer(Habits.WatchesEveryAd);

        while (career.Fly().Job != game.Data.GetAllAirlines()[^2])
        {
            career.Spend();
            Assert.InRange(game.Data.CurrentMoney, 0, career.LeftToBuy);
        }
    }

    [Theory]
    [InlineData(Habits.OnlyFlies)]
    [InlineData(Habits.ComesDaily)]
    [InlineData(Habits.WatchesEveryAd)]
    public void ForFiftyFlightsTheNextThingToSaveForIsAtMostSixFlightsAway(Habits habits)
    {
        using var game = new GameHost("Code").WaitFor(ESceneType.CodeScene);
        var career = new ModelCareer(habits);

        while (career.Fly().Flight < 50)
        {
            career.Spend();
            // Having no goal counts as endlessly far away, so it fails the range instead of
            // slipping through.
            Assert.InRange(career.Goal?.Flights ?? float.MaxValue, 0, 6);
        }
    }

    static List<SheetRow> Play(Habits habits)
    {
        using var game = new GameHost("Code").WaitFor(ESceneType.CodeScene);
        var (career, rows) = (new ModelCareer(habits), new List<SheetRow>());
        while (rows.Count < Flights)
        {
            rows.Add(career.Fly());
            career.Spend();
        }
        return rows;
    }
}

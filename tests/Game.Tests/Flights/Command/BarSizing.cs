using Sunmerra.Books;

namespace Tests.Flights;

/// <summary>Finds a level's satisfaction potential by flying it, and writes it into the level's file.</summary>
static class BarSizing
{
    /// <summary>Celebrities get the finest supplies anyway, so a faultless flight must fill their bar.</summary>
    const float FinestShare = 1.04f;

    /// <summary>False if a flight failed, or no bar can tell good supplies from plain ones.</summary>
    public static bool Size(FlyRequest asked, int flight)
    {
        var potential = asked.TakesCelebrities
            ? new TrialFlight(asked, flight).Fly() / FinestShare
            : BestTipsScore(asked, flight) / FlightEndSummaryTracker.TipTier3Normalized;
        if (potential is not { } found) return false;

        var level = asked.TakesCelebrities ? ShippedFlights.CelebrityLevel : ShippedFlights.LevelOf(flight);
        FlightFiles.WritePotential(level.Name, Maths.RoundToInt(found));
        Console.WriteLine($"{level.Name} has the potential {found:0} now.");
        return true;
    }

    /// <summary>
    /// Half-way from the best plain score to the worst good one, in as many rounds of the loop as its windows need to
    /// show all that they have.
    /// </summary>
    static float? BestTipsScore(FlyRequest asked, int flight)
    {
        var turns = ShippedFlights.LevelOf(flight).TaskFlow.PlacementWindows
            .Select(window => window!.CandidateBundles.Length).Append(1).Max();
        var rounds = Enumerable.Range(0, ShippedFlights.Loops(flight) ? turns : 1)
            .Select(round => flight + round * ShippedFlights.LoopLength).ToList();
        var (plain, good) = (Scores(stars: 1), Scores(stars: 2));
        if (plain.Contains(null) || good.Contains(null)) return null;

        Console.WriteLine($"One star scores up to {plain.Max()}, two stars from {good.Min()}.");
        return plain.Max() < good.Min() ? (plain.Max() + good.Min()) / 2f : null;

        List<int?> Scores(int stars) =>
            [.. rounds.Select(number => new TrialFlight(asked with { Stars = stars }, number).Fly())];
    }
}

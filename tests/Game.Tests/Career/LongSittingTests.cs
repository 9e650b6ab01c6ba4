using Tests.Flights;

namespace Tests.Career;

/// <summary>It weighs the whole process, so it runs only when asked for, and alone: see docs/test-player.md.</summary>
public class LongSittingTests
{
    const int Flights = 30;
    const double Megabyte = 1 << 20;

    /// <summary>What is loaded once stays loaded, and the first round of the flights has loaded everything.</summary>
    [Fact(Explicit = true)]
    public void MemoryIsLevelOverThirtyFlights()
    {
        using var game = new GameHost();
        var player = new TestPlayer(game);
        List<double> megabytes = [];
        for (var flight = 1; flight <= Flights; flight++)
        {
            if (flight > 1) player.ChooseRoute(buys: false);
            player.Fly();
            player.Collect();
            game.Logged.RemoveAll(entry => entry.Severity < Severity.Error);
            megabytes.Add(GC.GetTotalMemory(forceFullCollection: true) / Megabyte);
            Console.WriteLine($"After flight {flight}: {megabytes[^1]:0.0} MB");
        }

        var afterTheFirstRound = megabytes[ShippedFlights.Count - 1];
        Assert.InRange(megabytes[^1], 0, afterTheFirstRound * 1.05);
    }
}

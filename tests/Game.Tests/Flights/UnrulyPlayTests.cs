using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>
/// No way of playing may strand the player or change the pay. UNRULY in the environment names the seeds to try, as in
/// UNRULY=1-200. Seeds go through the flights in turn, every second round rich; those above 100 fly twice.
/// </summary>
public class UnrulyPlayTests(ITestOutputHelper output)
{
    public static TheoryData<int> Seeds => SeedRange.From("UNRULY", usual: 2);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AnUnrulyPlayerFinishesEachFlightAndIsPaidOnce(int seed)
    {
        var (round, index) = Math.DivRem(seed - 1, ShippedFlights.Count);
        var (first, isRich, flights) = (index + 1, round % 2 == 1, seed > 100 ? 2 : 1);
        using var game = new GameHost(prepare: Prepare, seed: seed);
        var player = new UnrulyPlayer(game, seed);
        try
        {
            player.GetAboard();
            for (var flight = first; flight < first + flights; flight++)
            {
                var owed = player.Fly();
                player.Collect();

                // With gems, mischief may have bought a better tip.
                if (!isRich) Assert.Equal(owed, game.Data.CurrentMoney, tolerance: 1);

                var paid = game.Data.CurrentMoney;
                player.GetAboard();
                Assert.InRange(game.Data.CurrentMoney, 0, paid);
                Assert.Equal(flight + 1, game.Data.SceneLevel);
            }
            Assert.DoesNotContain(game.Logged, entry => entry.Severity == Severity.Warning);
        }
        catch (Exception failure)
        {
            // Errors in the log fail the test as the game ends, and would hide this failure.
            output.WriteLine($"{failure.Message}\n{player.Diary}");
            throw;
        }

        void Prepare(SaveData record)
        {
            record.SkipTo(first);
            if (isRich) (record.Money, record.Gem) = (20_000, 300);
        }
    }
}

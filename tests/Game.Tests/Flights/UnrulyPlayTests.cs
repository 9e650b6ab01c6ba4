using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>
/// No way of playing may strand the player or change the pay. UNRULY in the environment names the seeds to try, as in
/// UNRULY=1-100; a seed's last digit is its flight.
/// </summary>
public class UnrulyPlayTests(ITestOutputHelper output)
{
    public static TheoryData<int> Seeds
    {
        get
        {
            int[] range = [.. (Environment.GetEnvironmentVariable("UNRULY") ?? "2").Split('-').Select(int.Parse)];
            return [.. Enumerable.Range(range[0], range[^1] - range[0] + 1)];
        }
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AnUnrulyPlayerFinishesTheFlightIsPaidOnceAndStartsTheNext(int seed)
    {
        var flight = (seed + 9) % 10 + 1;
        using var game = new GameHost("Cabin", Skip, seed: seed);
        game.RunUntil(() => Scenes.Active.Name == "Cabin");
        var player = new UnrulyPlayer(game, seed);
        try
        {
            player.Fly();
            var owed = game.Data.PresentationBaselineMoney + LevelEndUI.Instance.Settlement!.Snapshot.FinalTotal;
            player.Collect();
            Assert.Equal(owed, game.Data.CurrentMoney, tolerance: 1);
            player.LeaveTheRoom();
            Assert.InRange(game.Data.CurrentMoney, 0, owed + 1);
            Assert.Equal(flight + 1, game.Data.SceneLevel);
        }
        catch (Exception failure)
        {
            // Errors in the log fail the test as the game ends, and would hide this failure.
            output.WriteLine($"{failure.Message}\n{player.Diary}");
            throw;
        }

        void Skip(SaveData record) =>
            (record.SceneLevel, record.PlaythroughCount, record.MovementTutorialCompleted) =
            (flight, flight - 1, flight > 1 ? 1 : 0);
    }
}

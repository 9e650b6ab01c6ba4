using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Flights;

/// <summary>
/// No way of playing may strand the player or change the pay. UNRULY in the environment names the seeds to try, as in
/// UNRULY=1-200. Seeds go through the flights in turn and then through the loop's later rounds, every second one rich;
/// those above 100 fly twice. Two of three quit in their first emergency, and begin that flight anew.
/// </summary>
public class UnrulyPlayTests(ITestOutputHelper output)
{
    /// <summary>Warnings that rightly say that something is left out.</summary>
    static readonly string[] Intended =
    [
        // Mischief has withdrawn consent in the settings.
        "Firebase Consent Status is 'Denied'.",

        // The reports have no name for a coffee.
        $"rv_watched: unmapped rewarded placement '{Consts.RewardedNames.CoffeeRewardedPlacement}'.",

        // Where mischief ends the service, nobody has a drink to spill.
        "RandomPassengerSpillCleaningTask: no spill could be placed, task skipped.",
    ];

    public static TheoryData<int> Seeds => SeedRange.From("UNRULY", usual: 10);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void AnUnrulyPlayerFinishesEachFlightAndIsPaidOnce(int seed)
    {
        var (round, index) = Math.DivRem(seed - 1, ShippedFlights.Count);
        var (first, isRich) = (index + 1, round % 2 == 1);
        if (ShippedFlights.Loops(first)) first += round * ShippedFlights.LoopLength;
        var last = seed > 100 ? first + 1 : first;
        using var data = new TemporaryFolder();

        if (Play(Prepare, quits: seed % 3 != 0) is not { } left) return;
        Play(record => Assert.Equal(left, Standing(record)), quits: false);

        void Prepare(SaveData record)
        {
            record.SkipTo(first);
            if (isRich) (record.Money, record.Gem) = (20_000, 300);
        }

        // Answers how things stood when the player quit, if it did.
        (int, float, int)? Play(Action<SaveData> atTheStart, bool quits)
        {
            using var game = new GameHost(prepare: atTheStart, dataFolder: data.Path, seed: seed);
            var player = new UnrulyPlayer(game, quits ? seed : -seed - 1000) { QuitsInAnEmergency = quits };
            (int, float, int)? standing = null;
            game.InsistingOnACleanLog(Intended, () =>
            {
                try
                {
                    Fly(game, player, last);
                }
                catch (UnrulyPlayer.Quitting)
                {
                    standing = Standing(SaveGameBridge.Data!);
                }
                finally
                {
                    output.WriteLine(player.Diary);
                }
            });
            return standing;
        }
    }

    static (int Flight, float Money, int Gems) Standing(SaveData record) =>
        (record.SceneLevel, record.Money, record.Gem);

    static void Fly(GameHost game, UnrulyPlayer player, int last)
    {
        player.GetAboard();
        for (var flight = game.Data.SceneLevel; flight <= last; flight++)
        {
            player.Fly();
            player.Collect();
            if (!player.HadGifts) Assert.Equal(player.Owed, game.Data.CurrentMoney, tolerance: 2);

            var paid = game.Data.CurrentMoney;
            player.GetAboard();
            if (!player.HadGifts) Assert.InRange(game.Data.CurrentMoney, 0, paid);
            Assert.Equal(flight + 1, game.Data.SceneLevel);
        }
    }
}

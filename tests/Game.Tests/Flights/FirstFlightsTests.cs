/*
 * Plays whole evenings with the test player and checks what remains on disk. The first test
 * records two evenings on one data folder, replays their scripts in the real program on another,
 * and compares the two saves. The second copies the data folder at chosen moments of a flight and
 * starts a new game from each copy, to see that the pay arrives once. SavedRecord makes saves
 * comparable by taking out what depends on the clock.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Platform.Vendors;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Tests.Flights;

/// <summary>
/// The game from end to end. SEEDS=1-20 in the environment asks for more seeds than one. The scripts of what was
/// played, and where there is a screen their pictures, are left in artifacts/flights.
/// </summary>
public class FirstFlightsTests
{
    public static TheoryData<int> Seeds => SeedRange.From("SEEDS", usual: 1);

    [Theory]
    [MemberData(nameof(Seeds))]
    public void ANewPlayerFliesThreeFlightsBuysARouteAndGoesOnInANewProcess(int seed)
    {
        using TemporaryFolder played = new(), replayed = new();
        var evening = new Evening($"seed-{seed}/first-evening", seed, PresetAnswer.Ask);
        var firstEvening = evening.Play(played, (game, player) =>
        {
            FlyAndCollect(player);
            // Counted in the file and not in the running game, so the purchase must have been
            // saved to pass.
            var routes = SavedRecord(played)["unlockedDestinations"]!.AsArray().Count;
            player.ChooseRoute(buys: true);
            FlyAndCollect(player);
            Assert.Equal(routes + 1, SavedRecord(played)["unlockedDestinations"]!.AsArray().Count);
            Assert.Equal(3, game.Data.SceneLevel);
        });
        // The same folder goes on where the first evening left it, in a new game, as after a
        // restart.
        var secondEvening = new Evening($"seed-{seed}/second-evening", seed).Play(played, (game, player) =>
        {
            player.ChooseRoute(buys: false);
            FlyAndCollect(player);
            player.ChooseRoute(buys: false);
            // Stops once somebody has boarded, so the evening ends in the middle of a flight. The
            // level is 4 by then, after three flights collected.
            player.FlyUntil(() => NpcSpawner.Boarded.Count > 0);
            Assert.Equal(4, game.Data.SceneLevel);
        });

        // The order matters: the replays share a folder that starts empty, and the second needs
        // the save that the first leaves. Pictures are drawn for one seed only.
        firstEvening.ReplayInTheRealProgram(replayed, withPictures: seed == 1);
        secondEvening.ReplayInTheRealProgram(replayed, withPictures: seed == 1);
        Assert.Equal(SavedRecord(played).ToString(), SavedRecord(replayed).ToString());
    }

    /// <summary>Files are replaced whole, so a copy of the folder is what a kill at that moment leaves.</summary>
    [Fact]
    public void KilledInFlightOrDuringThePayOutItPaysExactlyOnce()
    {
        using TemporaryFolder data = new(), inFlight = new(), inSummary = new(), afterCollecting = new();
        float pay;
        using (var game = new GameHost(dataFolder: data.Path))
        {
            var player = new TestPlayer(game);
            player.FlyUntil(() => Sunmerra.Cabin.TakeOffSeat.PlayerSeatedForCutscene);
            // Taken before the flight is over, so this copy must come back as flight 1 without
            // money.
            data.CopyTo(inFlight.Path);
            player.Fly();
            // Lets the summary run for a second, so that the copy falls before the player
            // collects.
            game.Run(1);
            data.CopyTo(inSummary.Path);
            player.Collect();
            data.CopyTo(afterCollecting.Path);
            player.PickUpTablet();
            pay = game.Data.CurrentMoney;
        }
        // With a pay of 0 the comparisons below could not tell a payment from none.
        Assert.True(pay > 0);

        using (var game = new GameHost(dataFolder: inFlight.Path).WaitFor(ESceneType.GameLevel))
            Assert.Equal((1, 0f), (game.Data.SceneLevel, game.Data.CurrentMoney));
        // The summary's folder is opened twice: the second game finds what the first one left
        // there and must not pay again.
        foreach (var left in (TemporaryFolder[])[inSummary, inSummary, afterCollecting])
        {
            using var game = new GameHost(dataFolder: left.Path);
            new TestPlayer(game).PickUpTablet();
            Assert.Equal((2, pay), (game.Data.SceneLevel, game.Data.CurrentMoney));
        }
    }

    static void FlyAndCollect(TestPlayer player)
    {
        // Ties the subscription to this call. Several flights are flown in one game, and a
        // listener left over would report a later failure twice.
        using var listening = new Scope();
        EventManager.Subscribe<TaskComplete>(task =>
        {
            if (task.Outcome == TaskOutcome.Failed) Log.Error($"The task '{task.TaskName}' failed.");
        }, listening);
        player.Fly();
        player.Collect();
    }

    static JsonObject SavedRecord(TemporaryFolder data)
    {
        // The save is JSON in Base64. What follows changes only the parsed copy, never the file.
        var record = JsonNode.Parse(Convert.FromBase64String(File.ReadAllText(data.PathOf("save.dat"))))!.AsObject();

        // The real program runs on another date than the tests.
        Assert.True(record.Remove("lastSavedUtcTicks") && record.Remove("serverTimeLastSeenUtc"));
        record["dailyReward"]!["lastKnownServerUnix"] = 0;
        record["dailyTasks"]!["lastKnownServerUnix"] = 0;
        record["dailyTasks"]!["rolledDayNumber"] = 0;
        // The mail is JSON within a string, so its times are cut out as text: "timestamp":170
        // becomes a lone quotation mark. That is no longer valid JSON, but it is only compared.
        record["mailDataJson"] = Regex.Replace($"{record["mailDataJson"]}", @"timestamp\W+\d+", "");
        return record;
    }
}

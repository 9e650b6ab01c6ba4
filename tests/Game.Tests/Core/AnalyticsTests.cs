/*
 * Checks which analytics events reach the journal and with what values. The tests call the static
 * AnalyticsService methods or raise a game event, and then read the journal back through Sent,
 * which turns each event into one line of its values in order. Flight numbers appear with at least
 * three digits, so 3 is written as 003 while 1234 stays as it is.
 */
using Platform.Device;
using Sunmerra.Core;
using static Sunmerra.Core.AnalyticsService;

namespace Tests.Core;

public class AnalyticsTests
{
    [Fact]
    public void AQuestCountsOnceInAFlightAndOnTheGroundOnceForGood()
    {
        using var saves = new TemporaryFolder();
        using (var game = GameHost.WithSaves(saves))
        {
            // A repeat within the same flight is dropped, but flight 3 counts again once 1234 has
            // come between, so four calls give three events.
            foreach (var level in (int[])[3, 3, 1234, 3]) LogQuestComplete(level, 7, "Tea");
            for (var i = 0; i < 2; i++) ReportOnTheGround();
            // What was reported on the ground is remembered in the save. Without this the second
            // game would report it once more.
            game.Data.SavePlayerData();
        }
        using var again = GameHost.WithSaves(saves);
        // The journal covers both games, so a second report from here would show up as an extra
        // line below.
        ReportOnTheGround();
        again.Run(1);

        Assert.Equal(["003 007 Tea", "1234 007 Tea", "003 007 Tea", "001 -001 Tea"], Sent("quest_complete"));
        Assert.Equal(["Tea"], Sent("tutorial_step_completed"));
        // Pins the hash to one value, which string.GetHashCode could not give, as it differs from
        // run to run.
        Assert.Equal(0x1A47E90B, HashString("abc"));

        static void ReportOnTheGround()
        {
            LogQuestCompleteUnordered("Tea");
            LogQuestCompleteUnordered(" ");
            LogTutorialStepCompleted("Tea");
        }
    }

    /// <summary>
    /// The trailing strings are the lines that must be sent, and none means that nothing may be.
    /// ADLADDER is passed over silently, whereas a placement nobody knows also leaves a warning in
    /// the log.
    /// </summary>
    [Theory]
    [InlineData("NOADS30MIN", false, "No Ads meta 001 no_ads_timer 30")]
    [InlineData("WINEADUNLOCK", false, "Special Request in_game 001 Wine")]
    [InlineData("ADLADDER", false)]
    [InlineData("UNHEARD_OF", true)]
    public void AWatchedAdIsReportedByItsPlacement(string placement, bool warns, params string[] reported)
    {
        using var game = GameHost.WithManagers();

        EventManager.Trigger(new RewardedAdSuccess(placement));
        game.Run(1);

        Assert.Equal(reported, Sent("rv_watched"));
        Assert.Equal(warns, game.Logged.Exists(line => line.Message.Contains("unmapped rewarded placement")));
    }

    [Fact]
    public void TheShopIsReportedWithAKnownSourceOrAsUnknown()
    {
        using var game = GameHost.InFlight(2);

        LogStoreOpened(Consts.StoreSources.LevelEnd);
        // A source that is not on the list is still reported, as unknown, and its own text never
        // reaches the journal.
        LogStoreOpened("the lavatory");

        Assert.Equal(["level_end in_game 002", "unknown in_game 002"], Sent("store_opened"));
    }

    /// <summary>The values of each such event in the journal, in one line.</summary>
    public static List<string> Sent(string name) =>
    [
        .. Journal.Read("analytics").Where(line => line.Name == name)
            .Select(line => string.Join(' ', line.Data!.Select(parameter => parameter.Value))),
    ];
}

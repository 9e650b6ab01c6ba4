/*
 * Checks the end of a flight: how score and earnings become pay, when that pay is saved, and how
 * gems or a video raise it. EndFlight prepares the books and raises the event that ends the
 * flight; tests then work the summary screen or call LevelEndSettlement directly. Pay is first
 * stored as pending and moves to the player's money when it is collected, or later when the tablet
 * is picked up or another flight is settled. Several tests repeat a payment signal or restart the
 * game to show that the same pay arrives only once.
 */
using Engine.Interface;
using Engine.Sound;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests.Hud;

public class LevelEndTests
{
    static FlightEndSummaryTracker Books => FlightEndSummaryTracker.Instance;

    /// <summary>
    /// A score of 80 earns a tip of 1.2, so 500 becomes 600 with 100 as the bonus.
    /// </summary>
    [Fact]
    public void EightyOfAHundredPassesTwoCheckpointsAndIsPaidWithItsTip()
    {
        using var game = GameHost.InFlight();
        var screen = new ScreenDriver(game);
        EndFlight(game, score: 80, earnings: 500);

        var heard = new HashSet<SoundClip>();
        // Clips are gathered while the summary runs, since short ones would be over by the time
        // the button is ready.
        game.RunUntil(() =>
        {
            heard.UnionWith(Mixer.Playing.Select(source => source.Clip));
            return screen.CanPress("CollectButton");
        });

        string[] clips = ["Summary/Half", "TaskCompleted1", "MissionCompleted1"];
        Assert.Equal([true, true, false], clips.Select(clip => heard.Contains(Content.File<SoundClip>(clip))));
        Assert.Equal(
            ["80", "CURRENT\nX1.2", "1.2 Tip Bonus", "+$100", "600", "COLLECT"],
            new[] { "Experience", "MarkerText", "TipMultiplier", "TipBonus", "FinalTotal", "CollectButton" }
                .Select(screen.Read));
        Assert.False(screen.IsShown("RewardedButton"));

        screen.Press("CollectButton");
        // Asks for the pay again while the press is still being carried out; the money must be
        // 600, not 1200.
        LevelEndUI.Instance.PayAndLeave(1.5f);
        game.WaitFor(ESceneType.CharacterRoom);
        Assert.Equal((600, 80), (game.Data.CurrentMoney, game.Data.CurrentXP));
    }

    [Fact]
    public void TheMarkerWaitsAtTheBarsStartAndTheGemButtonNeverCoversIt()
    {
        using var game = GameHost.InFlight(flight: 2, record => record.Gem = 60);
        var screen = new ScreenDriver(game);
        EndFlight(game, score: 80, earnings: 100);
        // Caught within the first second, before the count has moved the marker away from x1.
        game.RunUntil(() => screen.IsShown("MarkerText"), seconds: 1);
        var (marker, bar) = (screen.Find<Element>("Marker"), screen.Find<Element>("ScoreBar"));
        Assert.Equal("CURRENT\nX1", screen.Read("MarkerText"));
        // The bar begins with an x1 of its own, which the tip table does not contain.
        Assert.Equal(
            FlightEndSummaryTracker.TipRaises.Select(raise => raise.Sign).Prepend("x1"),
            World.All<Checkpoint>().Select(point => point.Object.Find("Tip")!.Require<Label>().Text));
        Assert.Equal(bar.ScreenRect.Min.X, marker.ScreenCenter.X, 1f);

        game.RunUntil(() => screen.CanPress("FillButton"));
        Assert.False(screen.Find<Element>("FillButton").ScreenRect.Overlaps(marker.ScreenRect));
        // The marker moves during the count, so the overlap is checked when the button appears and
        // again at the end.
        game.RunUntil(() => screen.CanPress("CollectButton"));
        Assert.False(screen.Find<Element>("FillButton").ScreenRect.Overlaps(marker.ScreenRect));
    }

    [Fact]
    public void TheGemsForAFullTipAndTheRaisedPayAreOneWrite()
    {
        using var game = GameHost.InFlight(prepare: record => record.Gem = 60);
        EndFlight(game, score: 10, earnings: 500);
        var settlement = LevelEndSettlement.Settle(game.Data);
        // Lets the settlement's own save finish, so the one that follows belongs to the gems.
        game.RunUntil(() => !SaveManager.Instance.IsSaving);

        Assert.True(settlement.TryFillTip(gemPrice: 50));
        // Completes the outstanding write before the file is read.
        Jobs.FinishAll();

        // Read from disk rather than memory: 60 gems less 50 and the raised total must stand in
        // the same file.
        var written = SaveJson.Read<SaveData>(StringCrypter.DecodeBase64(File.ReadAllText(SaveFilePaths.Main)))!;
        Assert.Equal((10, settlement.Snapshot.FinalTotal), (written.Gem, written.PendingLevelEndMoney));
    }

    [Fact]
    public void NothingIsWrittenUntilTheFlightIsBothOwedAndOver()
    {
        using var game = GameHost.InFlight();
        EndFlight(game, score: 80, earnings: 500);
        // A save still running from before would look like an early one.
        game.RunUntil(() => !SaveManager.Instance.IsSaving);
        // Stays null if the event is never raised, which also fails the comparison with false.
        bool? wroteEarly = null;
        EventManager.Subscribe<LevelEndPanelShown>(_ => wroteEarly = SaveManager.Instance.IsSaving);

        LevelEndSettlement.Settle(game.Data);

        Assert.Equal((false, true), (wroteEarly, SaveManager.Instance.IsSaving));
    }

    [Fact]
    public void AProgramKilledDuringTheSummaryHasMovedOnAndStillOwesThePayOnce()
    {
        // Outlives the first game, so later games can start from the copied file.
        using var survivor = new TemporaryFolder();
        FlightDestination target;
        using (var game = GameHost.InFlight())
        {
            // Has to be read before the flight ends, because the record then moves on to the next
            // one.
            target = game.Data.GetCurrentFlightRoute().Target;
            EndFlight(game, score: 80, earnings: 500);
            LevelEndUI.Instance.ActivatePanel();
            game.Step(3);

            // What a kill would leave: the file as it is now, without the save that quitting makes.
            File.Copy(SaveFilePaths.Main, survivor.PathOf("save.dat"));
        }

        using (var game = Restart())
        {
            var data = game.Data;
            // The restarted game is at the second flight and in the city just reached, with the
            // 600 owed but not yet paid.
            Assert.Equal((2, target), (data.SceneLevel, data.CurrentLocation));
            Assert.Equal((0, 600), (data.CurrentMoney, data.PendingLevelEndMoney));
            game.PickUpTablet();
            // Picking up the tablet is what pays the pending money.
            game.RunUntil(() => data.CurrentMoney > 0);
        }

        // Starts again from the same folder after the pay was received; a debt left in the file
        // would bring the total to 1200.
        using var later = Restart();
        later.PickUpTablet();
        later.Run(5);
        Assert.Equal(600, later.Data.CurrentMoney);

        GameHost Restart() => new GameHost(dataFolder: survivor.Path).WaitFor(ESceneType.CharacterRoom);
    }

    [Fact]
    public void PayStillOwedFromAnEarlierFlightIsNotOverwritten()
    {
        using var game = GameHost.InFlight(flight: 2, record => record.PendingLevelEndMoney = 250);

        EndFlight(game, score: 80, earnings: 500);
        game.RunUntil(() => game.Data.SceneLevel == 3);

        // The old 250 are paid out to make room for the new 600, so neither sum is lost.
        Assert.Equal((250, 600), (game.Data.CurrentMoney, game.Data.PendingLevelEndMoney));
    }

    /// <summary>
    /// The first case spends the gems while the summary is still counting, the second after it has
    /// ended.
    /// </summary>
    [Theory]
    [InlineData(0.7f)]
    [InlineData(6)]
    public void GemsFillTheTipWheneverTheyAreSpent(float afterSeconds)
    {
        using var game = GameHost.InFlight(flight: 2, record => record.Gem = 60);
        var screen = new ScreenDriver(game);
        EndFlight(game, score: 80, earnings: 100);
        game.Run(afterSeconds);
        // GemUpdated takes a difference, so this leaves ten gems more than the price: at a price
        // of 50 and 60 gems it adds 0.
        game.Data.GemUpdated(int.Parse(screen.Read("FillPrice")) + 10 - game.Data.CurrentGem);

        screen.Press("FillButton");
        game.Run(6);

        // The full tip is 1.5, so 100 becomes 150, and the video would raise that by half again to
        // 225.
        Assert.Equal((10, 150), (game.Data.CurrentGem, game.Data.PendingLevelEndMoney));
        Assert.Equal(
            ["10", "CURRENT\nX1.5", "+$50", "150", "225"],
            new[] { "GemCount", "MarkerText", "TipBonus", "FinalTotal", "RewardedAmount" }.Select(screen.Read));
        Assert.False(screen.IsShown("FillButton"));
    }

    /// <summary>
    /// The tip of 1.2 turns 100 into 120, and a watched video makes that 180.
    /// </summary>
    [Theory]
    [InlineData(true, 180)]
    [InlineData(false, 120)]
    public void AnAdClosedEarlyPaysNothingAndThePlayerMayThenWatchOrRefuse(bool watches, float paid)
    {
        using var game = GameHost.InFlight(flight: 2);
        var screen = new ScreenDriver(game);
        game.AwaitVideo();
        EndFlight(game, score: 80, earnings: 100);
        game.RunUntil(() => screen.CanPress("RewardedButton"));
        Assert.Equal(("NO THANKS", "180"), (screen.Read("CollectButton"), screen.Read("RewardedAmount")));

        screen.Press("RewardedButton");
        Assert.False(screen.CanPress("RewardedButton"));
        game.CloseAdEarly();
        // Neither the closed ad nor a reward under another name may pay or use up the offer.
        AdBreak.Reward("ADLADDER");
        Assert.Equal(0, game.Data.CurrentMoney);

        screen.Press(watches ? "RewardedButton" : "CollectButton");
        if (watches) game.WatchAd();
        // Comes once more after the choice: it must not pay a watcher twice, nor raise the 120 of
        // a player who refused.
        AdBreak.Reward(Consts.RewardedNames.X2CoinLevelEnd);
        // Only arrivals from here on count, and the extra second would reveal a second trip to the
        // room.
        var loadsBefore = game.Arrivals.Count;
        game.WaitFor(ESceneType.CharacterRoom).Run(1);
        Assert.Equal((paid, 0), (game.Data.CurrentMoney, game.Data.PendingLevelEndMoney));
        Assert.Equal([ESceneType.CodeScene, ESceneType.CharacterRoom], game.Arrivals[loadsBefore..]);
    }

    [Fact]
    public void PayStillOwedIsNotOverwrittenAndAFillWithoutAPriceIsFree()
    {
        using var game = GameHost.WithManagers();
        // Leaves 70 coins owed, which the settlement must pay before it stores the new amount.
        game.Data.BeginTabletRewardPresentation(70, game.Data.CurrentLevel, 0, 0);

        var settlement = LevelEndSettlement.Settle(game.Data);

        Assert.True(settlement.TryFillTip(gemPrice: 0));
        Assert.Equal((70, 1.5f * settlement.Subtotal), (game.Data.CurrentMoney, game.Data.PendingLevelEndMoney));
    }

    [Fact]
    public void LongListsFollowTheirRowsToTheEndAndLossesComeLastStruckThrough()
    {
        using var game = GameHost.InFlight();
        var screen = new ScreenDriver(game);
        // The loss is booked first, so its place at the end of the list comes from sorting and not
        // from the order of events.
        game.Data.UpdateSatisfaction(-4, SatisfactionType.Haggling);
        foreach (var type in Enum.GetValues<SatisfactionType>().Except([SatisfactionType.Haggling]).Take(12))
            game.Data.UpdateSatisfaction(2, type);
        for (var sale = 1; sale <= 6; sale++) Books.RecordEarningEvent(EarningType.DutyFreeSales, $"Gift {sale}", 10);
        EventManager.Trigger(Consts.EventNames.GameEnded);
        game.RunUntil(() => screen.CanPress("CollectButton"));

        // A scroll position of 0 is the end of a list.
        Assert.All(screen.All<ScrollView>(), list => Assert.Equal(0, list.ScrollPosition, 0.01f));
        Assert.Equal("<s>-4 XP</s>", screen.Texts.Last(text => text.Contains(" XP")));
    }

    [Fact]
    public void AClickFinishesTheCountsAndTooFewGemsChangeNothing()
    {
        using var game = GameHost.InFlight();
        var screen = new ScreenDriver(game);
        EndFlight(game, score: 80, earnings: 500);
        game.Run(0.2f);
        Assert.False(screen.CanPress("CollectButton"));

        game.Click(Screens.Size / 2);
        // The click completes the counts but leaves the button closed for a moment.
        Assert.False(screen.CanPress("CollectButton"), "The second click of a pair would refuse the offer unseen.");
        // One gem short of the price, so the message can name the exact number missing.
        var tooFew = int.Parse(screen.Read("FillPrice")) - 1;
        game.Data.GemUpdated(tooFew - game.Data.CurrentGem);
        game.Choose("FillButton");
        Assert.Contains("Fill To 1.5X: 1 more gem needed", screen.Texts);
        // Too few gems lead to the shop, and its back button returns to an unchanged summary.
        game.Choose("Shop/BackButton");

        Assert.True(screen.CanPress("CollectButton"));
        Assert.Equal(["80", "600", $"{tooFew}"], new[] { "Experience", "FinalTotal", "GemCount" }.Select(screen.Read));
        // The pay is already stored as pending although nothing has been collected.
        Assert.Equal((0, 600), (game.Data.CurrentMoney, game.Data.PendingLevelEndMoney));
    }

    [Fact]
    public void BuffsGetRowsOfTheirOwnThatAddUpToWhatIsGranted()
    {
        using var game = GameHost.WithManagers();
        var salary = game.Data.GetCurrentFlightSalary().Total;
        game.Data.SetPreFlightBoost(true);
        game.Data.SetCelebrityFlight(true);
        BuffService.SetSource(this, new Dictionary<BuffType, BuffTotals>
        {
            [BuffType.Salary] = new(0.1f, 1, 0),
            [BuffType.EndReward] = new(0.5f, 1, 0),
        });
        game.Data.UpdateSatisfaction(-4, SatisfactionType.Haggling);
        game.Data.UpdateSatisfaction(30, SatisfactionType.SeatBelt);

        var settlement = LevelEndSettlement.Settle(game.Data);

        var earned = settlement.Snapshot.EarningLines.ToDictionary(line => line.Label, line => line.Value);
        // Each buff is figured from the plain salary and not from the others: a salary of 200
        // gives 200 for the boost, 100 for the flight bonus and 20 for the outfit.
        Assert.Equal(
            (salary, Maths.RoundToInt(salary / 2f), Maths.RoundToInt(salary / 10f)),
            (earned["Pre Flight Boost"], earned["Flight Bonus"], earned["VIP Outfit Bonus"]));
        Assert.Equal(
            Maths.RoundToInt(game.Data.CelebrityFlightConfig.EndRewardPercent * salary), earned["Celebrity Bonus"]);
        // The 30 gained and 4 lost leave 26; the bonus row adds 52, and the sum of 78 is what is
        // granted.
        Assert.Equal([30, -4, 52], settlement.SatisfactionLines.Select(line => line.Value));
        Assert.Equal((78, 78), (settlement.GrantedXp, game.Data.CurrentXP));
    }

    /// <summary>Ends the running flight with a score out of a hundred, and so much money before the tip.</summary>
    static void EndFlight(GameHost game, int score, int earnings)
    {
        // The resets come first, since they would wipe what is booked after them, and the event
        // comes last because it ends the flight with the books as they stand. Salary counts
        // towards the earnings, so only the rest is booked as food: for 500 with a salary of 120
        // that is 380.
        game.Data.ResetTaskFlowSatisfactionData();
        Books.ResetForNewFlight();
        Books.InitializeSatisfactionProgress(0, 0, authoredMaximum: 100);
        game.Data.UpdateSatisfaction(score, SatisfactionType.SeatBelt);
        Books.RecordEarningEvent(EarningType.FoodSales, "Food", earnings - game.Data.GetCurrentFlightSalary().Total);
        EventManager.Trigger(Consts.EventNames.GameEnded);
    }
}

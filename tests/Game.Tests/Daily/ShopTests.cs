/*
 * Follows the ladder of rewarded videos from its buttons down to the files on disk, along with the
 * shop's opening and closing, the supply packs and the reminder to come back. Tests of the screen
 * pick up the tablet in the hub and press buttons, while tests of saving call AdLadderRules.Climb
 * directly and look at the first write or at copies of the save folder. Several tests start a
 * second game on the same folder, because only a restart shows what was really kept. The ladder's
 * count belongs to a day, so Days.Pass is what opens it anew.
 */
using Platform.Device;
using Platform.Pages;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Hud;
using Sunmerra.Progress;

namespace Tests.Daily;

public sealed class ShopTests
{
    [Fact]
    public void FiveVideosClimbTheLadderAndThenNoneUntilTheNextDay()
    {
        using var game = Tablet.InHubAfter(1, record => record.DailyWheelLastSpinDay = "99999");
        var screen = game.PickUpTablet();
        Assert.True(screen.IsShown("ShopBadge"));
        game.ChooseByKeys("StoreButton");

        var promised = 0;
        for (var step = 1; step <= AdLadderRules.MaxStepCount; step++)
        {
            game.ChooseByKeys("LadderTab");
            var gift = screen.Read($"Step{step}/AmountText");
            // The gift of an outfit has no number to read and is left out of the sum; the outfit
            // is checked by itself after the loop.
            if (int.TryParse(gift, out var amount)) promised += amount;
            Legibility.AssertHolds(screen);
            game.WatchFor("WatchNextButton");
            // The same video reports its reward a second time, before the gift is confirmed. That
            // must neither climb a step nor pay again, or the sum below would be too high.
            AdBreak.Reward(Consts.RewardedNames.AdLadder);
            game.Run(1);
            Assert.Equal(gift, screen.Read("RewardText"));
            game.ChooseByKeys("OkButton");
        }
        // With five steps climbed, a further reward has nothing to pay.
        AdBreak.Reward(Consts.RewardedNames.AdLadder);
        Assert.False(screen.IsShown("WatchNextButton"));
        Assert.True(promised > 0);
        // The amounts on the steps don't tell coins from gems, so both balances are added up. This
        // relies on a player who starts with none of either.
        Assert.Equal(promised, game.Data.CurrentMoney + game.Data.CurrentGem);
        var outfit = Assert.Single(SaveGameBridge.Data!.UnlockedUniformNames);
        Assert.Contains(game.Logged, line => line.Message.Contains($"Step 5 outfit picked | outfitId='{outfit}'"));

        game.Tap(Key.Escape);
        game.Run(0.5f);
        Assert.False(screen.IsShown("ShopBadge"));
        game.Pass(Days.Day);
        game.Choose("StoreButton");
        Assert.True(screen.CanPress("WatchNextButton"));
    }

    [Fact]
    public void AVideoOverMidnightPaysTheGiftThatWasShownAndLeavesTheNewDayWhole()
    {
        using var game = Tablet.InHubAfter(9);
        var screen = game.PickUpTablet();
        game.Choose("StoreButton");
        game.Choose("LadderTab");
        game.WatchFor("WatchNextButton");
        game.Run(2);
        game.Choose("OkButton");
        var gift = screen.Read("Step2/AmountText");
        // The two gifts must differ, or the text at the end couldn't tell which of them was paid.
        Assert.NotEqual(screen.Read("Step1/AmountText"), gift);

        game.Pass(Days.Day);
        AdBreak.Reward(Consts.RewardedNames.AdLadder);
        game.Run(1);

        // The gift is that of step 2, as shown before midnight, although the ladder has gone back
        // to its start. The count stays at 0, so the late video uses up no step of the new day.
        Assert.Equal((gift, 0), (screen.Read("RewardText"), AdLadderRules.WatchedCount));
    }

    /// <summary>Whoever wanted to leave the page is a moment late, and must not close the shop instead.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void EscapeJustAfterAVideoHasClosedByItselfCostsNoReward(int framesLate)
    {
        using var game = Tablet.InHubAfter(9);
        var screen = game.PickUpTablet();
        game.Choose("StoreButton");
        game.Choose("LadderTab");
        game.AwaitVideo();
        game.Choose("WatchNextButton");
        // The page takes a while to appear, so its opening is awaited first; otherwise the wait
        // for its closing would be over at once.
        game.RunUntil(() => AdPage.IsOpen);
        game.RunUntil(() => !AdPage.IsOpen);

        game.Step(framesLate);
        game.Tap(Key.Escape);
        game.Run(1);

        // Escape must neither cancel the step nor close the text that tells of the reward.
        Assert.Equal((1, true), (AdLadderRules.WatchedCount, screen.IsShown("RewardText")));
    }

    [Fact]
    public void AStepAndItsGiftAreOneWriteAndAFullWardrobeBringsGems()
    {
        using var game = Days.Start(record =>
        {
            Days.OwnEveryOutfit(record);
            // Four steps are done, so this climb is the fifth, and the list has to be long enough
            // to hold a gift for it. With the wardrobe full, the random outfit turns into 50 gems.
            record.AdLadderWatchedCount = 4;
        });
        RewardSO[] gifts = [.. Enumerable.Repeat(new RandomOutfitRewardSO(), 5)];

        var written = FirstWrite.Of(game, () => AdLadderRules.Climb(gifts));

        // Looking at the first write alone shows that the count and the gems go out together; a
        // kill between two writes could otherwise pay twice or not at all.
        Assert.Equal((5, 50), (written.AdLadderWatchedCount, written.Gem));
    }

    /// <summary>Files are replaced whole, so a copy of the folder is what a kill at that moment leaves.</summary>
    [Fact]
    public void APackAndItsStepReachTheDiskTogetherThoughTheyHaveTwoFiles()
    {
        using TemporaryFolder saves = new(), before = new(), between = new(), after = new();
        using (var game = Days.Start(saves: saves))
        {
            RewardSO[] gifts = [Content.Asset<RewardSO>("OneComfortPack")];
            // Earlier saving has to be finished, so that the copies hold only what the climbs
            // below bring about.
            game.RunUntil(() => !SaveManager.Instance.IsSaving);
            using (SaveManager.Instance.AsOneWrite())
            {
                AdLadderRules.Climb(gifts);
                // Copied while the scope is still open: the climb has happened in memory, but
                // nothing of it may be on the disk yet.
                saves.CopyTo(before.Path);
            }
            game.RunUntil(() => !SaveManager.Instance.IsSaving);
            saves.CopyTo(after.Path);
            // Once both files are written, the record no longer carries the inventory along.
            Assert.Null(SaveGameBridge.Data!.InventoryInTransit);

            // The record is written, and the inventory's file is not yet.
            FirstWrite.Of(game, () => AdLadderRules.Climb([gifts[0], gifts[0]]));
            foreach (var file in (string[])["save.dat", "savegame.json"])
                File.Copy(saves.PathOf(file), between.PathOf(file));
        }

        // The folder "between" is started twice. The first start has to bring in the pack that the
        // inventory's file lacked, and the second must not add it again, so both the steps and the
        // packs stay at 2.
        foreach (var (left, count) in new[] { (before, 0), (after, 1), (between, 2), (between, 2) })
        {
            using var restarted = GameHost.WithSaves(left);
            var packs = InventorySystem.Instance.GetItemAmount(Content.Asset<InventoryItemSO>("ComfortPack"));
            Assert.Equal((count, count), (AdLadderRules.WatchedCount, packs));
        }
    }

    [Fact]
    public void WithoutRoomForTheRecordNoPackReachesTheDiskAheadOfIt()
    {
        using var saves = new TemporaryFolder();
        using var game = Days.Start(saves: saves);
        game.Run(5);
        // A directory in the place of the record's new file makes writing the record fail, as a
        // full disk would.
        var obstacle = Directory.CreateDirectory(saves.PathOf("save.dat.new"));

        AdLadderRules.Climb([Content.Asset<RewardSO>("OneComfortPack")]);
        game.Run(1);
        game.ExpectError("SAVE ERROR: ");
        // The inventory has to wait for the record, or a restart would find a pack whose step was
        // never counted.
        Assert.Equal((0, 0), OnDisk());

        obstacle.Delete();
        game.Run(6);
        // Saving is tried again without another climb, and then both arrive.
        Assert.Equal((1, 1), OnDisk());

        // Packs is the number of entries in the inventory, not the amount in them.
        static (int Steps, int Packs) OnDisk() =>
            (FirstWrite.OnDisk().AdLadderWatchedCount, PersistenceManager.Load<InventorySaveData>().Items.Count);
    }

    [Fact]
    public void InAFlightEveryOpeningIsAnnouncedOnceAndEndsHoweverItCloses()
    {
        using var game = GameHost.InFlight(flight: 2);
        List<string> heard = [];
        foreach (var name in (string[])[Consts.EventNames.StoreOpened, Consts.EventNames.StoreClosed])
            EventManager.Subscribe(name, () => heard.Add(name));
        IngameCurrencyHud.Instance.Show();

        game.Tap(GameKeys.Shop);
        // The shop is open already, so this call is neither announced nor written to the
        // analytics. The one "gem_skip" expected below comes from the later opening.
        IShop.Current!.Open(Consts.StoreSources.GemSkip);
        game.Run(1);
        Assert.True(InputLocks.IsLocked(Controls.Feet));
        game.Tap(Key.Escape);
        // A reward that arrives while the shop is closed climbs no step.
        AdBreak.Reward(Consts.RewardedNames.AdLadder);
        IShop.Current.Open(Consts.StoreSources.GemSkip);
        // Leaving the scene closes the shop without a key, and this closing has to be announced
        // too.
        game.GoTo(ESceneType.CharacterRoom);

        Assert.Equal(["StoreOpened", "StoreClosed", "StoreOpened", "StoreClosed"], heard);
        Assert.Equal(0, AdLadderRules.WatchedCount);
        Assert.Equal(["ingame_hud", "gem_skip"], Journal.Read("analytics")
            .Where(entry => entry.Name == "store_opened").Select(entry => $"{entry.Data!["source"]}"));
    }

    /// <summary>A flight that the game was closed in begins anew, and the pack with it.</summary>
    [Theory]
    [InlineData("OneComfortPack", "SupplyBlanket", SatisfactionType.GiveNuts)]
    [InlineData("OneEmergencyPack", "SupplyFireExtinguisher", SatisfactionType.ExtinguishFire)]
    public void AWonPackStocksOneWholeFlightHoweverOftenItBeginsAndWaitsForOneThatNeedsIt(
        string pack, string supply, SatisfactionType need)
    {
        using var saves = new TemporaryFolder();
        using (var game = Days.Start(saves: saves))
        {
            Content.Asset<RewardSO>(pack).Grant();
            game.GoTo(ESceneType.GameLevel);
            // The supply is aboard without being charged to the flight's cost. The game is closed
            // before settlement, so the pack must survive.
            Assert.Equal((true, 0), (IsAboard(), ContentManager.Instance.TotalCost));
            game.RunUntil(() => !SaveManager.Instance.IsSaving);
        }

        using (var again = GameHost.WithSaves(saves))
        {
            // The pack outlasts a flight that never needed it, and then a celebrity flight even
            // though the need arose there. Only the third flight, an ordinary one with the need,
            // uses it up.
            FlyWith(SatisfactionType.Greeting);
            again.Data.SetCelebrityFlight(true);
            FlyWith(need);
            again.Data.SetCelebrityFlight(false);
            FlyWith(need);
            again.RunUntil(() => !SaveManager.Instance.IsSaving);

            // Checks that the supply is still aboard before the deed is recorded and the flight
            // settled, so each call also proves that the previous settlement left the pack alone.
            void FlyWith(SatisfactionType deed)
            {
                again.GoTo(ESceneType.GameLevel);
                Assert.True(IsAboard());
                FlightScore.Current.Add(deed, SatisfactionRecordSource.TaskOutcome);
                LevelEndSettlement.Settle(again.Data);
            }
        }

        using var next = GameHost.WithSaves(saves);
        next.GoTo(ESceneType.GameLevel);
        Assert.False(IsAboard());

        bool IsAboard() => ContentManager.Instance.IsPurchased(Content.Asset<ContentSubCategorySo>(supply));
    }

    [Fact]
    public void LeavingKeepsOneReminderPendingAndComingBackWithdrawsIt()
    {
        using var saves = new TemporaryFolder();
        using (Days.Start(saves: saves))
        {
            World.Current.SetWindowState(hasFocus: false, isPaused: true);
            Assert.Equal(Clock.UtcNow + Days.Day, Assert.Single(LocalNotifications.Pending).FireTime);
            World.Current.SetWindowState(hasFocus: true, isPaused: false);
            Assert.Empty(LocalNotifications.Pending);
            // Leaves once more, so that a reminder is pending when the first game ends.
            World.Current.SetWindowState(hasFocus: false, isPaused: true);
        }

        // The check runs after the host is built but before its managers are awaited, so it still
        // finds the reminder that the start then withdraws.
        using var game = Days.Start(saves: saves, beforehand: () => Assert.Single(LocalNotifications.Pending));
        Assert.Empty(LocalNotifications.Pending);
        Assert.Equal("comeback_reminders", Journal.Read("notifications")[^2].Name);
    }
}

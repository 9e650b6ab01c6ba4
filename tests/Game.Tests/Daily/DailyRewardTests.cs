/*
 * Checks the daily reward from the claim in the service up to the tablet's panel. Tests start a
 * game at a chosen calendar day, move the time on by whole days, and claim, either directly
 * through Claim or by pressing the buttons. Whether a new day has begun depends on the time the
 * simulated servers give, so several tests delay, silence or shift those servers. Others compare
 * what was paid with what was written to disk.
 */
using Platform.Device;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Daily;

public sealed class DailyRewardTests
{
    /// <summary>
    /// A calendar with known prizes, passed to the tests that check amounts. Days count from 1, so
    /// NextClaimDayIndex 2 stands for the second entry and pays 5 gems.
    /// </summary>
    static readonly (string, string) Calendar = ("calendar.assets.json", """
        { "DailyRewardConfig": {
          "type": "DailyRewardConfig", "softCurrencyIcon": "prizes/coins", "hardCurrencyIcon": "prizes/gem",
          "entries": [
            { "rewardType": "HardCurrency", "amount": 3 }, { "rewardType": "HardCurrency", "amount": 5 },
            { "rewardType": "SoftCurrency", "amount": 80 }, { "rewardType": "RandomHostessOutfit" },
            { "rewardType": "HardCurrency" }, { "rewardType": "HardCurrency" }, { "rewardType": "VipOutfit" }
          ]
        } }
        """);

    static DailyRewardService Service => DailyRewardService.Instance;

    /// <summary>
    /// Each gap is the number of days that pass before a claim. Gaps 0, 1, 1, 2 pay days 1, 2, 3
    /// and then 1 again, because the gap of 2 skips a day and resets the streak to 1. Eight claims
    /// without a miss wrap from day 7 to day 1, while the streak goes on to 8.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0, 1, 1, 2 }, new[] { 1, 2, 3, 1 }, 1)]
    [InlineData(new[] { 0, 1, 1, 1, 1, 1, 1, 1 }, new[] { 1, 2, 3, 4, 5, 6, 7, 1 }, 8)]
    public void DaysInARowWalkTheCalendarAndAMissedOneReturnsToTheFirst(int[] gaps, int[] daysPaid, int streak)
    {
        using var game = Days.Start();

        var paid = Array.ConvertAll(gaps, gap =>
        {
            game.Pass(gap * Days.Day);

            // A new day fetches the house ads anew, and the next leap would time that out.
            game.Run(5);
            return Claim(game).ClaimedDayIndex;
        });

        Assert.Equal(daysPaid, paid);
        Assert.Equal(streak, Service.State.ConsecutiveClaimCount);
    }

    [Fact]
    public void OfTwoClaimsAtOnceOnePaysAndItsMarkIsInTheSameWrite()
    {
        using var game = Days.Start(record => record.DailyReward.NextClaimDayIndex = 2, files: Calendar);
        // Both claims start before either is awaited, so the second meets the first while it is
        // under way.
        var (first, second) = (Service.ClaimTodayAsync(), Service.ClaimTodayAsync());
        for (var frame = 0; frame < 60; frame++)
        {
            game.Step();
            // Completes pending jobs so that the file can be inspected after each frame. Mark and
            // gems must appear there together: one without the other would let a crash lose the
            // reward or pay it twice.
            Jobs.FinishAll();
            var onDisk = FirstWrite.OnDisk();
            Assert.Equal(onDisk.DailyReward.NextClaimDayIndex == 3, onDisk.Gem == 5);
        }

        Assert.True(game.AwaitAnswer(first).Success);
        Assert.Equal("Already claimed today.", game.AwaitAnswer(second).FailureReason);
        Assert.Equal(5, game.Data.CurrentGem);
    }

    [Fact]
    public void WithoutANetworkNoNewDayBeginsOnceAServerHasBeenHeard()
    {
        using var game = Days.Start();
        Claim(game);
        game.Pass(Days.Day);

        // A server was heard at the first claim, so the device's own clock, now a day ahead, is no
        // longer enough. The refusal costs nothing: once the servers answer, day 2 is paid.
        Days.SetNetwork(Behaviour.Silent);
        Assert.False(Claim(game).Success);
        Days.SetNetwork(Behaviour.Answer);
        Assert.Equal(2, Claim(game).ClaimedDayIndex);
    }

    [Fact]
    public void APlayerWhoNeverReachedAServerPlaysByTheDevice()
    {
        // The network has to fail before the game starts, or a server would already have been
        // heard.
        using var game = Days.Start(beforehand: () => Days.SetNetwork(Behaviour.Throw));

        Assert.True(Claim(game).Success);
        Assert.Equal(3, DailyTaskService.Instance.State.Tasks.Count);
        Assert.True(DailyWheelSystem.Instance.IsAvailable);
    }

    [Theory]
    [InlineData(4, DailyRewardType.SoftCurrency, 250, 0)]
    [InlineData(7, DailyRewardType.VipOutfit, 0, 50)]
    public void WithAFullWardrobeAnOutfitBecomesMoneyAndAVipOneBringsGemsOnTop(
        int day, DailyRewardType type, int money, int gems)
    {
        using var game = Days.Start(record =>
        {
            // With nothing left to unlock, day 4 turns into 250 money and reports SoftCurrency
            // with UsedFallback. Day 7 keeps its type, brings 50 gems, and marks an owned outfit
            // as the VIP one.
            Days.OwnEveryOutfit(record);
            record.DailyReward.NextClaimDayIndex = day;
        }, files: Calendar);

        var claim = Claim(game);

        Assert.Equal((type, money > 0, money, gems),
            (claim.RewardType, claim.UsedFallback, (int)game.Data.CurrentMoney, game.Data.CurrentGem));
        Assert.Equal(gems > 0, CosmeticUnlockPersistence.GetVipOutfitActiveId().Length > 0);
    }

    [Fact]
    public void TheVipMarkEndsAfterFiveFlightsAndTheOutfitStays()
    {
        using var game = Days.Start(record => record.DailyReward.NextClaimDayIndex = 7, files: Calendar);
        var outfit = Claim(game).OutfitId;

        for (var flight = 0; flight < 5; flight++)
        {
            // Checked before each settlement, so the mark must still hold after four flights and
            // be gone after the fifth.
            Assert.Equal(outfit, CosmeticUnlockPersistence.GetVipOutfitActiveId());
            LevelEndSettlement.Settle(game.Data);
        }

        Assert.Equal("", CosmeticUnlockPersistence.GetVipOutfitActiveId());
        Assert.True(game.Data.GetOutfit(outfit)!.IsVip && game.Data.IsOutfitUnlocked(outfit));
    }

    [Fact]
    public void OnTheTabletItIsClaimedByKeyboardDayAfterDay()
    {
        using var game = Tablet.InHubAfter(4, files: Calendar);
        var screen = game.PickUpTablet();
        Assert.True(screen.IsShown("DailyRewardBadge"));
        game.ChooseByKeys("DailyRewardButton");
        Assert.Equal("11H 59M", screen.Read("ResetCountdownLabel"));

        foreach (var prize in (string[])["+3", "+5", "+80", "Outfit"])
        {
            Legibility.AssertHolds(screen);
            game.ChooseByKeys("ClaimButton");
            game.Run(0.3f);
            Assert.Equal(prize, screen.Read("RewardText"));
            Legibility.AssertHolds(screen);
            game.ChooseByKeys("OkButton");
            // After a claim neither the button nor the badge may invite another until the day is
            // moved on below.
            Assert.False(screen.CanPress("ClaimButton") || screen.IsShown("DailyRewardBadge"));

            DebugConsoleOptions.Current.DebugAdvanceDailyRewardOneDay();
            game.Run(1);
        }

        // The four claims add up to 3 + 5 gems, 80 money and one outfit.
        Assert.Equal((80, 8), (game.Data.CurrentMoney, game.Data.CurrentGem));
        Assert.Single(SaveGameBridge.Data!.UnlockedUniformNames);
    }

    [Fact]
    public void AnAnswerThatComesAfterThePanelWasLeftIsToldByAToast()
    {
        using var game = Tablet.InHubAfter(4, files: Calendar);
        var screen = game.PickUpTablet();
        game.Choose("DailyRewardButton");
        // The answer takes 2 s, so Escape leaves the panel while the claim is still pending.
        ConductTable.Current.Set("time", Behaviour.Answer, seconds: 2);
        game.Choose("ClaimButton");
        game.Tap(Key.Escape);
        Assert.Equal(0, game.Data.CurrentMoney);

        game.RunUntil(() => screen.Texts.Contains("Your daily reward: 3 gems"), seconds: 3);
        game.RunUntil(() => screen.CanPress("DailyRewardButton"));
        game.Choose("DailyRewardButton");
        game.RunUntil(() => screen.IsShown("DaySlots"));
        // The toast has told the result already, so the pop-up may not repeat it when the panel is
        // opened again.
        Assert.False(screen.IsShown("RewardPopUp"));
    }

    [Fact]
    public void ItDoesNotOpenOverATabletThatWasPutAwayBeforeTheDayWasKnown()
    {
        using var game = Tablet.InHubAfter(4);
        game.PickUpTablet();
        ConductTable.Current.Set("time", Behaviour.Answer, seconds: 2);
        game.Choose("DailyRewardButton");
        game.Tap(Key.Escape);
        // Outlasts the 2 s answer, which arrives with the tablet put away and must not open the
        // panel then or at the next pick-up.
        game.Run(4);

        var screen = game.PickUpTablet();
        Assert.False(screen.IsShown("DaySlots"));
        ConductTable.Current.Set("time", Behaviour.Answer);
        game.Choose("DailyRewardButton");
        game.RunUntil(() => screen.IsShown("DaySlots"));
    }

    [Fact]
    public void AStartWithAWrongDateCostsNothing()
    {
        using var saves = new TemporaryFolder();
        using (var game = Days.Start(saves: saves))
        {
            // The iterator moves the clock on after each claim, so the sixth claim is followed by
            // one more day and day 7 is due at an offset of 6.
            for (var day = 1; day <= 6; day++, game.Pass(Days.Day), game.Run(5))
                Assert.Equal(day, Claim(game).ClaimedDayIndex);
        }

        // The order matters: the start ten years ahead comes first and offers day 1, as after a
        // missed day. As nothing is claimed, the same save must still offer day 7 once the date is
        // right.
        foreach (var (lead, dayDue) in new[] { (3650, 1), (6, 7) })
        {
            using var game = Days.Start(saves: saves, beforehand: () => Days.SetServers(lead * Days.Day));
            Assert.Equal((dayDue, true), (Service.CurrentDayToClaim, Service.CanClaimToday()));
        }
    }

    static DailyRewardClaimResult Claim(GameHost game) => game.AwaitAnswer(Service.ClaimTodayAsync());
}

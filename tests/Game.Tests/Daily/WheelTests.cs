/*
 * Tests the daily wheel from the odds of its slices to the picture on the screen, and the rewards
 * that only it or the ladder can bring. Rolling a slice and claiming it are separate: RollSlice
 * and SliceAt only choose, while Claim pays, records the day and returns null if that day's spin
 * is used. Tests of the rules call these directly, and tests of the screen go through the buttons.
 * Whichever way a spin is paid, the next one needs a new day by the servers' clock.
 */
using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Daily;
using Sunmerra.Progress;

namespace Tests.Daily;

public sealed class WheelTests
{
    static DailyWheelSystem Wheel => DailyWheelSystem.Instance;

    [Fact]
    public void TenThousandSpinsGiveEachSliceItsShare()
    {
        using var game = Days.Start();
        var total = Wheel.Config.Slices.Sum(slice => slice.Weight);

        var counts = Enumerable.Range(0, 10_000).CountBy(_ => Wheel.RollSlice()).ToDictionary();

        // Weights are divided by their total and need not add up to one. With ten thousand rolls
        // the standard deviation of a share is at most 0.005, so 0.012 leaves more than twice that
        // for chance.
        Assert.All(Wheel.Config.Slices, slice => Assert.Equal(slice.Weight / total, counts[slice] / 10_000f, 0.012f));
    }

    /// <summary>
    /// The chance is multiplied by the total weight, and a slice ends just before its upper border.
    /// With weights 0, 1 and 3, a chance of 0.25 gives 1, where slice 1 ends, so slice 2 is rolled.
    /// A chance of 0 skips the weightless slice 0, a chance of 1 stays on the last slice with
    /// weight, and a negative weight counts as none. If none has any, the first slice is taken.
    /// </summary>
    [Theory]
    [InlineData(new float[] { 0, 1, 3 }, 0, 1)]
    [InlineData(new float[] { 0, 1, 3 }, 0.25f, 2)]
    [InlineData(new float[] { 1, 3, -2 }, 1, 1)]
    [InlineData(new float[] { 0, 0 }, 0.9f, 0)]
    public void ASliceWithoutWeightIsRolledOnlyWhenNoneHasAny(float[] weights, float chance, int rolled)
    {
        var wheel = new DailyWheelRewardConfig();
        wheel.Slices.AddRange(weights.Select(weight => new DailyWheelRewardConfig.Slice { Weight = weight }));

        Assert.Same(wheel.Slices[rolled], wheel.SliceAt(chance));
    }

    [Fact]
    public void TheSliceUnderThePointerIsAlwaysTheOnePaid()
    {
        using var game = Tablet.InHubAfter(1);
        var screen = game.PickUpTablet();
        List<int> paid = [];
        Wheel.OnRewardGranted += slice => paid.Add(Wheel.GetSliceIndex(slice));

        // The rolls are random, so the number of days this takes varies; it ends when six
        // different slices have been paid.
        while (paid.Distinct().Count() < 6)
        {
            game.ChooseByKeys("DailyWheelButton");
            Legibility.AssertHolds(screen);
            game.WatchFor("SpinButton");
            // Escape during the spin must not lose the prize or the screen that confirms it.
            game.Tap(Key.Escape);
            game.RunUntil(() => screen.CanPress("OkButton"));

            // The pointer is at the top of the wheel, so the icon with the smallest Y is the one
            // beneath it.
            var topmost = screen.All<Image>().Where(image => image.Object.Name == "Icon")
                .Where(image => image.Object.GetInParents<WheelFace>() is not null).MinBy(icon => icon.ScreenCenter.Y)!;
            Assert.Equal($"Slice{paid[^1]}", topmost.Object.Parent!.Name);

            game.ChooseByKeys("OkButton");
            Assert.False(screen.IsShown("WheelPanel") || screen.IsShown("WheelBadge"));
            game.Pass(Days.Day);
        }
    }

    [Fact]
    public void TheShopBehindTheWheelTakesItsButtonAwayWhenASpinBegins()
    {
        using var game = Days.Start();
        var screen = new ScreenDriver(game);
        IShop.Current!.Open(Consts.StoreSources.Unknown);
        game.Run(1);
        Assert.True(screen.IsShown("WheelSpinBtn"));

        // The day is recorded before the event goes out, so whoever hears it finds the spin
        // already used.
        SaveGameBridge.Data!.DailyWheelLastSpinDay = $"{Wheel.Time.DayNumber}";
        EventManager.Trigger(new DailyWheelSpinned());
        Assert.False(screen.IsShown("WheelSpinBtn"));
    }

    [Fact]
    public void FromTheWheelThatTheShopOpenedThePlusLeadsToTheShopAndEscapeBackToTheWheel()
    {
        using var game = Days.Start();
        var screen = new ScreenDriver(game);
        IShop.Current!.Open(Consts.StoreSources.Unknown);
        game.Run(1);
        game.Choose("WheelSpinBtn");

        game.Choose("WheelPanel/ShopButton");
        game.Tap(Key.Escape);
        game.Run(1);

        Assert.True(screen.CanPress("WheelPanel/SpinButton"));
    }

    [Fact]
    public void ADeviceClockThatIsAheadGivesNoSecondSpin()
    {
        // The servers are set before the managers first ask for the time, two days behind a device
        // that shows the first of June, which is day 20605.
        using var game = Days.Start(beforehand: () => Days.SetServers(-2 * Days.Day));
        var coins = Wheel.Config.Slices.Find(slice => slice.Reward.FirstCurrency?.Currency.Name == "Gold")!;

        var written = FirstWrite.Of(game, () => Wheel.Claim(coins));
        // Day 20603 is the servers' day, so the device's clock had no say in it.
        Assert.Equal(("20603", coins.Reward.FirstCurrency!.Amount), (written.DailyWheelLastSpinDay, written.Money));
        Assert.Null(Wheel.Claim(coins));

        game.Pass(Wheel.TimeUntilNextSpin + TimeSpan.FromSeconds(1));
        Assert.NotNull(Wheel.Claim(coins));
    }

    /// <summary>
    /// A spin on a date in the future blocks only the first start with the right date, however far
    /// ahead the wrong one was. From the second of June the spins come daily again.
    /// </summary>
    [Theory]
    [InlineData("2036-01-01")]
    [InlineData("2026-06-04")]
    public void AStartWithAWrongDateCostsNoMoreThanADay(string wrong)
    {
        using var saves = new TemporaryFolder();
        foreach (var date in new[] { wrong, "2026-06-01", "2026-06-02", "2026-06-03" })
        {
            using var game = Start(date);
            // On the first of June no claim is made; the line below only checks that the spin is
            // withheld.
            if (date != "2026-06-01") Assert.NotNull(Wheel.Claim(Wheel.Config.Slices[0]));
            Assert.False(Wheel.IsAvailable);
            game.Step();
        }

        GameHost Start(string date)
        {
            var game = new GameHost("Code", dataFolder: saves.Path, startsAt: HeadServerTimeProvider.ParseUtc(date));
            game.WaitFor(Sunmerra.Core.ESceneType.CodeScene).Run(1);
            return game;
        }
    }

    [Fact]
    public void ASpinThatIsCutShortStillPaysAndTheScreenWorksAgain()
    {
        using var game = Days.Start();
        var (screen, prizes) = (new ScreenDriver(game), 0);
        Wheel.OnRewardGranted += _ => prizes++;
        DailyWheelUI.Current!.Open();
        game.Run(0.5f);
        game.WatchFor("SpinButton");
        game.Run(1);

        // Closes the panel one second into the spin, before the wheel has come to rest.
        PanelOpenCloseAnimator.CloseAllOpenImmediate();
        DailyWheelUI.Current.Open();
        game.Run(5);

        // One prize means it was neither lost nor paid again on reopening. The game starts at
        // noon, so a little less than twelve hours are left until midnight.
        Assert.Equal((1, "11:59"), (prizes, screen.Read("CountdownText")[..5]));
        game.Choose("WheelPanel/BackButton");
        Assert.False(screen.IsShown("WheelPanel"));
    }

    [Fact]
    public void MinutesWithoutAdsAddUpAndRunOut()
    {
        using var game = Days.Start();
        var noAds = new NoAdsTimerRewardSO();

        Wheel.Claim(new() { Reward = noAds });
        noAds.Grant();

        // Two grants together must last longer than 59 minutes and less than 61.
        game.Pass(TimeSpan.FromMinutes(59));
        Assert.True(Wheel.IsNoAdsActive);
        game.Pass(TimeSpan.FromMinutes(2));
        Assert.False(Wheel.IsNoAdsActive);
    }

    [Fact]
    public void OutfitRewardsGiveThePreferredFirstAndGemsOnlyWhenNothingIsLeft()
    {
        using var game = Days.Start();
        var owned = SaveGameBridge.Data!.UnlockedUniformNames;
        var (navy, vip) = (game.Data.GetOutfit("host_a_outfit_03")!, game.Data.GetOutfit("host_a_vip")!);
        var (many, vipReward) = (new RandomOutfitRewardSO { OutfitCount = 20, PreferredOutfits = [navy] },
            new VIPOutfitRewardSO { PreferredOutfit = vip });

        // Order matters: the first grant is asked for 20 outfits but finds only eight, at 0 to 7,
        // and leaves out the VIP ones. The two VIP grants then add the preferred one at 8 and the
        // remaining one at 9.
        Assert.True(many.Grant() && vipReward.Grant() && vipReward.Grant());
        Assert.Equal((navy.Id, vip.Id, "hostess_a_vip", 10), (owned[0], owned[8], owned[9], owned.Count));
        Assert.Equal(0, game.Data.CurrentGem);

        // Now that all ten are owned, the same reward pays gems instead.
        Assert.Equal("50 Gems", Wheel.Claim(new() { Reward = many })!.Text);
        Assert.Equal(50, game.Data.CurrentGem);
    }
}

/*
 * Tests the tablet's home screen: which features are unlocked after how many flights, how it opens
 * and closes, and how earned pay and XP are presented. BeginTabletRewardPresentation stores the
 * state from before the reward, and the tablet then animates from there to the current one. Tests
 * wait until HasTabletRewardPresentationPending is false before checking final values, since the
 * labels lag behind the data until then.
 */
using Engine.Picture;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class TabletTests
{
    [Theory]
    [InlineData(0, false, false, false)]
    [InlineData(1, true, false, true)]
    [InlineData(2, true, true, true)]
    [InlineData(3, true, true, true)]
    public void FeaturesAppearFlightByFlight(int flights, bool play, bool jobs, bool money)
    {
        // The money display is marked as unlocked in the save, yet stays hidden at 0 flights; the
        // flag alone is not enough.
        using var game = Tablet.InHubAfter(flights, record => record.MoneyUiUnlocked = 1);
        var screen = game.PickUpTablet();

        Assert.Equal(
            (play, jobs, money),
            (screen.CanPress("PlayButton"), screen.CanPress("JobsButton"), screen.IsShown("CurrencyPanel")));
    }

    [Fact]
    public void AllNineFlagsFollowTheFlightsFlownInTheOrderOfTheTours()
    {
        string[] flags =
            ["Jobs", "Mail", "Skills", "MapRoute", "SecondFlight", "Map", "MoneyUi", "DailyTasks", "DailyReward"];
        using var game = Tablet.InHubAfter(4);
        var (menu, keys) = (World.First<MainMenu>()!, flags.Select(flag => $"UiUnlock_{flag}").ToList());

        // The position in this list must equal the binding index, so reordering the names or the
        // bindings breaks the match.
        Assert.Equal(Enumerable.Range(0, 9), keys.Select(menu.GetHudUnlockBindingIndex));
        Assert.Equal([2, 2, 2, 1, 1, 1, 3, 4, 4], keys.Select(menu.GetHudUnlockRequiredPlaythroughCount));
        Assert.All(keys, key => Assert.True(game.Data.IsUiUnlocked(key)));
    }

    [Fact]
    public void ANewLevelIsCelebratedOnceWhenItsBarHasFilled()
    {
        using var game = Tablet.InHubAfter(3, record =>
        {
            record.Reach(level: 4, andXp: 80);
            // The tag in the name must appear as typed, so its opening bracket is escaped in the
            // expected text while the colour tags around it work.
            record.PlayerName = "<b>Mo";
        });
        // The bar starts 1 XP short of level 3 and ends 80 into level 4, so it has to fill before
        // the celebration.
        game.Data.BeginTabletRewardPresentation(
            pendingMoney: 0, baselineLevel: 2, baselineXp: game.Data.GetLevelRequirementXp(3) - 1, baselineMoney: 0);
        var screen = game.PickUpTablet();

        game.RunUntil(() => screen.CanPress("OkButton"));
        Assert.Equal($"XP 80/{Numbers.XpSpan(4)}", screen.Read("Home/XpText"));
        Assert.Equal("Congratulations, <color=#0856cd><lt>b>Mo!</color>", screen.Read("CongratulationsText"));
        Assert.Equal("From Rookie to <b>Junior</b>!", screen.Read("RankText"));
        Assert.Contains("Marigold Airways", screen.Read("News"));
        Assert.True(game.Data.IsUiUnlocked("UiUnlock_Promotion"));
        Legibility.AssertHolds(screen);

        game.Run(1);
        game.Tap(GameKeys.Take);
        game.RunUntil(() => !screen.IsShown("OkButton"), seconds: 1);
        // The save is 80 XP into level 4 and this baseline 10 into it, so XP grows without a new
        // level and nothing may be celebrated.
        game.Data.BeginTabletRewardPresentation(
            pendingMoney: 0, baselineLevel: 4, baselineXp: game.Data.CurrentXP - 70, baselineMoney: 0);
        game.GoTo(ESceneType.CharacterRoom);
        game.PickUpTablet();
        game.RunUntil(() => !game.Data.HasTabletRewardPresentationPending);
        Assert.False(screen.IsShown("OkButton"));
    }

    [Fact]
    public void EscapeClosesOneScreenAtATimeAndGivesTheRoomBack()
    {
        using var game = Tablet.InHubAfter(1);
        // The room's camera is kept to prove that closing the tablet returns to the same one.
        var eyes = Camera.Main;
        var screen = game.PickUpTablet();
        Assert.NotSame(eyes, Camera.Main);
        game.Choose("PlayButton");

        game.Tap(Key.Escape);
        game.Run(0.5f);
        Assert.True(screen.CanPress("PlayButton"));
        game.Tap(Key.Escape);
        Assert.True(eyes!.IsBlending);
        game.Run(1);

        Assert.False(screen.IsShown("PlayButton") || InputLocks.IsLocked(Controls.Feet));
        Assert.Same(eyes, Camera.Main);
        game.Run(3);
        // The tablet has been used once, so the prompt must not come back, though it can still be
        // picked up.
        Assert.DoesNotContain("Pick up your tablet", screen.Texts);
        game.PickUpTablet();
    }

    [Fact]
    public void UncollectedPayIsPaidOnceAndCountedUpEvenIfTheShowingIsInterrupted()
    {
        using var game = Tablet.InHubAfter(3, record =>
        {
            record.Reach(level: 2, andXp: 80);
            record.Money = 100;
        });
        // The save has 100 coins with 520 still to come, and XP runs from 40 in level 0 to 80 in
        // level 2.
        game.Data.BeginTabletRewardPresentation(
            pendingMoney: 520, baselineLevel: 0, baselineXp: 40, baselineMoney: 100);
        game.GoTo(ESceneType.CharacterRoom);
        game.PickUpTablet();
        game.Run(1.2f);
        // The scene is reloaded 1.2 seconds into the showing, before it is over. The next pick-up
        // must start from the old values again.
        game.GoTo(ESceneType.CharacterRoom);

        var screen = game.PickUpTablet();
        Assert.Equal(
            ("100", $"XP 40/{Numbers.XpSpan(0)}"), (screen.Read("CurrencyPanel/MoneyText"), screen.Read("XpText")));
        var (amounts, levels) = (new List<int>(), new List<string>());
        // The condition also serves as a probe: each time it is asked, it notes the money and
        // level on screen.
        game.RunUntil(() =>
        {
            amounts.Add(int.Parse(screen.Read("CurrencyPanel/MoneyText")));
            levels.Add(screen.Read("CurrentLevelText"));
            return !game.Data.HasTabletRewardPresentationPending;
        });

        // 100 and 520 make 620; paying again after the interruption would give 1140.
        Assert.Equal((620, 620), (game.Data.CurrentMoney, amounts[^1]));
        // A list equal to its sorted self has no step down. More than 20 different amounts show a
        // count, not a jump, and each level appears in turn.
        Assert.Equal(amounts.Order(), amounts);
        Assert.True(amounts.Distinct().Count() > 20);
        Assert.Equal(["Lv 1", "Lv 2", "Lv 3"], levels.Distinct());
        Assert.Equal($"XP 80/{Numbers.XpSpan(2)}", screen.Read("XpText"));
    }

    [Fact]
    public void DuringTheGuidedTourNothingIsPaidOrShownUntilItsStepsAskForIt()
    {
        using var game = Tablet.InHubAfter(3, record => record.Reach(level: 1, andXp: 50));
        // Clearing the finished tutorials makes the guided tour run, which then decides when the
        // reward is shown.
        SaveGameBridge.Data!.CompletedTutorialIds.Clear();
        game.Data.BeginTabletRewardPresentation(pendingMoney: 520, baselineLevel: 0, baselineXp: 0, baselineMoney: 0);
        var screen = game.PickUpTablet();
        game.Run(3);
        Assert.Equal(0, game.Data.CurrentMoney);

        var showing = World.First<TabletRewardPresentation>()!;
        showing.PlayTabletLevelRewardAnimation();
        game.Run(3);
        // The level step already credits the 520, but the label stays at 0 until the money step
        // counts it up.
        Assert.Equal((520, "0"), (game.Data.CurrentMoney, screen.Read("CurrencyPanel/MoneyText")));

        showing.PlayTabletMoneyRewardAnimation();
        game.RunUntil(() => !game.Data.HasTabletRewardPresentationPending);
        Assert.Equal((520, "520"), (game.Data.CurrentMoney, screen.Read("CurrencyPanel/MoneyText")));
    }
}

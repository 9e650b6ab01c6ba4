/*
 * Checks the two offers that can come between choosing a route and taking off: a boost that
 * doubles the flight's budget for a watched video, and a celebrity flight with a richer purse. The
 * first test asks a bare config which levels bring which offer; the others play through a game
 * host. Flag, budget, level and pair index live in game.Data, so each flow reads them there before
 * and after a flight.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Hub;

public sealed class FlightOfferTests
{
    /// <summary>
    /// Nothing is set on the config, so its fallback answers. Of levels 1 to 17 those with
    /// remainder 2 by three bring the boost, and those with remainder 5 by six the celebrities.
    /// Level 5 is thus the first with both, and level 2 has the boost alone.
    /// </summary>
    [Fact]
    public void WithoutAScheduleTheBoostComesEveryThirdFlightAndTheCelebritiesEverySixth()
    {
        var (schedule, flights) = (new CelebrityFlightConfigSO(), Enumerable.Range(1, 17));

        Assert.Equal([2, 5, 8, 11, 14, 17], flights.Where(schedule.ShouldTriggerAtLevel));
        Assert.Equal([5, 11, 17], flights.Where(schedule.BringsCelebritiesAtLevel));
    }

    [Fact]
    public void TheBoostWaitsForItsOwnVideoAndHelpsOneFlightOnly()
    {
        using var game = Tablet.InHubAfter(1);
        var screen = game.PickUpTablet();
        game.AwaitVideo();
        foreach (var button in (string[])["PlayButton", "SelectButton", "StartFlightButton", "WatchAdButton"])
            game.Choose(button);
        // Neither a video closed early nor a reward for another placement may set the flag.
        game.CloseAdEarly();
        AdBreak.Reward("DAILY_WHEEL");
        game.Run(1);
        Assert.False(game.Data.IsPreFlightBoost);

        game.Choose("WatchAdButton");
        game.WatchAd();
        // The same reward arrives a second time. The budget must still be exactly twice the
        // level's amount, not four times.
        AdBreak.Reward("PREFLIGHTBOOST");
        game.WaitFor(ESceneType.GameLevel);
        Assert.Equal(2 * game.Data.GetCurrentLevelContentMoneyReward(), game.Data.ContentMoney);
        EventManager.Trigger(Consts.EventNames.GameEnded);
        game.RunUntil(() => screen.CanPress("CollectButton"), seconds: 20);
        Assert.Contains("Pre Flight Boost", screen.Texts);
        screen.Press("CollectButton");
        game.WaitFor(ESceneType.CharacterRoom);

        // On the following flight the flag is down and the budget is back to the plain amount.
        game.PickUpTablet();
        game.Choose("PlayButton");
        game.FlyTo(FlightDestination.NewYork);
        var budget = game.Data.GetCurrentLevelContentMoneyReward();
        Assert.Equal((false, budget), (game.Data.IsPreFlightBoost, game.Data.ContentMoney));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void WhoeverDeclinesTheBoostTwiceHasNotSentTheCelebritiesAway(int pair)
    {
        using var game = Tablet.InHubAfter(4, record => record.CelebrityPairIndex = pair);
        var screen = game.PickUpTablet();
        foreach (var button in (string[])["PlayButton", "SelectButton", "StartFlightButton"]) game.Choose(button);
        // The rectangle is kept before the click, because the popup that holds the button is about
        // to close.
        var declined = screen.Find<Button>("PreFlightBoostPopup/NoThanksButton").ScreenRect;
        game.Click(declined.Center);
        game.Run(0.2f);
        // Escape, 0.2 seconds after the click, is a second refusal while the first is still being
        // handled.
        game.Tap(Key.Escape);
        game.Run(2);

        // This click lands where the old button was. The celebrity popup must survive it, so none
        // of its buttons may overlap that place.
        game.Click(declined.Center);
        game.Run(0.5f);
        Assert.True(screen.CanPress("CelebrityFlightPopup/AcceptButton"));
        Assert.All(
            screen.All<Button>().Where(button => button.Object.GetInParents<CelebrityFlightPopup>() is not null),
            button => Assert.False(button.ScreenRect.Overlaps(declined)));
    }

    [Fact]
    public void ACelebrityFlightIsFlownForARicherPurseAndIsOverAfterwards()
    {
        using var game = new GameHost(prepare: record => record.SkipTo(5));
        var player = new TestPlayer(game);
        player.Repertoire.Get<AnsweringOffers>().TakesCelebrities = true;
        player.ChooseRoute(buys: false);
        // Read before take-off, since the final total is held against the ordinary salary for this
        // same flight.
        var salary = game.Data.GetCurrentFlightSalary().Total;
        var pace = FlightPace.Of(player);

        player.Fly();

        Assert.Empty(pace.Faults);
        var summary = FlightEndSummaryTracker.Instance.GetSnapshot();
        Assert.InRange(summary.TotalSatisfactionScore / (float)summary.SatisfactionScoreDisplayMax, 1, 1.15f);
        Assert.True(summary.FinalTotal >= 2 * salary);
        player.Collect();
        Assert.False(game.Data.IsCelebrityFlight);
        // The level moves from 5 to 6, and the pair index stands at 1 for the next celebrity
        // flight.
        Assert.Equal((6, 1), (game.Data.SceneLevel, game.Data.GetCelebrityPairIndex()));
    }
}

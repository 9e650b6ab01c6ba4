using Engine.Hosting;
using Sunmerra.Core;
using Sunmerra.Hud;
using Sunmerra.Progress;
using Tests.Flights;
using Tests.Hub;
using static Sunmerra.Core.Consts.RewardedNames;

namespace Tests.Career;

/// <summary>One run of the program in a career: errands in the room and flights, by turns.</summary>
sealed class CareerEvening
{
    const string LeftEarly = "a video left early", Boost = "a boost", Celebrity = "a celebrity", Gate = "the gate";

    readonly GameHost game;
    readonly Sightings sightings;
    readonly Random dice;
    readonly TestPlayer player;
    readonly Errands errands;
    readonly Whims whims;

    public CareerEvening(GameHost game, Sightings sightings, CareerAlbum album, Random dice)
    {
        (this.game, this.sightings, this.dice, player) = (game, sightings, dice, new TestPlayer(game));
        (errands, whims) = (new Errands(player), new Whims(player, sightings));
        sightings.Expect(LeftEarly, Boost, Celebrity, Gate);
        sightings.Follow();
        player.Desk.Pictured += album.Take;
        game.NextFrameSeconds = () =>
        {
            sightings.Look();
            whims.Reconsider();
            album.Look();
            return HeadlessHost.FrameSeconds;
        };
    }

    int Flight => game.Data.SceneLevel;

    /// <summary>From the logo or the room to the next flight's summary, and home again.</summary>
    public void FlyTheNextFlight()
    {
        player.WaitUntil(() => Scenes.Active.Name is "MainMenu" or "Cabin", seconds: 30);
        var flight = Flight;
        if (Scenes.Active.Name == "MainMenu") LeaveHome();
        whims.Plan(dice);
        player.Fly();
        if (game.Arrivals.Contains(ESceneType.Airport)) sightings.Note(Gate);
        if (game.Data.IsPreFlightBoost) sightings.Note(Boost);
        if (game.Data.IsCelebrityFlight) sightings.Note(Celebrity);
        TakeThePay();
        Assert.Equal(flight + 1, Flight);
    }

    void LeaveHome()
    {
        player.PickUpTablet();
        errands.ClaimTheDailyReward();
        errands.ClaimDailyTasks(drawsAnew: IsDue(DailyTasksRefresh));
        Shop();
        if (IsDue(DailyWheel)) errands.Spin();
        errands.CollectRegions();
        errands.ReadMail();
        SpendTheMoney();
        if (Flight % 4 == 0) errands.Dress(buys: Flight > 10);
        errands.LookAt(dice.Next(2) == 0 ? "CompanyCardButton" : "SettingsButton");

        errands.SetOff();
        TakeTheOffers();
    }

    /// <summary>The offer of a while without ads ends with the interstitial, which a gift's video puts off.</summary>
    void Shop()
    {
        if (!sightings.HasWatched(NoAds30Min)) errands.Shop(gifts: 1, takesTheAdBreak: true);
        else errands.Shop(gifts: IsDue(AdLadder) ? 5 : 0);
    }

    /// <summary>
    /// Routes and skills take turns in coming first, since either could use up all there is. Somebody who watches so
    /// many videos is rich, and must go on a spree and leave the budget small to ever be short of either.
    /// </summary>
    void SpendTheMoney()
    {
        if (Flight > 3 && !sightings.HasWatched(TrainingNotEnoughCoins))
        {
            RunShortOfALesson();
            errands.Train(watchesForCoins: true, paysInFull: false);
            if (!sightings.HasWatched(TrainingNotEnoughCoins)) return;
        }
        if (Flight % 2 == 0) errands.BuyARoute(watchesForCoins: IsDue(WorldTourNotEnoughCoins));
        errands.Train(IsDue(TrainingNotEnoughCoins), raisesTheBudget: sightings.HasWatched(X2ContentMoney));
        errands.Apply();
        for (var routes = 0; routes < 4 && Flight > 3 && !sightings.HasWatched(WorldTourNotEnoughCoins); routes++)
            errands.BuyARoute(watchesForCoins: true, isThrifty: false);
        errands.BuyARoute(watchesForCoins: IsDue(WorldTourNotEnoughCoins));
    }

    /// <summary>Buys just such routes as leave too little for a lesson, but enough for its video.</summary>
    void RunShortOfALesson()
    {
        var lessons = Content.AssetsIn<SkillSo>()
            .Where(skill => SkillManager.Instance.GetSkillState(skill) == SkillState.Buyable).ToList();
        var onSale = game.Data.GetAllDestinations()
            .Where(city => game.Data.GetDestinationState(city.Destination, out _) == DestinationLockState.NeedsGold);
        foreach (var city in Choose([.. onSale], game.Data.CurrentMoney) ?? []) errands.BuyTheRouteTo(city);

        FlightDestination[]? Choose(FlightDestinationSO[] cities, float purse) =>
            lessons.Exists(lesson => purse < lesson.Cost && lesson.Cost < 2 * purse) ? []
            : purse < 0 || cities is not [var first, .. var others] ? null
            : Choose(others, purse - first.GoldUnlockCost) is { } rest ? [first.Destination, .. rest]
            : Choose(others, purse);
    }

    void TakeTheOffers()
    {
        player.Repertoire.Get<AnsweringOffers>().TakesCelebrities = !sightings.HasMet(Celebrity) || dice.Next(2) == 0;
        if (Flight < 3 || !IsDue(PreFlightBoost)) return;
        if (!sightings.HasMet(LeftEarly) && player.TryWatch("WatchAdButton", leavesEarly: true))
            sightings.Note(LeftEarly);
        player.TryWatch("WatchAdButton");
    }

    void TakeThePay()
    {
        player.Body.Stand();
        player.WaitUntil(() => player.Screen.CanPress("CollectButton"), seconds: 20);
        game.Run(1);
        player.Desk.Picture("summary");
        var settlement = LevelEndUI.Instance.Settlement!;
        var sparesGems = sightings.HasMet(Whims.GemsForSupplies) && dice.Next(3) == 0;
        if (sparesGems && player.TryPress("FillButton", seconds: 0)) player.Settle();

        var (purse, pay) = (game.Data.CurrentMoney, settlement.Snapshot.FinalTotal);
        if (IsDue(X2CoinLevelEnd) && player.TryWatch("RewardedButton")) pay = settlement.RewardedTotal;
        else player.Press("CollectButton");
        player.WaitUntil(() => Scenes.Active.Name == "MainMenu", seconds: 30);
        Assert.Equal(purse + pay, game.Data.CurrentMoney, tolerance: 1);
    }

    /// <summary>Each video is taken once, and more only after the interstitial, which every video puts off.</summary>
    bool IsDue(string placement) =>
        !sightings.HasWatched(placement) || sightings.HasMet(Whims.Interstitial) && dice.Next(3) == 0;
}

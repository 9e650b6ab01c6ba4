/*
 * Puts the same question to each rewarded video of the game: does it say when none is ready, pay
 * nothing when closed early and pay once when watched? A method for each kind of place brings a
 * game to the point where the video is offered and returns an Offer, which holds the game, the
 * action that asks for the video and a reading of what the reward changes. AssertIsFair then asks
 * three times through that action and compares the readings.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Cabin;
using Sunmerra.Core;
using Sunmerra.Progress;
using Sunmerra.Requests;
using Tests.Emergencies;
using Tests.Flights;
using Tests.Requests;
using static Sunmerra.Core.Consts.RewardedNames;

namespace Tests.Ads;

/// <summary>Every video that the game offers, asked for as a player asks.</summary>
public class PlacementTests
{
    /// <summary>
    /// Holds functions, not offers, so that a game starts only when its own test runs. Placements
    /// missing here are taken to be a guest's request.
    /// </summary>
    static readonly Dictionary<string, Func<Offer>> Offers = new()
    {
        [X2CoinLevelEnd] = AtTheEndOfAFlight,
        [X2ContentMoney] = () => InTheOrder(() => Data.ContentMoney, "RewardedAdButton"),
        [PreFlightBriefingContentUnlock] = () =>
            InTheOrder(() => ContentManager.Instance.IsPurchased(Nuts), "NextButton", "SupplyNuts"),
        [PreFlightBoost] = () => OnTheTablet(
            1, () => Data.IsPreFlightBoost, "PlayButton", "SelectButton", "StartFlightButton", "WatchAdButton"),
        [WorldTourNotEnoughCoins] = () =>
            OneCoinShort(3, () => Record.UnlockedDestinations.Count, "PlayButton", "Madrid/BuyButton"),
        [TrainingNotEnoughCoins] = () =>
            OneCoinShort(9, () => Record.OwnedSkills.Count, "SkillsButton", "HotMeals/TrainButton"),
        [AdLadder] = () => OnTheTablet(9, () => Data.CurrentMoney, "StoreButton", "LadderTab", "WatchNextButton"),
        [DailyWheel] = () => OnTheTablet(9, () => Record.DailyWheelLastSpinDay, "DailyWheelButton", "SpinButton"),
        [DailyTasksRefresh] = () => OnTheTablet(9, TodaysTasks, "DailyTasksButton", "RefreshButton"),
        [NoAds30Min] = InTheShopAfterARestart,
        [FireExtinguishRewardedPlacement] = () => InAnEmergency("Fire"),
        [FirstAidKitRewardedPlacement] = () => InAnEmergency("Turbulence"),
        [VomitBagRewardedPlacement] = () => InAnEmergency("Sickness"),
    };

    /// <summary>
    /// The keys of the table and the extras together. A placement from neither would fail in
    /// AtAGuestWhoAsksFor, which looks for exactly one match.
    /// </summary>
    public static TheoryData<string> Placements => [.. Offers.Keys, .. Extra.All.Select(extra => extra.Placement)];

    static DataManager Data => DataManager.Instance;

    static SaveData Record => SaveGameBridge.Data!;

    static ContentSubCategorySo Nuts => Content.Asset<ContentSubCategorySo>("SupplyNuts");

    [Theory]
    [MemberData(nameof(Placements))]
    public void ItSaysWhenNoneIsReadyPaysNothingWhenClosedEarlyAndOnceWhenWatched(string placement) =>
        AssertIsFair(placement, Offers.GetValueOrDefault(placement)?.Invoke() ?? AtAGuestWhoAsksFor(placement));

    [Fact]
    public void TheSameHoldsForAPilotsRequest()
    {
        var flight = new RequestFlight(new());
        var task = new PilotServiceRequestTask { RequestFromAllPilots = true, AllowedRequests = [] };
        flight.Start(task);
        flight.StandAt(0, 2.75f);
        new ServiceRound(flight.Game).AimAt(Cockpit.Pilots[0]);

        // A request gives nothing that can be counted, so the gain is whether the task has ended.
        AssertIsFair("PAINKILLERADUNLOCK", AtTheOffer(new TestPlayer(flight.Game), () => flight.HasEnded(task)));
    }

    [Fact]
    public void TooFewGemsForASkipOpenTheShopAndCostNothing()
    {
        using var game = InAnEmergency("Sickness").Game;
        var player = new TestPlayer(game);
        // One less than the price on the button, so that the shop has to name exactly 1 missing
        // gem.
        var tooFew = int.Parse(player.Screen.Read("PayGems/Words")) - 1;
        // Takes a change, not a total: with 50 gems and a wanted 9 it is given -41.
        Data.GemUpdated(tooFew - Data.CurrentGem);

        game.Tap(player.KeyOf("PayGems/KeyName")!.Value);

        game.RunUntil(() => player.Screen.IsShown("LadderTab"), seconds: 2);
        Assert.Contains("Vomit Bags: 1 more gem needed", player.Screen.Texts);
        Assert.Equal((tooFew, 0), (Data.CurrentGem, Interactor.Instance.GetHeldItemCount()));
    }

    /// <summary>
    /// The order matters: the two rounds that must not pay come first, and the list of payments
    /// spans all three, so a late or double reward shows up in the last check. The offer must stand
    /// again after each refusal. The game is disposed here, not by the caller.
    /// </summary>
    static void AssertIsFair(string placement, Offer offer)
    {
        var (game, ask, gain) = offer;
        using var owner = game;
        var (screen, before, paid) = (new ScreenDriver(game), gain(), new List<string>());
        EventManager.Subscribe<RewardedAdSuccess>(reward => paid.Add(reward.RewardedName), new Scope());

        game.WithoutVideos(ask);
        game.RunUntil(() => screen.CanPress("NotReadyOk"), seconds: 2);
        Assert.Contains("No video is ready", screen.Texts);
        game.Choose("NotReadyOk");
        Assert.False(screen.IsShown("NotReadyOk"));

        game.AwaitVideo();
        ask();
        game.CloseAdEarly();
        // Gives a reward that comes late the time to show before the reading is compared.
        game.Run(1);
        Assert.Equal(before, gain());

        ask();
        Assert.False(AddManager.Instance.ShowRewarded(placement), "A second press must not be paid for too.");
        game.WatchAd();
        // Gains are boxed values, so Equals compares what they hold; the == operator on objects
        // would call two equal numbers different.
        game.RunUntil(() => !Equals(before, gain()));
        Assert.Equal([placement], paid);
    }

    /// <summary>
    /// Joined into one string so that two readings compare by content; two lists would differ even
    /// with the same tasks.
    /// </summary>
    static string TodaysTasks() => string.Join(' ', DailyTaskService.Instance.State.Tasks.Select(task => task.TaskId));

    /// <summary>
    /// Presses all buttons but the last at once and keeps the last as the action that asks. At
    /// least one button is needed.
    /// </summary>
    static Offer ByButtons(GameHost game, Func<object> gain, string[] buttons)
    {
        foreach (var button in buttons[..^1]) game.ChooseByKeys(button);
        return new(game, () => game.ChooseByKeys(buttons[^1]), gain);
    }

    static Offer OnTheTablet(int flights, Func<object> gain, params string[] buttons)
    {
        var game = Tablet.InHubAfter(flights, record => record.Reach(level: 6));
        game.PickUpTablet();
        return ByButtons(game, gain, buttons);
    }

    /// <summary>
    /// The price is known only from the dialog, so it is opened twice: first to read the price,
    /// then, with one coin less than that, to reach the button that offers the video.
    /// </summary>
    static Offer OneCoinShort(int flights, Func<object> gain, string tile, string buy)
    {
        var (game, pressBuy, _) = OnTheTablet(flights, gain, tile, buy);
        pressBuy();
        // The points group thousands: "1.500" is read as 1500 and leaves 1499 coins.
        Record.Money = int.Parse(new ScreenDriver(game).Read("coinAmountTraning").Replace(".", "")) - 1;
        game.Choose("btnNoThanks");
        return ByButtons(game, gain, [buy, "earnCoinBtn"]);
    }

    static Offer InTheOrder(Func<object> gain, params string[] buttons)
    {
        var game = GameHost.InFlight(flight: 3);
        var screen = new ScreenDriver(game);
        new TestPlayer(game).FlyUntil(() => screen.IsShown("Briefing/NextButton"));
        game.Run(1);
        var offer = ByButtons(game, gain, buttons);
        // An empty purse means that the item can only be had by video. With a single button the
        // money itself is the gain, and doubling zero would never change the reading.
        if (buttons.Length > 1) Data.ContentMoneySet(0);
        return offer;
    }

    static Offer AtTheEndOfAFlight()
    {
        var game = GameHost.InFlight(flight: 2);
        // Ends the flight by its event instead of flying it through.
        EventManager.Trigger(Consts.EventNames.GameEnded);
        game.RunUntil(() => new ScreenDriver(game).CanPress("RewardedButton"), seconds: 20);
        return ByButtons(game, () => Data.CurrentMoney, ["RewardedButton"]);
    }

    static Offer InTheShopAfterARestart()
    {
        var game = Tablet.InHubAfter(4);
        game.PickUpTablet();
        return ByButtons(game, () => DailyWheelSystem.Instance.IsNoAdsActive, ["StoreButton", "NoAdsButton"]);
    }

    static Offer InAnEmergency(string kind)
    {
        // Without equipment the player lacks what the emergency calls for, and the skip is
        // offered. The gain is the item that it puts in the player's hands.
        var flight = new EmergencyFlight(isEquipped: false);
        flight.Strike(kind);
        flight.Player.FlyUntil(() => flight.Player.Screen.IsShown("AdSkip/Offer"));
        flight.Player.Body.Stand();
        return AtTheOffer(flight.Player, () => Interactor.Instance.GetHeldItemCount());
    }

    static Offer AtAGuestWhoAsksFor(string placement)
    {
        // The flight has one special request, and the task allows only the one that belongs to the
        // placement, so exactly one guest is asking.
        var flight = new RequestFlight(new() { SpecialRequestCount = 1 }).AfterTheFirstRound();
        var task = new PassengerSpecialRequestTask
        {
            AllowedRequests = Extra.All.Single(extra => extra.Placement == placement).Request,
        };
        flight.Start(task);
        var guest = flight.Asking.Single();
        flight.StandBy(guest);
        new ServiceRound(flight.Game).AimAt(guest.Interactable);
        return AtTheOffer(new TestPlayer(flight.Game), () => flight.HasEnded(task));
    }

    /// <summary>
    /// The wait belongs to the action and not to the setup, because the offer has to appear anew
    /// each time it is asked. The key is tapped 0.8 seconds after it shows.
    /// </summary>
    static Offer AtTheOffer(TestPlayer player, Func<object> gain) => new(player.Game, () =>
    {
        player.Game.RunUntil(() => player.Screen.IsShown("WatchAd/KeyName"), seconds: 2);
        player.Game.Run(0.8f);
        player.Game.Tap(player.KeyOf("WatchAd/KeyName")!.Value);
    }, gain);

    /// <param name="Game">With the offer in front of the player.</param>
    /// <param name="Ask">Asks for the video.</param>
    /// <param name="Gain">Reads what the reward changes.</param>
    sealed record Offer(GameHost Game, Action Ask, Func<object> Gain);
}

/*
 * Does the chores of the room through the tablet's buttons, as a player would. Most public methods
 * hand Visit a tile and a deed: it goes home, presses the tile, does the deed and goes home again,
 * and a tile that can't be pressed skips the errand quietly. GoHome is the common starting point,
 * found by the play button being pressable. A tour may leave the room at nearly any step, so
 * IsAtHome is asked again after waiting. Dress and SetOff steer by themselves, since they leave
 * the tablet or the room.
 */
using Engine.Interface;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Hub;
using Sunmerra.Progress;
using Tests.Flights;
using Tests.Tours;

namespace Tests.Career;

/// <summary>
/// What there is to do in the room between two flights. Each errand begins and ends on the tablet's first page, and
/// does as much as is unlocked and can be paid.
/// </summary>
sealed class Errands(TestPlayer player)
{
    static readonly string[] TrainingTabs = ["SalesTab", "ServiceTab", "LanguageTab"];

    readonly GameHost game = player.Game;
    readonly ScreenDriver screen = player.Screen;

    /// <summary>False once a tour has sent the player off.</summary>
    static bool IsAtHome => Scenes.Active.Name == "MainMenu" && !LoadingScreenUI.Instance.IsShown;

    public void ClaimTheDailyReward() => Visit("DailyRewardButton", () =>
    {
        if (player.TryPress("DailyRewardPanel/ClaimButton", seconds: 2)) Thank();
    });

    public void ClaimDailyTasks(bool drawsAnew) => Visit("DailyTasksButton", () =>
    {
        if (drawsAnew) player.TryWatch("RefreshButton");
        while (player.TryPress("DailyTaskCard/ClaimButton")) player.Settle();
        player.TryPress("ChestButton");
    });

    public void Spin() => Visit("DailyWheelButton", () =>
    {
        if (player.TryWatch("SpinButton")) Thank();
    });

    public void Shop(int gifts, bool takesTheAdBreak = false) => Visit("StoreButton", () =>
    {
        if (takesTheAdBreak) player.TryWatch("NoAdsButton");
        // The number of gifts is an upper limit: the first tab or video that can't be had ends the
        // loop. The tab is pressed again before each video.
        for (; gifts > 0 && player.TryPress("LadderTab") && player.TryWatch("WatchNextButton"); gifts--) Thank();
    });

    /// <summary>Learns what can be paid, and what a video makes up for.</summary>
    public void Train(bool watchesForCoins, bool raisesTheBudget = true, bool paysInFull = true) =>
        Visit("SkillsButton", () =>
        {
            // The buttons of a tab are fetched once, but the filters run lazily, so each button is
            // judged and pressed only after the previous purchase has been answered.
            foreach (var tab in TrainingTabs.Where(tab => raisesTheBudget || tab != "SalesTab"))
                if (player.TryPress(tab))
                    foreach (var _ in player.Buttons("TrainButton").Where(IsWanted).Where(player.TryPress))
                        AnswerIfShort(watchesForCoins);
            player.TryPress("OverviewButton");

            // Without paying in full, only courses beyond the player's means are pressed, so that
            // the shortage panel comes up: with 300 coins a course for 500 is wanted, one for 300
            // is not. An earlier purchase may have removed a button, hence the check that it is
            // alive.
            bool IsWanted(Button button) => paysInFull || button.IsAlive() && button.IsActive
                && PriceOf(button) > game.Data.CurrentMoney;
        });

    public void Apply() => Visit("JobsButton", () =>
    {
        // Any stops at the first button that takes the press, so there is one application at most.
        if (player.Buttons("BtnApply").Any(player.TryPress)) player.TryPress("continueBtn", seconds: 5);
    });

    public void ReadMail() => Visit("MailButton", () =>
    {
        // The list is fixed before the first letter is opened, because reading changes what the
        // filter looks at.
        foreach (var letter in World.All<MailItemUI>().Where(letter => !letter.Mail.IsRead).ToList())
            player.TryPress(letter.MailButton);
    });

    public void CollectRegions() => Visit("MapButton", () =>
    {
        game.Run(1);
        while (player.TryPress("WorldMapPanel/ClaimButton")) player.TryPress("PurchaseSuccessPanel/CloseButton", 3);
        // The presses happen inside the lazy filter, so each page is closed with Escape before the
        // next button is tried.
        foreach (var _ in ((string[])["PinButton", "PartRewardButton", "LogbookButton"]).Where(
            button => player.TryPress(button)))
        {
            player.Desk.Tap(Key.Escape);
            game.Run(0.6f);
        }
    });

    public void LookAt(string button) => Visit(button, () => game.Run(1));

    /// <summary>Buys the cheapest route, unless the player is thrifty and an open city has yet to be seen.</summary>
    public void BuyARoute(bool watchesForCoins, bool isThrifty = true) => Visit("PlayButton", () =>
    {
        if (isThrifty && player.Buttons("SelectButton").Exists(LeadsSomewhereNew)) return;
        // MinBy gives null when no route is for sale, and then nothing is bought.
        if (player.Buttons("BuyButton").Where(button => CityOf(button) is not null).MinBy(PriceOf) is { } cheapest
            && player.TryPress(cheapest))
            AnswerIfShort(watchesForCoins);
    });

    /// <summary>
    /// The city must have a buy button once the page is open, as First throws otherwise.
    /// </summary>
    public void BuyTheRouteTo(FlightDestination city) =>
        Visit("PlayButton", () => player.TryPress(player.Buttons("BuyButton").First(button => CityOf(button) == city)));

    /// <summary>Goes to the mirror, and leaves it in another outfit if there is one to be had.</summary>
    public void Dress(bool buys)
    {
        GoHome();
        if (!IsAtHome || !player.TryPress("Home/CloseButton")) return;
        WalkUpTo(World.First<MirrorObject>()!);
        game.RunUntil(() => CharacterPanelController.Instance.IsOpen);
        game.Run(2);
        FollowTheGuide();
        foreach (var card in World.All<OutfitCardView>().Select(card => card.Object.Require<Button>()))
        {
            // The outfit being worn is passed over, and the first other one that can be saved ends
            // the search.
            if (screen.IsShown($"{card.Object.Name}/EquippedFrame") || !player.TryPress(card)) continue;
            if (buys) player.TryPress("CharacterPanel/BuyButton", seconds: 0);
            if (player.TryPress("SaveButton", seconds: 0)) break;
        }
        GoHome();
    }

    /// <summary>Picks a city, a new one if there is any, and starts. The offers are left to the caller.</summary>
    public void SetOff()
    {
        GoHome();
        if (!IsAtHome || !player.TryPress("PlayButton")) return;
        player.Settle();
        if (!IsAtHome) return;
        // The single | matters: the start button is pressed even when a city has been picked, and
        // it alone will do if none can be. True sorts after false, so the descending order puts
        // new cities first.
        Assert.True(
            player.Buttons("SelectButton").OrderByDescending(LeadsSomewhereNew).Any(player.TryPress)
                | player.TryPress("StartFlightButton"),
            $"No flight can be started: {string.Join(" · ", screen.Texts)}");
    }

    static FlightDestination? CityOf(Button button) =>
        button.Object.GetInParents<WorldTourDestinationRow>()?.Destination;

    static bool LeadsSomewhereNew(Button button) =>
        CityOf(button) is { } city && !SaveGameBridge.Data!.VisitedDestinations.Contains((int)city);

    /// <summary>
    /// Only digits are kept, so "1,250" is read as 1250. A text without any digit makes the parse
    /// throw.
    /// </summary>
    static int PriceOf(Button button) => int.Parse(string.Concat(
        (button.Object.Find("CostText")?.Require<Label>().Text ?? button.Text).Where(char.IsDigit)));

    void Visit(string tile, Action deed)
    {
        GoHome();
        if (!IsAtHome || !player.TryPress($"Home/{tile}", seconds: 0)) return;
        // A tour takes the place of the deed, which is then left out for this visit.
        if (!FollowTheGuide()) deed();
        GoHome();
    }

    /// <summary>False if no tour has begun.</summary>
    bool FollowTheGuide()
    {
        // Asked before settling, because the tour may be over afterwards.
        var begins = player.Repertoire.Get<FollowingTours>().Applies;
        if (begins) player.Settle();
        return begins;
    }

    void GoHome()
    {
        for (var steps = 0; IsAtHome; steps++)
        {
            player.Settle();
            if (!IsAtHome || screen.CanPress("Home/PlayButton")) return;
            // Twelve attempts are allowed; the check fails on the thirteenth round instead of
            // looping forever.
            Assert.True(steps < 12, $"There is no way back to the first page: {string.Join(" · ", screen.Texts)}");
            // With no modal open the tablet has to be picked up first; otherwise Escape steps back
            // from whatever is on top.
            if (Screens.TopModal is null) WalkUpTo(World.First<TabletObject>()!);
            else player.Desk.Tap(Key.Escape);
            game.Run(1.5f);
        }
    }

    void WalkUpTo(BaseObject thing)
    {
        player.WaitUntil(() => !InputLocks.IsLocked(Controls.Hands) && thing.IsInteractable());
        player.Attend(thing);
    }

    /// <summary>
    /// A missing prize fails the test here, whereas the errands let most other missing buttons
    /// pass.
    /// </summary>
    void Thank() => Assert.True(player.TryPress("OkButton", seconds: 10), "No prize is shown.");

    void AnswerIfShort(bool watchesForCoins)
    {
        if (!screen.IsShown("NotEnoughCoinsPanel")) return;
        // The refusal is also pressed when a video was wanted but could not be watched, so the
        // panel doesn't stay in the way.
        if (!watchesForCoins || !player.TryWatch("earnCoinBtn")) player.TryPress("btnNoThanks");
    }
}

/*
 * Exercises the screen on which supplies are chosen before a flight: its pages, budget, gem
 * prices, videos and default picks. Most tests start a flight, set the budget, call Open to bring
 * up the screen, and then press cards by name. OnBoard tells what has been chosen, in the order in
 * which the content manager lists it. Expected prices are computed from the game's own data, so
 * that a change of prices does not break the tests, while budgets are often set to the exact sum
 * so that a dearer choice must be refused.
 */
using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Briefing;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Hud;
using Sunmerra.Progress;
using Tests.Flights;

namespace Tests.Briefing;

public sealed class BriefingScreenTests
{
    /// <summary>
    /// A gate config with a type and no further entries, handed to the game as a file, for tests
    /// that need the later pages and extras.
    /// </summary>
    static readonly (string, string) EverythingUnlocked =
        ("flows/gates.assets.json", """{ "FlightContentGateConfig": { "type": "FlightContentGateConfigSo" } }""");

    static int SteakInGems => ContentManager.GetGemAlternatePrice(Numbers.Supply("GourmetSteak"));

    /// <summary>
    /// One item from each of the three groups. Used as the budget, it leaves nothing over for a
    /// dearer choice.
    /// </summary>
    static float CheapestThree => Numbers.PriceOfSupplies("BudgetMeal", "TapWater", "PaperNapkin");

    static string OnBoard =>
        string.Join(", ", ContentManager.Instance.GetPurchasedItems().Select(item => item.SubCategoryName));

    [Fact]
    public void TheFirstFlightCannotStartBeforeEachGroupHasAChoice()
    {
        using var game = GameHost.InFlight(flight: 1);
        var (screen, total) = (Open(game), Numbers.PriceOfSupplies("HotMeal", "TapWater", "WetWipe"));
        // Exactly the sum of the three items picked below, so the dearer cards tried on the way
        // cannot be paid for.
        game.Data.ContentMoneySet(total);
        var orders = 0;
        EventManager.Subscribe(Consts.EventNames.OrderRequested, () => orders++);
        // On the first flight nothing is picked in advance. The button already reads "Flight"
        // because no further page follows.
        Assert.Equal(("", "Flight"), (OnBoard, screen.Read("NextButton")));

        // Tap water is pressed twice on purpose: a second press must not take a basic off again,
        // as it does with the extras on later pages.
        foreach (var card in (string[])["SupplyHotMeal", "SupplyGlacialWater", "SupplyTapWater", "SupplyTapWater"])
        {
            game.Choose(card);
            if (screen.IsShown("Shop")) game.Choose("Shop/BackButton");
            Assert.False(screen.CanPress("NextButton"));
        }
        screen.Press("SupplyHotTowel");
        // The refused card is moved out of place for a moment, so its position is read right after
        // the press, before any time passes.
        Assert.NotEqual(Vector3.Zero, screen.Find<Button>("SupplyHotTowel").Object.LocalPosition);
        Assert.False(screen.CanPress("NextButton"));
        screen.Press("SupplyWetWipe");

        Assert.Equal(("Hot Meal, Tap Water, Wet Wipe", Money.Dollars(total)), (OnBoard, screen.Read("TotalCost")));
        Assert.Equal(3, World.All<SelectedSubCategoryIconView>().Count);
        // The filled parts of the stars add up to 5 / 3, about 1.67 stars.
        Assert.Equal(
            5f / 3, screen.All<Image>().Where(star => star.Object.Name == "Earned").Sum(star => star.Amount), 0.01f);

        screen.Press("NextButton");
        game.Run(seconds: 0.5f);
        Assert.Equal(1, orders);
        // Once ordered, the screen must be gone and the player able to walk again.
        Assert.False(screen.IsShown("NextButton") || InputLocks.IsLocked(Controls.Feet));
    }

    [Fact]
    public void TheKeyboardAloneOrdersAndTheGemQuestionStartsOnItsRefusal()
    {
        using var game = GameHost.InFlight(flight: 2, record => record.Gem = SteakInGems + 5);
        game.Data.ContentMoneySet(CheapestThree);
        var screen = Open(game);

        Choose("SupplyGourmetSteak");
        game.Tap(Key.Enter);
        // The focus rests on the refusal, so Enter alone would not spend gems; ApplyButton has to
        // be reached by Tab.
        Assert.Equal("CancelButton", Screens.Focused?.Object.Name);
        Choose("ApplyButton");
        // The record began with the price plus 5, so 5 are left, and the focus is back on the card
        // that raised the question.
        Assert.Equal(("SupplyGourmetSteak", 5), (Screens.Focused?.Object.Name, game.Data.CurrentGem));
        for (var page = 0; page < 3 && screen.IsShown("NextButton"); page++) Choose("NextButton");
        Assert.False(screen.IsShown("NextButton"));

        void Choose(string name)
        {
            // Gives up after 20 tabs and presses Enter wherever the focus then is; a card that
            // cannot be reached shows up in the checks that follow.
            for (var tabs = 0; tabs < 20 && Screens.Focused?.Object.Name != name; tabs++) game.Tap(Key.Tab);
            game.Tap(Key.Enter);
            game.Run(seconds: 1);
        }
    }

    [Fact]
    public void TheBudgetIsTheLevelsRewardWithBuffsAndThenTheBonusOfSkills()
    {
        using var game = GameHost.WithManagers();
        var skill = Content.Asset<EffectSkillSo>("Budget1");
        typeof(EffectSkillSo).GetProperty(nameof(skill.EffectValue))!.SetValue(skill, 30);
        SaveGameBridge.SetSkillOwned(skill.SkillID);
        // The reward of 100 grows by the buff of 0.2 to 120, and the skill then adds 30: 150.
        // Adding the skill first would give 156.
        game.Data.LevelProgressionData.LevelRequirements[0] = new() { ContentMoneyReward = 100 };
        BuffService.SetSource(this, BuffTotals.Aggregate([new Buff { Type = BuffType.ContentMoney, Value = 0.2f }]));
        // A leftover amount that entering the level must replace, not add to.
        game.Data.ContentMoneySet(999);

        game.GoTo(ESceneType.GameLevel);
        Assert.Equal("$150", Open(game).Read("Budget"));
    }

    [Fact]
    public void BottledWaterBoughtAndServedByHandIsOneRowOfTheSummary()
    {
        using var game = GameHost.InFlight(flight: 2);
        var (player, screen) = (new TestPlayer(game), new ScreenDriver(game));
        // Read before the flight, as the number of servings that the summary has to show.
        var glasses = LevelManager.Instance.CurrentLevel!.PassengerConfig.WaterCount;
        player.FlyUntil(() => screen.IsShown("NextButton"));
        game.Run(seconds: 0.5f);
        screen.Press("SupplyBottledWater");
        player.Fly();
        game.RunUntil(() => screen.CanPress("CollectButton"));

        // Buying and serving must be counted under one key; a second line with "Water" in it would
        // fail here.
        var row = Assert.Single(LevelEndUI.Instance.Settlement!.SatisfactionLines, line => line.Key.Contains("Water"));
        Assert.Equal((SatisfactionType.ServeWaterBottled, glasses), (row.SatisfactionType, row.SuccessCount));
        Assert.Single(screen.Texts, "Bottled water");
    }

    [Fact]
    public void TheThreeCheapestAreUnlockedAndFitEveryBudget()
    {
        using var game = GameHost.WithManagers();
        // The first entry of each service category stands for its cheapest.
        var firsts = ContentManager.Instance.GetAllCategories().FindAll(category => category.IsService)
            .ConvertAll(category => category.SubCategories[0]);

        Assert.Equal(3, firsts.Count(item => !item.HasSkillRequirement));
        // Covers the first 100 levels, counted from zero. If one reward were smaller than the sum,
        // the default picks would not fit that flight's budget.
        Assert.All(
            Enumerable.Range(0, 100),
            level =>
                Assert.True(firsts.Sum(item => item.Cost) <= game.Data.LevelProgressionData[level].ContentMoneyReward));
    }

    [Fact]
    public void GemsAreSpentOnlyAfterAYes()
    {
        using var game = GameHost.InFlight(flight: 2, record => record.Gem = SteakInGems + 5);
        game.Data.ContentMoneySet(CheapestThree);
        var screen = Open(game);
        // The budget fits these three exactly, and they are picked without a press.
        Assert.Equal("Budget Meal, Tap Water, Paper Napkin", OnBoard);

        Ask("SupplyGourmetSteak");
        Assert.Equal(
            $"Spend <color=blue>{SteakInGems} Gems</color> to choose Gourmet Steak for this flight?",
            screen.Read("Popup/Message"));
        // Escape counts as a no: the gems are the same as before.
        game.Tap(Key.Escape);
        game.Run(seconds: 0.5f);
        Assert.Equal($"{SteakInGems + 5}", screen.Read("GemAmount"));

        Ask("SupplyGourmetSteak");
        screen.Press("ApplyButton");
        game.Run(seconds: 0.5f);
        // The meal is now paid for in gems, so only water and napkin remain in the sum of money.
        var rest = Money.Dollars(Numbers.PriceOfSupplies("TapWater", "PaperNapkin"));
        Assert.Equal(("5", rest), (screen.Read("GemAmount"), screen.Read("TotalCost")));

        // Neither the money set free by the meal nor the 5 gems left will buy this one, so the
        // shop opens and the old water stays.
        Ask("SupplyGlacialWater");
        Assert.Equal("Gourmet Steak, Tap Water, Paper Napkin", OnBoard);
        Assert.True(screen.CanPress("Shop/WatchNextButton"));

        void Ask(string card)
        {
            screen.Press(card);
            game.Run(seconds: 1);
        }
    }

    [Fact]
    public void ADefaultPickNeverTouchesTheGems()
    {
        using var game = GameHost.InFlight(flight: 2, record => record.Gem = 30);
        // Nothing is left for a meal. It stays unpicked, although there are gems, and no question
        // about gems comes up.
        game.Data.ContentMoneySet(Numbers.PriceOfSupplies("TapWater", "PaperNapkin"));
        var screen = Open(game);
        Assert.Equal(("Tap Water, Paper Napkin", 30), (OnBoard, game.Data.CurrentGem));
        Assert.False(screen.IsShown("ApplyButton"));
    }

    [Fact]
    public void NobodyIsOfferedMoneyForACelebritysFlightWhereAllIsAboard()
    {
        using var game = GameHost.InFlight(flight: 3, files: EverythingUnlocked);
        game.Data.SetCelebrityFlight(true);
        Assert.False(Open(game).IsShown("RewardedAdButton"));
    }

    [Fact]
    public void LaterFlightsWalkThroughThreePagesAndMayDoubleTheBudgetOnce()
    {
        using var game = GameHost.InFlight(flight: 3, files: EverythingUnlocked);
        var screen = Open(game);
        var budget = game.Data.ContentMoney;
        Assert.Equal($"MAKE {2 * budget}$", screen.Read("RewardedAdButton"));
        game.AwaitVideo();
        screen.Press("RewardedAdButton");
        game.WatchAd();

        // Neither a reward for another placement nor a second one for this placement may count:
        // the budget stays at twice its first value, not four times.
        foreach (var placement in (string[])["OTHER", "X2CONTENTMONEY"]) AdBreak.Reward(placement);
        Assert.Equal(Money.Dollars(2 * budget), screen.Read("Budget"));
        Assert.False(screen.IsShown("RewardedAdButton") || screen.IsShown("BackButton"));

        screen.Press("NextButton");
        Turn("NextButton"); // Meant for the page before, so that no page goes by unseen.
        // Nuts are pressed twice, which puts them on board and takes them off again, so the list
        // checked below has only the pillow and the vomit bags after the basics.
        foreach (var card in (string[])["SupplyNuts", "SupplyPillow", "SupplyNuts"]) screen.Press(card);
        Turn("NextButton");
        screen.Press("SupplyVomitBags");
        Assert.Equal("Flight", screen.Read("NextButton"));
        Turn("BackButton");
        Assert.Equal(("Next", "A little extra"), (screen.Read("NextButton"), screen.Read("PolicyTitle")));
        Assert.EndsWith("Paper Napkin, Pillow, Vomit Bags", OnBoard);

        // A video that was never shown must not unlock its item when some later one pays out.
        game.Data.ContentMoneySet(0);
        game.WithoutVideos(() => game.Choose("SupplyHeadphones"));
        game.Choose("NotReadyOk");
        // Fires the reward by hand, with the right placement but no request waiting for it.
        AdBreak.Reward(Consts.RewardedNames.PreFlightBriefingContentUnlock);
        Assert.DoesNotContain("Headphones", OnBoard);

        // Nor must one that was closed early; one that is watched unlocks it.
        game.AwaitVideo();
        screen.Press("SupplyHeadphones");
        game.CloseAdEarly();
        game.Step(2);
        AdBreak.Reward(Consts.RewardedNames.PreFlightBriefingContentUnlock);
        Assert.DoesNotContain("Headphones", OnBoard);
        screen.Press("SupplyHeadphones");
        game.WatchAd();
        Assert.Contains("Headphones", OnBoard);

        void Turn(string button)
        {
            screen.Press(button);
            // Lets the page finish turning; a press that comes too soon is ignored.
            game.Run(seconds: 0.5f);
        }
    }

    [Fact]
    public void WhatAPackBringsIsNeitherLockedNorPricedAndStays()
    {
        using var game = GameHost.InFlight(flight: 2, files: EverythingUnlocked);
        // Added before the screen opens, so that the pack's contents are already on board when the
        // cards are drawn.
        InventorySystem.Instance.AddItem(Content.Asset<InventoryItemSO>("ComfortPack"), 1);
        var screen = Open(game);
        screen.Press("NextButton");
        game.Run(seconds: 0.5f);

        // The blanket is still locked by the rules; it is the pack that gives it a tick instead of
        // a lock.
        Assert.False(ContentManager.Instance.IsUnlocked(Numbers.Supply("Blanket")));
        Assert.Equal((true, false), (screen.IsShown("SupplyBlanket/SelectedIcon"), screen.IsShown("SupplyBlanket/LockedIcon")));
        foreach (var (supply, name) in new[] { ("SupplyBlanket", "Blanket"), ("SupplyNuts", "Nuts") })
        {
            Assert.False(screen.IsShown($"{supply}/Cost"));
            // Would take off an extra that the player had picked, but what the pack brought stays.
            screen.Press(supply);
            Assert.Contains(name, OnBoard);
        }
    }

    /// <summary>
    /// The skills are granted before the event that opens the screen, so that the better meals are
    /// not held back for want of them. Half a second later the cards can be pressed.
    /// </summary>
    static ScreenDriver Open(GameHost game)
    {
        foreach (var skill in (string[])["HotMeals", "GourmetMeals"])
            SaveGameBridge.SetSkillOwned(Content.Asset<SkillSo>(skill).SkillID);
        EventManager.Trigger(Consts.EventNames.ContentsRequestedEvent);
        game.Run(seconds: 0.5f);
        return new ScreenDriver(game);
    }
}

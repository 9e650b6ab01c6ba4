/*
 * Plays the tablet's skill shop as a player would and checks what is charged, what a video adds
 * and what reaches the save file. Most tests prepare a record, start the hub after some flights,
 * pick up the tablet and then choose buttons by name; each press acts on the panel that the one
 * before it opened, so their order matters. FirstWrite returns the first record saved while an
 * action runs, which shows whether coins and purchase arrive together. The offer rule is also
 * checked alone, on a request without a game.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Tests.Hub;

public sealed class TrainingTests
{
    [Fact]
    public void AVideoPaysExactlyWhatIsMissingAndCompletesThePurchaseInOneWrite()
    {
        // Whole-number arithmetic: a price of 1000 leaves 700 coins, so 300 are missing.
        using var game = WithGourmetMealsForSale(price => price * 7 / 10);
        var (price, coins) = (Numbers.PriceOfSkills("GourmetMeals"), (int)game.Data.CurrentMoney);
        var screen = game.PickUpTablet();
        game.AwaitVideo();
        game.Choose("SkillsButton");
        game.Choose("GourmetMeals/TrainButton");
        // The reward on offer equals the missing amount, so a watched video leaves nothing over.
        Assert.Equal(
            [Money.Dotted(price), $"{coins}", $"{price - coins}", $"+{price - coins}"],
            "coinAmountTraning coinAmountYouHave coinAmountNeedMore earnCoinAmount".Split(' ').Select(screen.Read));

        // Neither an ad closed early nor a reward under another name may pay, and the offer must
        // still be there to choose again.
        game.Choose("earnCoinBtn");
        game.CloseAdEarly();
        AdBreak.Reward("DAILY_WHEEL");
        Assert.Equal(coins, game.Data.CurrentMoney);
        game.Choose("earnCoinBtn");
        var saved = FirstWrite.Of(game, game.WatchAd);
        // The same reward reported again after the purchase must add nothing, hence the zero
        // balance below.
        AdBreak.Reward("TRAINING_NOT_ENOUGH_COINS");
        game.Run(0.5f);

        // No coins and the owned skill in one record rule out a save between the payment and the
        // purchase.
        Assert.Equal((0, 0, true), (saved.Money, game.Data.CurrentMoney, saved.OwnedSkills.Contains("gourmet_meals")));
        Assert.True(screen.IsShown("GourmetMeals/TrainedRoot") && !screen.IsShown("earnCoinBtn"));
    }

    [Fact]
    public void APlayerWhoIsFarFromThePriceIsSentFlyingInstead()
    {
        // One less than half stays under half however an odd price is rounded: 1000 gives 499
        // coins with 501 missing.
        using var game = WithGourmetMealsForSale(price => price / 2 - 1);
        var screen = game.PickUpTablet();
        game.Choose("SkillsButton");
        game.Choose("GourmetMeals/TrainButton");
        Assert.False(screen.IsShown("earnCoinBtn"));

        game.Choose("playBtn");

        Assert.True(screen.CanPress("Hollywood/SelectButton") && !screen.IsShown("TrainingPanel"));
    }

    [Fact]
    public void OnlyAGrandCourseIsCelebrated()
    {
        // The money covers both courses exactly, so the second can be bought only if the first
        // took no more than its price.
        using var game = Tablet.InHubAfter(12, record =>
            (record.Level, record.Money) = (31, Numbers.PriceOfSkills("Spanish", "Japanese")));
        var screen = game.PickUpTablet();
        game.Choose("SkillsButton");
        game.Choose("LanguageTab");
        game.Choose("Spanish/TrainButton");
        Assert.False(screen.IsShown("TrainingPanel/PurchaseSuccessPanel"));

        game.Choose("Japanese/TrainButton");
        game.Choose("TrainingPanel/PurchaseSuccessPanel/CloseButton");

        Assert.True(screen.IsShown("Japanese/TrainedRoot"));
    }

    [Fact]
    public void CoinsFromAVideoAreSavedEvenIfThePurchaseThenFails()
    {
        using var game = Tablet.InHubAfter(3, record => record.Money = 60);
        game.PickUpTablet();
        // A purchase that refuses keeps the reward apart from the spending: 60 coins plus the
        // missing 40 make 100, which must stay.
        World.First<MainMenu>()!.NotEnoughCoinsPanel.Open(new() { Cost = 100, TryCompletePurchase = () => false });

        var saved = FirstWrite.Of(game, () => AdBreak.Reward("TRAINING_NOT_ENOUGH_COINS"));
        // A repeated reward would make it 140.
        AdBreak.Reward("TRAINING_NOT_ENOUGH_COINS");

        Assert.Equal((100, 100), (saved.Money, game.Data.CurrentMoney));
    }

    /// <summary>
    /// The percentage cases fit half the cost rounded to the even number: 2.5 becomes 2, so 2 coins
    /// of 5 are enough, but 3.5 becomes 4, so 3 of 7 are not. Under the maximum, 300 missing coins
    /// are still offered and 301 are not. Having more than the cost also gives 0.
    /// </summary>
    [Theory]
    [InlineData(NotEnoughCoinsAdRule.PercentOfCost, 1000, 500, 500)]
    [InlineData(NotEnoughCoinsAdRule.PercentOfCost, 5, 2, 3)]
    [InlineData(NotEnoughCoinsAdRule.PercentOfCost, 7, 3, 0)]
    [InlineData(NotEnoughCoinsAdRule.PercentOfCost, 100, 120, 0)]
    [InlineData(NotEnoughCoinsAdRule.MaxAmount, 300, 0, 300)]
    [InlineData(NotEnoughCoinsAdRule.MaxAmount, 1000, 699, 0)]
    public void AVideoIsOfferedOnlyWithinItsRule(NotEnoughCoinsAdRule rule, int cost, int coins, int reward)
    {
        var purchase = new NotEnoughCoinsRequest { Cost = cost, AdRule = rule, AdRewardMaxCoins = 300 };

        Assert.Equal(reward, purchase.AdReward(coins));
    }

    [Fact]
    public void ACardPromisesTheBudgetThatTheNextFlightWillHave()
    {
        using var game = Tablet.InHubAfter(4, record =>
        {
            record.Reach(level: 5);
            record.Money = Numbers.PriceOfSkills("Budget1") + 50;
        });
        var screen = game.PickUpTablet();
        var budget = game.Data.GetCurrentLevelContentMoneyReward();
        var (first, second) = (Content.Asset<EffectSkillSo>("Budget1"), Content.Asset<EffectSkillSo>("Budget2"));
        // The steps add up: with a budget of 100 and effects of 20 and 30, the first card reads
        // 100 to 120 and the second 120 to 150, though neither is bought yet.
        var (better, best) = (budget + first.EffectValue, budget + first.EffectValue + second.EffectValue);
        game.Choose("SkillsButton");
        game.Choose("SalesTab");

        Assert.Equal(($"{budget}", $"{better}"), Promise("Budget1"));
        Assert.Equal(($"{better}", $"{best}"), Promise("Budget2"));

        (string, string) Promise(string step) =>
            (screen.Read($"{step}/BeforeBudgetText"), screen.Read($"{step}/AfterBudgetText"));
    }

    [Fact]
    public void TheOverviewUnfoldsOneFieldAtATimeAndSellsWhatCanBePaid()
    {
        using var game = Tablet.InHubAfter(4, record =>
        {
            record.Reach(level: 5);
            record.Money = Numbers.PriceOfSkills("Budget1") + 50;
        });
        var screen = game.PickUpTablet();
        game.Choose("SkillsButton");
        game.Choose("OverviewButton");
        // The button stays visible on a row that cannot be bought now; only pressing it is barred.
        Assert.True(screen.IsShown("SpanishRow/UpgradeButton") && !screen.CanPress("SpanishRow/UpgradeButton"));

        game.Choose("SalesCard");
        game.Run(0.2f);
        Assert.False(screen.IsShown("SpanishRow"));
        Assert.Contains("Unlocks at Lv 5", screen.Read("Budget2Row"));
        game.Choose("Budget1Row/UpgradeButton");
        // The record held 50 coins more than the price, so exactly those remain.
        Assert.Equal((50, "Unlock Bigger Budget II"), (game.Data.CurrentMoney, screen.Read("Budget2Row")));

        // Choosing the open card again folds it without opening another.
        game.Choose("SalesCard");
        Assert.False(screen.IsShown("Budget1Row"));
    }

    [Fact]
    public void EverySkillOnSaleBringsASupplyAboardOrRaisesANumberOfTheFlight()
    {
        using var game = GameHost.WithManagers();
        var onSale = SkillManager.Instance.GetAllCategories()
            .SelectMany(category => category.Skills).Where(skill => skill.Cost != SkillSo.Free);

        // A skill passes if its effect has a type and a value above zero, or if some subcategory
        // requires it; one that does neither would be sold for nothing.
        Assert.DoesNotContain(onSale, skill =>
            skill is not EffectSkillSo { EffectType: not SkillEffectType.None, EffectValue: > 0 }
            && !ContentManager.Instance.TryGetSubCategoryForRequiredSkill(skill, out _));
    }

    /// <summary>
    /// Turns the current price into the player's coins, so each caller states a share of it and the
    /// tests survive a change of price.
    /// </summary>
    static GameHost WithGourmetMealsForSale(Func<int, int> coinsAtPrice) => Tablet.InHubAfter(9, record =>
    {
        record.Reach(level: 11);
        record.Money = coinsAtPrice(Numbers.PriceOfSkills("GourmetMeals"));
        record.OwnedSkills.Add("hot_meals");
    });
}

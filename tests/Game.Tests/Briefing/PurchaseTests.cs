/*
 * Checks how ContentManager pays for supplies out of the flight's budget, gems, rewarded videos
 * and free grants. A test sets its funds with Have, puts supplies on board with Buy, then compares
 * the names on board, the budget spent and the gems left. The managers are static instances that
 * the host brings up, so the host has to exist before they are read. xUnit builds the class anew
 * for each test case, which gives each its own host and feedback list.
 */
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Tests.Briefing;

public sealed class PurchaseTests : IDisposable
{
    readonly GameHost game = GameHost.WithManagers();
    readonly List<string> feedback = [];

    public PurchaseTests()
    {
        Supplies.MoneyFeedback += () => feedback.Add("money");
        Supplies.BudgetAndGemInsufficientFeedback += () => feedback.Add("gems");
    }

    static ContentManager Supplies => ContentManager.Instance;

    static DataManager Data => DataManager.Instance;

    static string OnBoard => string.Join(", ", Supplies.GetPurchasedItems().Select(item => item.SubCategoryName));

    /// <summary>How many supplies that is: one of each kind of service, and all else there is.</summary>
    static int BestOfEverything =>
        Supplies.GetAllCategories().Sum(category => category.IsService ? 1 : category.SubCategories.Count);

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The cost is divided by ten and taken up to the next whole gem: 11 gives 1.1 and so 2, 45
    /// gives 4.5 and so 5, while 10 stays at 1. A cost of 0 stays 0, so there is no minimum of one
    /// gem.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(5, 1)]
    [InlineData(10, 1)]
    [InlineData(11, 2)]
    [InlineData(45, 5)]
    [InlineData(100, 10)]
    public void GemsPayATenthRoundedUp(float cost, int gems) =>
        Assert.Equal(gems, ContentManager.GetGemAlternatePrice(new ContentSubCategorySo { Cost = cost }));

    [Fact]
    public void ASwapMaySpendWhatItGivesBackButNotADollarMore()
    {
        Have(budget: Item("HotMeal").Cost, gems: 0);
        // The budget is exactly the hot meal's price, so the second purchase fits only if the
        // budget meal's cost comes back first. That leaves neither money nor gems for the water.
        Assert.True(Buy("BudgetMeal"));
        Assert.True(Buy("HotMeal"));
        Assert.False(Buy("TapWater"));

        Assert.Equal(("Hot Meal", Data.ContentMoney), (OnBoard, Supplies.TotalCost));
        Assert.Equal(["gems"], feedback);
    }

    [Fact]
    public void GemsOfASwappedItemCountTowardsItsSuccessorAndComeBackWhenItIsGivenUp()
    {
        var steak = ContentManager.GetGemAlternatePrice(Item("GourmetSteak"));
        Have(budget: 0, gems: steak);
        Assert.True(Buy("HotMeal"));
        Assert.True(Buy("GourmetSteak"));
        Assert.Equal(("Gourmet Steak", 0, 0f), (OnBoard, Data.CurrentGem, Supplies.TotalCost));

        // Buying what is already on board gives it up and returns false, so this is a return and
        // not a refusal.
        Assert.False(Buy("GourmetSteak"));
        Assert.Equal(("", steak), (OnBoard, Data.CurrentGem));
    }

    [Fact]
    public void ARefusedPaymentKeepsTheOldPick()
    {
        Have(budget: 0, gems: ContentManager.GetGemAlternatePrice(Item("HotMeal")));
        Buy("HotMeal");
        // The meal took all the gems, and its refund alone falls short of the steak. The swap must
        // be judged before the old pick is let go.
        Assert.False(Buy("GourmetSteak"));
        Assert.Equal(("Hot Meal", 0), (OnBoard, Data.CurrentGem));
    }

    [Fact]
    public void GivingBackAFreeGrantFreesNoBudget()
    {
        Have(budget: 0, gems: 0);
        Supplies.ForceGrant(Item("GourmetSteak"));
        // The steak was granted for nothing, so its price may not count as money that a swap would
        // bring back.
        Assert.False(Supplies.CanPurchaseWithContentMoney(Item("BudgetMeal")));

        Buy("GourmetSteak");
        Assert.Equal(("", 0f), (OnBoard, Supplies.TotalCost));
    }

    [Fact]
    public void AVideoUnlocksOnlyWhatTheBudgetCannotPay()
    {
        Have(budget: Item("Nuts").Cost, gems: 99);
        Assert.False(Supplies.TryPurchaseFromRewardedAd(Item("Nuts")));
        Assert.False(Supplies.TryPurchaseFromRewardedAd(Item("HotMeal")));
        // Refused with 99 gems at hand and without feedback; the video then brings the blanket,
        // which adds nothing to the total cost.
        Assert.False(Buy("Blanket"));
        Assert.True(Supplies.TryPurchaseFromRewardedAd(Item("Blanket")));
        Assert.True(Buy("Nuts"));

        Assert.Equal(("Nuts, Blanket", Item("Nuts").Cost, 99), (OnBoard, Supplies.TotalCost, Data.CurrentGem));
        Assert.Empty(feedback);
    }

    [Fact]
    public void ALargerBudgetTakesOverGemPurchasesServiceFirstAndSkipsWhatDoesNotFit()
    {
        Have(budget: 0, gems: 99);
        foreach (var name in (string[])["FireExtinguisher", "VomitBags", "GourmetSteak", "BottledWater"]) Buy(name);
        // The budget comes after the purchases, so that gems had to pay for all four. It covers
        // the water and the vomit bags exactly; the steak does not fit and must not end the
        // search.
        Data.ContentMoneySet(Item("BottledWater").Cost + Item("VomitBags").Cost);

        Assert.Equal(2, Supplies.ConvertAffordableGemPurchasesToBudget());
        Assert.Equal(Data.ContentMoney, Supplies.TotalCost);
        var stillGems = Supplies.GetPurchasedItems().FindAll(
            item => Supplies.GetSubPurchaseSource(item) == ContentPurchaseSource.Gem);
        Assert.Equal([Item("GourmetSteak"), Item("FireExtinguisher")], stillGems);
        Assert.Equal(99 - stillGems.Sum(ContentManager.GetGemAlternatePrice), Data.CurrentGem);
    }

    [Fact]
    public void ACelebrityGetsTheBestOfEverythingForNothing()
    {
        Have(budget: 300, gems: 0);
        Buy("BudgetMeal");
        Assert.False(Supplies.IsUnlocked(Item("HotTowel")));

        Data.SetCelebrityFlight(true);
        Supplies.EquipCelebrityFlightContent();

        Assert.True(Supplies.IsUnlocked(Item("HotTowel")));
        Assert.StartsWith("Gourmet Steak, Glacial Water, Warm Towel, Nuts", OnBoard);
        Assert.Equal((BestOfEverything, 0f), (Supplies.GetPurchasedItems().Count, Supplies.TotalCost));
    }

    [Fact]
    public void ACelebritysSuppliesAreStillOnBoardWhenTheFlightHasBegun()
    {
        SaveGameBridge.Data!.SceneLevel = 2;
        Data.SetCelebrityFlight(true);
        // The test does not call EquipCelebrityFlightContent here: entering the level has to put
        // the supplies on board.
        game.GoTo(ESceneType.GameLevel);
        game.Run(seconds: 1);
        Assert.Equal(BestOfEverything, Supplies.GetPurchasedItems().Count);
    }

    [Fact]
    public void AResetLeavesOnlyWhatAnOpenedPackHolds()
    {
        Have(budget: 300, gems: 0);
        Buy("BudgetMeal");
        InventorySystem.Instance.AddItem(Content.Asset<InventoryItemSO>("EmergencyPack"), 1);
        Supplies.EmergencyPackStateChanged += () => feedback.Add("pack");
        // One pack was added, yet both calls succeed; the single "pack" heard below shows that the
        // second raises no further event.
        Assert.True(Data.TryUseEmergencyPackForBriefing() && Data.TryUseEmergencyPackForBriefing());

        Supplies.ResetSession();
        Assert.Equal(("Vomit Bags, First Aid Kit, Extinguisher", 0f), (OnBoard, Supplies.TotalCost));
        Assert.Equal(["pack"], feedback);
    }

    static ContentSubCategorySo Item(string name) => Content.Asset<ContentSubCategorySo>("Supply" + name);

    static bool Buy(string name) => Supplies.TryPurchase(Item(name));

    static void Have(float budget, int gems)
    {
        Data.ContentMoneySet(budget);
        // GemUpdated takes the change and not the new total: going from 5 gems to 0 passes -5.
        Data.GemUpdated(gems - Data.CurrentGem);
    }
}

using Sunmerra.Progress;
using static Sunmerra.Books.ContentAlternatePayMode;

namespace Sunmerra.Books;

// Purchases never lower the budget: they raise the total, which has to stay within it. Gems are spent at once.
public sealed partial class ContentManager
{
    static float Budget => DataManager.Instance.ContentMoney;

    /// <summary>A tenth of the item's cost, rounded up; 0 for what is free.</summary>
    public static int GetGemAlternatePrice(ContentSubCategorySo? item) =>
        item is { Cost: > 0 } ? Math.Max(1, (int)MathF.Ceiling(item.Cost * 0.1f)) : 0;

    /// <summary>The owned item that a purchase would replace; none where several may be owned.</summary>
    public ContentSubCategorySo? GetExclusiveSwapTarget(ContentCategorySo? category, ContentSubCategorySo item) =>
        category is { AllowMultipleSubSelectionsInCategory: false }
            ? category.SubCategories.Find(other => other != item && IsPurchased(other))
            : null;

    /// <summary>Whether the budget covers the item, counting what its swap would give back.</summary>
    public bool CanPurchaseWithContentMoney(ContentSubCategorySo? item) =>
        OfferOf(item) is { } offer && CanPurchaseWithContentMoneyAfterSwap(offer.Item, offer.Replaced);

    /// <summary>Whether the budget covers the item once another has been given back.</summary>
    public bool CanPurchaseWithContentMoneyAfterSwap(ContentSubCategorySo item, ContentSubCategorySo? currentlyOwned) =>
        TotalCost + item.Cost - selection.ReceiptOf(currentlyOwned).Money <= Budget;

    /// <summary>Whether the item is beyond the budget, but gems may pay and suffice.</summary>
    public bool CanAffordGemAlternate(ContentSubCategorySo? item) =>
        OfferOf(item) is { Category.AlternatePayMode: GemIfBudgetInsufficient } offer
        && !CanPurchaseWithContentMoney(item)
        && GetGemAlternatePrice(item) is >= 1 and var price
        && GemsFor(offer) >= price;

    /// <summary>How many gems are missing for an item that only gems could still pay.</summary>
    public int GemsMissingFor(ContentSubCategorySo item) =>
        OfferOf(item) is { Category.AlternatePayMode: GemIfBudgetInsufficient } offer
        && !IsPurchased(item)
        && !CanPurchaseWithContentMoney(item)
            ? Math.Max(0, GetGemAlternatePrice(item) - GemsFor(offer))
            : 0;

    /// <summary>Whether the item is beyond the budget, but a video would unlock it.</summary>
    public bool ShouldUseRewardedAdUnlock(ContentSubCategorySo? item) =>
        GetParentCategory(item)?.AlternatePayMode == RewardedAdIfBudgetInsufficient
        && !IsPurchased(item)
        && !CanPurchaseWithContentMoney(item);

    /// <summary>Buys an item, or gives it back when it is owned. True only when it was bought.</summary>
    public bool TryPurchase(ContentSubCategorySo? item)
    {
        if (OfferOf(item) is not { } offer) return false;
        if (IsPurchased(item))
        {
            Settle(offer.Category, added: null, default, removed: item);
            return false;
        }
        if (CanPurchaseWithContentMoney(item)) return Take(offer, new(ContentPurchaseSource.Money, offer.Item.Cost));
        if (CanAffordGemAlternate(item))
            return Take(offer, new(ContentPurchaseSource.Gem, Gems: GetGemAlternatePrice(item)));

        if (offer.Category.AlternatePayMode == None) MoneyFeedback?.Invoke();
        if (offer.Category.AlternatePayMode == GemIfBudgetInsufficient) BudgetAndGemInsufficientFeedback?.Invoke();
        return false;
    }

    /// <summary>
    /// Takes an item on board for a video that was watched. What the budget can pay is not given away.
    /// </summary>
    public bool TryPurchaseFromRewardedAd(ContentSubCategorySo? item) =>
        ShouldUseRewardedAdUnlock(item) && Take(OfferOf(item)!, new(ContentPurchaseSource.RewardedAd));

    /// <summary>Takes an item on board for nothing.</summary>
    public bool ForceGrant(ContentSubCategorySo? item) =>
        !IsPurchased(item) && OfferOf(item) is { } offer && Take(offer, new(ContentPurchaseSource.Money));

    /// <summary>
    /// After the budget has grown: lets it pay for what gems paid, and gives those back. Returns how many.
    /// </summary>
    public int ConvertAffordableGemPurchasesToBudget()
    {
        var paidWithGems = GetPurchasedItems()
            .Distinct()
            .Where(item => GetSubPurchaseSource(item) == ContentPurchaseSource.Gem)
            .OrderBy(item => IsEmergencySubCategory(item) ? 2 : IsSpecialRequestsSubCategory(item) ? 1 : 0)
            .ThenBy(item => item.Cost);

        var (converted, gems) = (0, 0);
        foreach (var item in paidWithGems.Where(item => TotalCost + item.Cost <= Budget))
        {
            gems += selection.ReceiptOf(item).Gems;
            selection.Put(item, new(ContentPurchaseSource.Money, item.Cost));
            converted++;
        }
        if (converted == 0) return 0;

        DataManager.Instance.GemUpdated(gems, forFlight: true);
        TotalCostChanged?.Invoke(TotalCost);
        return converted;
    }

    /// <summary>
    /// On a celebrity flight: the best of every service, and everything for requests and emergencies.
    /// </summary>
    public void EquipCelebrityFlightContent()
    {
        if (!DataManager.Instance.IsCelebrityFlight) return;
        foreach (var category in allCategories)
        {
            if (IsSpecialRequestsCategory(category) || IsEmergencyCategory(category))
                category.SubCategories.ForEach(TryForceGrant);
            else
                TryForceGrant(category.SubCategories.MaxBy(item => item.Cost));
        }
    }

    void GrantAll(string categoryId) =>
        allCategories.Find(category => category.CategoryID == categoryId)?.SubCategories.ForEach(TryForceGrant);

    void TryForceGrant(ContentSubCategorySo? item)
    {
        try
        {
            ForceGrant(item);
        }
        catch (Exception error)
        {
            Log.Warning($"EquipCelebrityFlightContent: grant failed for {item?.Name}: {error.Message}");
        }
    }

    int GemsFor(Offer offer) => DataManager.Instance.CurrentGem + selection.ReceiptOf(offer.Replaced).Gems;

    Offer? OfferOf(ContentSubCategorySo? item) =>
        GetParentCategory(item) is { } category ? new(category, item!, GetExclusiveSwapTarget(category, item!)) : null;

    bool Take(Offer offer, Receipt receipt) => Settle(offer.Category, offer.Item, receipt, offer.Replaced);

    // Gems change hands in one step and before anything else, so a refused payment leaves the picks as they were.
    bool Settle(ContentCategorySo category, ContentSubCategorySo? added, Receipt receipt, ContentSubCategorySo? removed)
    {
        var gemsDue = receipt.Gems - selection.ReceiptOf(removed).Gems;
        if (gemsDue > 0 && !DataManager.Instance.TrySpendGem(gemsDue, forFlight: true))
        {
            BudgetAndGemInsufficientFeedback?.Invoke();
            return false;
        }
        if (gemsDue < 0) DataManager.Instance.GemUpdated(-gemsDue, forFlight: true);

        if (removed is not null) selection.Remove(removed);
        if (added is not null) selection.Put(added, receipt);
        TotalCostChanged?.Invoke(TotalCost);
        OnContentPurchased?.Invoke(category, added, removed);
        return true;
    }

    sealed record Offer(ContentCategorySo Category, ContentSubCategorySo Item, ContentSubCategorySo? Replaced);
}

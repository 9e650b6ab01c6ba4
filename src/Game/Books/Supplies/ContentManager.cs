using System.Diagnostics.CodeAnalysis;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>
/// The supplies catalogue, and what the player has picked from it for the coming flight. The picks are never saved:
/// every scene starts with none. How they change is in the other half of the class.
/// </summary>
public sealed partial class ContentManager : PersistentSingleton<ContentManager>
{
    /// <summary>The catalogue; every search goes through it in this order.</summary>
    [Authored] List<ContentCategorySo> allCategories = [];

    /// <summary>The hand-held objects; left out, the game's own table is used.</summary>
    [Authored] DeliveryItemPrefabCatalogSO? itemPrefabCatalog = null;

    readonly FlightSelection selection = new();

    /// <summary>Raised after a pick changed: its category, what came on board and what left.</summary>
    public event Action<ContentCategorySo, ContentSubCategorySo?, ContentSubCategorySo?>? OnContentPurchased;

    /// <summary>Raised after all picks were thrown away.</summary>
    public event Action? OnSessionReset;

    /// <summary>Raised with <see cref="TotalCost"/> after every change.</summary>
    public event Action<float>? TotalCostChanged;

    /// <summary>Raised when the budget cannot pay and nothing else may.</summary>
    public event Action? MoneyFeedback;

    /// <summary>Raised when neither the budget nor the gems can pay.</summary>
    public event Action? BudgetAndGemInsufficientFeedback;

    /// <summary>Raised when a comfort pack has been opened for this flight.</summary>
    public event Action? ComfortPackStateChanged;

    /// <summary>Raised when an emergency pack has been opened for this flight.</summary>
    public event Action? EmergencyPackStateChanged;

    /// <summary>What the picks take from the budget.</summary>
    public float TotalCost => selection.TotalCost;

    /// <summary>Which hand-held object stands for each supply.</summary>
    public DeliveryItemPrefabCatalogSO? ItemPrefabCatalog => itemPrefabCatalog ?? DeliveryItemPrefabCatalogSO.Instance;

    IEnumerable<ContentSubCategorySo> AllItems => allCategories.SelectMany(category => category.SubCategories);

    /// <summary>Whether this is the shelf of special requests.</summary>
    public static bool IsSpecialRequestsCategory(ContentCategorySo? category) =>
        category?.CategoryID == Consts.ContentCategoryIds.SpecialRequests;

    /// <summary>Whether this is the shelf of emergency equipment.</summary>
    public static bool IsEmergencyCategory(ContentCategorySo? category) =>
        category?.CategoryID == Consts.ContentCategoryIds.Emergency;

    /// <summary>Whether the item serves a special request.</summary>
    public static bool IsSpecialRequestsSubCategory(ContentSubCategorySo? item) =>
        IsSpecialRequestsCategory(InstanceIfExists?.GetParentCategory(item));

    /// <summary>Whether the item is emergency equipment.</summary>
    public static bool IsEmergencySubCategory(ContentSubCategorySo? item) =>
        IsEmergencyCategory(InstanceIfExists?.GetParentCategory(item));

    /// <summary>Throws all picks away. What an opened pack holds comes back on board.</summary>
    public void ResetSession()
    {
        selection.Clear();
        TotalCostChanged?.Invoke(TotalCost);
        OnSessionReset?.Invoke();

        var data = DataManager.Instance;
        if (data.IsComfortPackActiveThisFlight) GrantAll(Consts.ContentCategoryIds.SpecialRequests);
        if (data.IsEmergencyPackActiveThisFlight) GrantAll(Consts.ContentCategoryIds.Emergency);
    }

    /// <summary>Takes on board what a comfort pack holds that has just been opened.</summary>
    public void NotifyComfortPackStateChanged()
    {
        GrantAll(Consts.ContentCategoryIds.SpecialRequests);
        ComfortPackStateChanged?.Invoke();
    }

    /// <summary>The same for an emergency pack.</summary>
    public void NotifyEmergencyPackStateChanged()
    {
        GrantAll(Consts.ContentCategoryIds.Emergency);
        EmergencyPackStateChanged?.Invoke();
    }

    /// <summary>Whether the item is on board.</summary>
    public bool IsPurchased([NotNullWhen(true)] ContentSubCategorySo? item) =>
        item is not null && IsPurchased(item.SubCategoryID);

    /// <summary>Whether the item of that id is on board.</summary>
    public bool IsPurchased(string id) => selection.Owns(id);

    /// <summary>The same by sort. Offers ask in every frame, so it makes no list.</summary>
    public bool IsPurchased(ItemType sort)
    {
        foreach (var category in allCategories)
            foreach (var item in category.SubCategories)
                if (item.ItemType == sort && IsPurchased(item))
                    return true;
        return false;
    }

    /// <summary>What the player calls a sort of supply.</summary>
    public string NameOf(ItemType sort) => AllItems.First(item => item.ItemType == sort).SubCategoryName;

    /// <summary>How the item was paid; the budget for one that is not owned.</summary>
    public ContentPurchaseSource GetSubPurchaseSource(ContentSubCategorySo? item) => selection.ReceiptOf(item).Source;

    /// <summary>Whether the item is on board for nothing, though it has a price.</summary>
    public bool IsGift(ContentSubCategorySo item) =>
        IsPurchased(item) && selection.ReceiptOf(item) is { Source: ContentPurchaseSource.Money, Money: 0 } && item.Cost > 0;

    /// <summary>The first category that lists the item.</summary>
    public ContentCategorySo? GetParentCategory(ContentSubCategorySo? item) =>
        item is null ? null : allCategories.Find(category => category.SubCategories.Contains(item));

    /// <summary>Whether the player may pick the item. A celebrity gets everything.</summary>
    public bool IsUnlocked(ContentSubCategorySo? item) => item is not null
        && (DataManager.Instance.IsCelebrityFlight || item.IsUnlocked(SkillManager.Instance));

    /// <summary>The whole catalogue.</summary>
    public List<ContentCategorySo> GetAllCategories() => [.. allCategories];

    /// <summary>Everything on board, in the catalogue's order.</summary>
    public List<ContentSubCategorySo> GetPurchasedItems() => [.. AllItems.Where(IsPurchased)];

    /// <summary>What is on board from the first category of that id.</summary>
    public List<ContentSubCategorySo> GetPurchasedByCategory(string categoryId) =>
        allCategories.Find(category => category.CategoryID == categoryId)?.SubCategories.FindAll(IsPurchased) ?? [];

    /// <summary>The first item that a skill unlocks.</summary>
    public bool TryGetSubCategoryForRequiredSkill(SkillSo? skill, [NotNullWhen(true)] out ContentSubCategorySo? item)
    {
        item = skill is null ? null : AllItems.FirstOrDefault(candidate => candidate.RequiredSkillItem == skill);
        return item is not null;
    }

    /// <summary>The template of the hand-held object for a sort of supply.</summary>
    public bool TryGetItemPrefab(ItemType type, [NotNullWhen(true)] out Template? prefab)
    {
        prefab = ItemPrefabCatalog?.Entries.Find(entry => entry.ItemType == type && entry.Prefab is not null)?.Prefab;
        return prefab is not null;
    }

    // Nothing here calls what follows.

    /// <summary>The categories that have something to pick.</summary>
    public List<ContentCategorySo> GetAllUnlockedCategories() =>
        [.. allCategories.Distinct().Where(category => category.SubCategories.Exists(IsUnlocked))];

    /// <summary>Everything that may be picked.</summary>
    public List<ContentSubCategorySo> GetAllUnlockedSubCategories() => [.. AllItems.Where(IsUnlocked)];
}

/// <summary>Which hand-held object stands for each sort of supply.</summary>
public sealed class DeliveryItemPrefabCatalogSO : Asset
{
    /// <summary>The table; the first usable row of a sort wins.</summary>
    [Authored] public List<Entry> Entries { get; init; } = [];

    /// <summary>The game's own table, if it has one.</summary>
    public static DeliveryItemPrefabCatalogSO? Instance =>
        Content.FindAsset<DeliveryItemPrefabCatalogSO>("DeliveryItemPrefabCatalog");

    /// <summary>One row of the table.</summary>
    [Authored]
    public sealed class Entry
    {
        /// <summary>The sort of supply.</summary>
        public ItemType ItemType { get; init; }

        /// <summary>The template of the object.</summary>
        public Template? Prefab { get; init; }
    }
}

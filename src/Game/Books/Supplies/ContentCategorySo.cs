using Engine.Interface;

namespace Sunmerra.Books;

/// <summary>What pays for an item when the budget cannot.</summary>
public enum ContentAlternatePayMode
{
    None,
    GemIfBudgetInsufficient,
    RewardedAdIfBudgetInsufficient,
}

/// <summary>One shelf of the supplies catalogue.</summary>
public sealed class ContentCategorySo : Asset
{
    /// <summary>The category's key; left out, it is made from the name.</summary>
    [Authored] public string CategoryID { get => field.Length > 0 ? field : KeyOf(CategoryName); init; } = "";

    /// <summary>What the player reads.</summary>
    [Authored] public string CategoryName { get; init; } = "";

    /// <summary>The category's icon.</summary>
    [Authored] public Sprite? Icon { get; init; }

    /// <summary>What the category is for.</summary>
    [Authored] public string Description { get; init; } = "";

    /// <summary>The items, in the order of their cards.</summary>
    [Authored] public List<ContentSubCategorySo> SubCategories { get; init; } = [];

    /// <summary>
    /// Despite its name: a pick can only be swapped, never taken back, and a single choice starts on the first item.
    /// </summary>
    [Authored] public bool AllowRefund { get; init; } = true;

    /// <summary>Whether several items can be on board at once; if not, a new pick replaces the old.</summary>
    [Authored] public bool AllowMultipleSubSelectionsInCategory { get; init; }

    /// <summary>What pays when the budget cannot.</summary>
    [Authored] public ContentAlternatePayMode AlternatePayMode { get; init; }

    /// <summary>Whether this is one of the three categories that every flight needs a pick from.</summary>
    public bool IsService => CategoryID
        is ServeTierMap.CateringCategoryId or ServeTierMap.HydrationCategoryId or ServeTierMap.HygeneCategoryId;

    internal static string KeyOf(string name) => name.ToLowerInvariant().Replace(' ', '_');
}

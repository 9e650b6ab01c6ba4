using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Books;

/// <summary>Which of a card's backgrounds an item stands on.</summary>
public enum SubCategoryBackgroundLevel
{
    Level1,
    Level2,
    Level3,
    Level4,
    Level5,
}

/// <summary>One supply that can be ordered for a flight.</summary>
public sealed class ContentSubCategorySo : Asset
{
    /// <summary>The key under which the item is owned; left out, it is made from the name.</summary>
    [Authored]
    public string SubCategoryID
    {
        get => field.Length > 0 ? field : ContentCategorySo.KeyOf(SubCategoryName);
        init;
    } = "";

    /// <summary>What the player reads.</summary>
    [Authored] public string SubCategoryName { get; init; } = "";

    /// <summary>The item's picture on cards, in order bubbles and in the summary.</summary>
    [Authored] public Sprite? Icon { get; init; }

    /// <summary>A line on the card.</summary>
    [Authored] public string Description { get; init; } = "";

    /// <summary>What the card says while it is locked.</summary>
    [Authored] public string LockedDescription { get; init; } = "";

    /// <summary>Dollars of the flight's budget; a tenth of it, rounded up, is the price in gems.</summary>
    [Authored(Min = 0)] public float Cost { get; init; }

    /// <summary>What the item puts on board.</summary>
    [Authored] public ItemType ItemType { get; init; }

    /// <summary>Stars of quality.</summary>
    [Authored(Min = 0)] public int StarRating { get; init; }

    /// <summary>The card's background.</summary>
    [Authored] public SubCategoryBackgroundLevel BackgroundLevel { get; init; }

    /// <summary>The item stays locked until the player owns this skill.</summary>
    [Authored] public SkillSo? RequiredSkillItem { get; init; }

    /// <summary>The item stays locked until the player owns enough skills of this category.</summary>
    [Authored] public string RequiredSkillCategoryID { get; init; } = "";

    /// <summary>How many skills of that category are enough.</summary>
    [Authored] public int RequiredSkillLevel { get; init; } = 1;

    /// <summary>Whether anything has to be learnt first.</summary>
    public bool HasSkillRequirement => RequiredSkillItem is not null || RequiredSkillCategoryID.Length > 0;

    /// <summary>Whether the player has learnt all that the item asks for.</summary>
    public bool IsUnlocked(SkillManager? skills)
    {
        if (!HasSkillRequirement) return true;
        return skills is not null
            && (RequiredSkillItem is null || skills.IsSkillOwned(RequiredSkillItem))
            && (RequiredSkillCategoryID.Length == 0
                || skills.GetCategoryLevel(RequiredSkillCategoryID) >= RequiredSkillLevel);
    }
}

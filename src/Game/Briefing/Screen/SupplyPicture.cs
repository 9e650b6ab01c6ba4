using Engine.Interface;
using Sunmerra.Books;

namespace Sunmerra.Briefing;

/// <summary>A supply's picture on the background of its level.</summary>
public class SupplyPicture : Component
{
    /// <summary>The style class of each background level; a level beyond the list has the plain tile.</summary>
    [Authored] string[] backgroundsByLevel = ["one-star", "two-stars", "three-stars"];

    [Child(".")] Image image = null!;

    /// <summary>Whether it is shown as out of reach.</summary>
    public bool IsDimmed { set => image.SetClass("locked-picture", value); }

    public void Show(ContentSubCategorySo item)
    {
        image.Sprite = item.Icon;
        foreach (var (level, style) in backgroundsByLevel.Index())
            image.SetClass(style, level == (int)item.BackgroundLevel);
    }
}

/// <summary>A picked supply in the tray of what is on board.</summary>
public sealed class SelectedSubCategoryIconView : SupplyPicture
{
    /// <summary>The id of the item shown.</summary>
    public string BoundSubCategoryId { get; private set; } = "";

    /// <summary>Shows an item, with a little hop.</summary>
    public void Apply(ContentSubCategorySo item)
    {
        BoundSubCategoryId = item.SubCategoryID;
        Show(item);
        Object.PopIn();
    }
}

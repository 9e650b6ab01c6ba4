using Sunmerra.Books;
using Sunmerra.Cabin;

namespace Sunmerra.Service;

/// <summary>The place of one of the extras that can be bought for a flight.</summary>
public abstract class ItemRelease(ItemType item, string name) : ReleaseAreaGrid
{
    /// <summary>Whether the extra is not on board, because it was not bought.</summary>
    public bool RequiresAdToServe =>
        ContentManager.InstanceIfExists?.GetPurchasedItems().Exists(bought => bought.ItemType == item) != true;

    public override string GetInteractionText() => $"Give {name}";
}

public sealed class BeerRelease() : ItemRelease(ItemType.Beer, "Beer");

public sealed class BlanketRelease() : ItemRelease(ItemType.Blanket, "Blanket");

public sealed class ChocolateRelease() : ItemRelease(ItemType.Chocolate, "Chocolate");

public sealed class CoffeeRelease() : ItemRelease(ItemType.BaristaCoffee, "Coffee");

public sealed class HeadphonesRelease() : ItemRelease(ItemType.Headphones, "Headphones");

public sealed class NutsRelease() : ItemRelease(ItemType.Nuts, "Nuts");

public sealed class PillowRelease() : ItemRelease(ItemType.Pillow, "Pillow");

public sealed class PopcornRelease() : ItemRelease(ItemType.Popcorn, "Popcorn");

public sealed class WineRelease() : ItemRelease(ItemType.Wine, "Wine");

/// <summary>Under a passenger it is the passenger who is marked and lights up, not the area.</summary>
public sealed class PainkillerRelease() : ItemRelease(ItemType.PainKillers, "Painkiller")
{
    /// <summary>The passenger's interaction point, if it lies under one.</summary>
    public BaseObject? GetParentNpc() => Object.GetInParents<IServingProxy>() as BaseObject;

    public override void Initialize()
    {
        base.Initialize();
        if (GetParentNpc() is not null) DisableIndicator();
    }

    public override void SetHighlighted(bool highlighted) => GetParentNpc()?.SetHighlighted(highlighted);
}

/*
 * Gives the extras their concrete classes; picking up, copying and delivering all happen in
 * SpecialItemObject and SpecialItemHoldable, and only the pillow changes a rule.
 */
namespace Sunmerra.Requests;

// Tasks and release areas match by exact class, so every extra has its own pair.

public sealed class BeerObject : SpecialItemObject;

public sealed class BeerHoldable : SpecialItemHoldable;

public sealed class BlanketObject : SpecialItemObject;

public sealed class BlanketHoldable : SpecialItemHoldable;

public sealed class ChocolateObject : SpecialItemObject;

public sealed class ChocolateHoldable : SpecialItemHoldable;

public sealed class HeadphonesObject : SpecialItemObject;

public sealed class HeadphonesHoldable : SpecialItemHoldable;

public sealed class NutsObject : SpecialItemObject;

public sealed class NutsHoldable : SpecialItemHoldable;

public sealed class PopcornObject : SpecialItemObject;

public sealed class PopcornHoldable : SpecialItemHoldable;

public sealed class PillowObject : SpecialItemObject
{
    /// <summary>
    /// A pillow still in a delivery box is itself picked up, even once GetObject is true. Outside a
    /// box, the first press takes the pillow, and presses after it has been put down give copies.
    /// </summary>
    protected override bool UseExistingHoldable() => !GetObject || IsInSupplyBox;
}

public sealed class PillowHoldable : SpecialItemHoldable;

public sealed class CoffeeHoldable : SpecialItemHoldable;

public sealed class WineHoldable : SpecialItemHoldable;

public sealed class WhiskeyHoldable : SpecialItemHoldable;

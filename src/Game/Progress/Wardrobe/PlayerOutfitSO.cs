using Engine.Interface;
using Engine.Picture;

namespace Sunmerra.Progress;

/// <summary>What an outfit is paid with.</summary>
public enum OutfitUnlockType
{
    Free = 0,
    Coin = 1,
    Gem = 2,
}

/// <summary>What the player can do with an outfit.</summary>
public enum OutfitState
{
    Equipped = 0,
    Owned = 1,
    Purchasable = 2,
    Locked = 3,
}

/// <summary>One look of a player character.</summary>
public sealed class PlayerOutfitSO : Asset
{
    /// <summary>The key in the save; never change it.</summary>
    [Authored] public string Id { get; init; } = "";

    /// <summary>What the player reads.</summary>
    [Authored] public string DisplayName { get; init; } = "";

    /// <summary>Its picture on cards.</summary>
    [Authored] public Sprite Icon { get; init; } = null!;

    /// <summary>The whole body in this outfit, on the skeleton that all people share; a placeholder has none.</summary>
    [Authored] public ModelFile? OutfitModelPrefab { get; init; }

    /// <summary>Materials for the parts of that body, in their order; an empty one leaves its part as it is.</summary>
    [Authored] public Material?[] MaterialOverrides { get; init; } = [];

    /// <summary>Whether cloth reaches the wrists, as the player's own arms show.</summary>
    [Authored] public bool HasLongSleeves { get; init; } = true;

    /// <summary>The colour of the sleeves, long or short.</summary>
    [Authored] public Color Sleeve { get; init; } = Color.White;

    /// <summary>The colour of what shows at their ends; below short ones, that of a watch's strap.</summary>
    [Authored] public Color Cuff { get; init; } = Color.White;

    /// <summary>The colour of the cuffs' buttons, of rings and of a watch; without one there are none.</summary>
    [Authored] public Color? SleeveTrim { get; init; }

    /// <summary>Whether rings round the sleeves show the rank.</summary>
    [Authored] public bool HasSleeveRings { get; init; }

    /// <summary>The colour of its gloves; without one the hands are bare.</summary>
    [Authored] public Color? Gloves { get; init; }

    /// <summary>Can be lent for a while by a reward.</summary>
    [Authored] public bool IsVip { get; init; }

    /// <summary>What it is paid with.</summary>
    [Authored] public OutfitUnlockType UnlockType { get; init; }

    /// <summary>Coins or gems; at 0 an outfit that is not free is not for sale.</summary>
    [Authored(Min = 0)] public int Price { get; init; }

    /// <summary>What wearing it brings.</summary>
    [Authored] public List<Buff> Buffs { get; init; } = [];
}

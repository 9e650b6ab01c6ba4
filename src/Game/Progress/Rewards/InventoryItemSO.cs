using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>A thing that rewards give and the inventory counts.</summary>
public sealed class InventoryItemSO : Asset
{
    /// <summary>Its identity, also in the file.</summary>
    [Authored] public string ItemName { get; init; } = "";

    /// <summary>Its sign in rewards.</summary>
    [Authored] public Sprite? Icon { get; init; }

    /// <summary>What it is good for.</summary>
    [Authored] public string Description { get; init; } = "";

    /// <summary>How many are shown as one stack; the inventory holds any number.</summary>
    [Authored(Min = 1)] public int MaxStackSize { get; init; } = 99;
}

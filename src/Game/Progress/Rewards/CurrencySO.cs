using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Progress;

/// <summary>
/// Something that rewards pay in. "Gold" is the player's money and "Gem" the gems; others go to the inventory.
/// </summary>
public sealed class CurrencySO : Asset
{
    /// <summary>Its identity, also in the file.</summary>
    [Authored] public string CurrencyName { get; init; } = "";

    /// <summary>How freely it is earned.</summary>
    [Authored] public CurrencyType CurrencyType { get; init; }

    /// <summary>Its sign in rewards.</summary>
    [Authored] public Sprite? Icon { get; init; }
}

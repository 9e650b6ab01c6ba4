using Engine.Interface;

namespace Sunmerra.Progress;

/// <summary>How the buffs of outfits are shown.</summary>
public sealed class BuffTypeDisplaySO : Asset
{
    /// <summary>The look of each type.</summary>
    [Authored] public Dictionary<BuffType, Entry> Definitions { get; init; } = [];

    /// <summary>The look of a type, if it has one.</summary>
    public Entry? Get(BuffType type) => Definitions.GetValueOrDefault(type);

    /// <summary>The look of one buff type.</summary>
    [Authored]
    public sealed class Entry
    {
        /// <summary>What the player reads.</summary>
        public string Label { get; init; } = "";

        /// <summary>The sign beside it.</summary>
        public Sprite Icon { get; init; } = null!;
    }
}

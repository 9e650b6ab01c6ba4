using Engine.Interface;

namespace Sunmerra.Books;

/// <summary>How the kinds of earnings are shown.</summary>
public sealed class EarningSettings : Asset
{
    /// <summary>Name and icon of each kind.</summary>
    [Authored] public Dictionary<EarningType, EarningEntry> EarningValues { get; init; } = [];

    /// <summary>What a kind is called; its name in code when it has no other.</summary>
    public string GetDisplayName(EarningType type) =>
        EarningValues.GetValueOrDefault(type)?.DisplayName is { } name && !string.IsNullOrWhiteSpace(name)
            ? name
            : type.ToString();

    /// <summary>A kind's icon, if it has one.</summary>
    public Sprite? GetIcon(EarningType type) => EarningValues.GetValueOrDefault(type)?.Icon;

    /// <summary>The look of one kind of earnings.</summary>
    [Authored]
    public sealed class EarningEntry
    {
        /// <summary>What the player reads.</summary>
        public string DisplayName { get; init; } = "";

        /// <summary>The icon beside it.</summary>
        public Sprite? Icon { get; init; }
    }
}

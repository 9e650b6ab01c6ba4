using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Passengers;

namespace Sunmerra.DutyFree;

public enum DutyFreeProductType
{
    None,
    Perfume,
    Watch,
    Whisky,
    Sunglasses,
    Cigarettes,
}

/// <summary>One kind of goods: how it is shown, what it costs and how it is booked.</summary>
[Authored]
public sealed class DutyFreeProductDefinition
{
    public DutyFreeProductType ProductType { get; init; }

    /// <summary>Its name on the terminal; by default that of its type.</summary>
    public string DisplayName { get; init; } = "";

    /// <summary>Its picture in the customer's bubble and on the terminal.</summary>
    public Sprite? BubbleIcon { get; init; }

    /// <summary>Its icon on the action button; by default the picture.</summary>
    public Sprite? HoldIcon { get; init; }

    /// <summary>Dollars that the customer pays, and that the player has to type.</summary>
    [Authored(Min = 0)] public float BasePrice { get; init; } = 8.99f;

    /// <summary>Its row among the flight's earnings; without one it gets none.</summary>
    public string ManifestSubKey { get; init; } = "";

    /// <summary>What is scored when it reaches the customer.</summary>
    public SatisfactionType SatisfactionType { get; init; } = SatisfactionType.DutyFree;

    public PosPaymentPricing ToPricing() => new(
        BasePrice, ManifestSubKey, string.IsNullOrWhiteSpace(DisplayName) ? $"{ProductType}" : DisplayName, BubbleIcon);
}

using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>One special request: what must be aboard for it, which objects serve it, and what it earns.</summary>
[Authored]
public sealed class SpecialRequestDefinition
{
    /// <summary>The request. A row without one is passed over.</summary>
    public SpecialRequestType RequestType { get; init; }

    /// <summary>The order that the passenger's bubble shows.</summary>
    public OrderType OrderType { get; init; }

    /// <summary>The supply that must be bought. Nobody asks for a request without one.</summary>
    public ContentSubCategorySo? RequiredSubCategory { get; init; }

    /// <summary>The class of the place where the item is stocked.</summary>
    public string ReleaseAreaTypeName { get; init; } = "";

    /// <summary>The class of what the item is taken from.</summary>
    public string PickupItemTypeName { get; init; } = "";

    /// <summary>The class of what is handed over.</summary>
    public string DeliveredItemTypeName { get; init; } = "";

    /// <summary>What serving it scores, and declining it costs.</summary>
    public SatisfactionType SatisfactionType { get; init; }

    /// <summary>Its name for the player, and the key of its earnings.</summary>
    public string ManifestSubKey { get; init; } = "";

    /// <summary>The author's words for fetching it. The game does not show them.</summary>
    public string PickupLabel { get; init; } = "";

    /// <summary>The same for handing it over.</summary>
    public string DeliverLabel { get; init; } = "";

    /// <summary>Whether its supply was bought for this flight.</summary>
    public bool IsOwned() => ContentManager.Instance.IsPurchased(RequiredSubCategory);
}

using Engine.Interface;
using Sunmerra.Books;
using Sunmerra.Core;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>What a pilot can be in need of.</summary>
public enum PilotRequestType
{
    None,
    Painkiller,
    FirstAidKit,
    Coffee,
    Water,
    Napkin,
}

/// <summary>One thing that a pilot can ask for: where it is fetched, how it is shown and what it scores.</summary>
[Authored]
public sealed class PilotRequestDefinition
{
    /// <summary>The request. A row without one is passed over.</summary>
    public PilotRequestType RequestType { get; init; }

    /// <summary>The order whose icons it shows.</summary>
    public OrderType OrderType { get; init; }

    /// <summary>Its icon, when it has no order.</summary>
    public GameIconId BubbleIconOverride { get; init; }

    /// <summary>The supply for which a rewarded ad may stand in.</summary>
    public ContentSubCategorySo? RequiredSubCategory { get; init; }

    /// <summary>The class of what the player takes it from.</summary>
    public string PickupSourceTypeName { get; init; } = "";

    /// <summary>The class of what the player then holds.</summary>
    public string PickupItemTypeName { get; init; } = "";

    /// <summary>A second class that the pilot accepts.</summary>
    public string DeliveredItemTypeName { get; init; } = "";

    /// <summary>The shelf that it lies on, when it is on the trolley.</summary>
    public CartServiceShelf CartServiceShelf { get; init; }

    /// <summary>What serving it scores.</summary>
    public SatisfactionType SatisfactionType { get; init; }

    /// <summary>The label of the pilot's drop point.</summary>
    public string InteractionText { get; init; } = "";

    /// <summary>What the prompt says to somebody who comes without it.</summary>
    public string Hint { get; init; } = "Fetch it first";

    /// <summary>The title of the task's row while it is asked for.</summary>
    public string TaskStepLabel { get; init; } = "";

    /// <summary>The state that the pilot plays on getting it; empty for none.</summary>
    public string ConsumeStateName { get; init; } = "Drink";

    /// <summary>The rewarded ad that stands in for the supply.</summary>
    public string RewardedPlacement { get; init; } = "";

    /// <inheritdoc cref="PickupSourceTypeName"/>
    public Type? PickupSourceType => TaskTypes.Find(PickupSourceTypeName);

    /// <inheritdoc cref="PickupItemTypeName"/>
    public Type? PickupItemType => TaskTypes.Find(PickupItemTypeName);

    /// <inheritdoc cref="DeliveredItemTypeName"/>
    public Type? DeliveredItemType => TaskTypes.Find(DeliveredItemTypeName);

    /// <summary>Whether a rewarded ad can stand in for it.</summary>
    public bool HasAdPath() => RequiredSubCategory is not null && RewardedPlacement.Length > 0;

    public Sprite? GetIcon(IconVariant variant) => OrderType == OrderType.None
        ? IconLibrarySo.Get(BubbleIconOverride, variant)
        : ServeTierMap.PictureOf(OrderType, variant);

    /// <summary>Whether the pilot accepts objects of a class for it.</summary>
    public bool MatchesDeliveredObject(Type type) =>
        type.IsAssignableTo(PickupItemType) || type.IsAssignableTo(DeliveredItemType);
}

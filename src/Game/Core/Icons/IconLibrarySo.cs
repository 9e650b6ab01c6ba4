using Engine.Interface;

namespace Sunmerra.Core;

/// <summary>The icons of bubbles, action buttons and task rows.</summary>
public sealed class IconLibrarySo : Asset
{
    /// <summary>The name of the one library.</summary>
    public const string ResourcesPath = "IconLibrary";

    static readonly (OrderType Order, GameIconId Icon)[] OrderIcons =
    [
        (OrderType.Napkin, GameIconId.Napkin), (OrderType.Serving, GameIconId.Water),
        (OrderType.Meal, GameIconId.Meal), (OrderType.SleepKit, GameIconId.SleepKit),
        (OrderType.ScratchCard, GameIconId.ScratchCard), .. Extra.All.Select(extra => (extra.Order, extra.Icon)),
    ];

    /// <summary>Of two rows for one icon or order the later holds.</summary>
    [Authored] List<IconEntry> entries = [];

    /// <summary>The rows as authored.</summary>
    public IReadOnlyList<IconEntry> Entries => entries;

    static List<IconEntry> Rows => Content.FindAsset<IconLibrarySo>(ResourcesPath)?.entries ?? [];

    /// <summary>An icon by its id, if there is one.</summary>
    public static Sprite? Get(GameIconId id, IconVariant variant) =>
        id == GameIconId.None ? null : Rows.FindLast(row => row.Id == id)?.Pick(variant);

    /// <summary>The icon of an order; of several, the one that comes first in the library.</summary>
    public static Sprite? GetForOrder(OrderType orderType, IconVariant variant) =>
        Rows.Find(row => (OrderOf(row) & orderType) != 0) is { } first
            ? Rows.FindLast(row => OrderOf(row) == OrderOf(first))?.Pick(variant)
            : null;

    /// <summary>The order that an icon stands for.</summary>
    public static OrderType OrderTypeForIconId(GameIconId id) => Array.Find(OrderIcons, row => row.Icon == id).Order;

    /// <summary>Replaces the rows.</summary>
    public void SetEntries(IEnumerable<IconEntry>? rows) => entries = [.. rows ?? []];

    static OrderType OrderOf(IconEntry row) =>
        row.Id == GameIconId.None || row.OrderType == OrderType.None ? OrderTypeForIconId(row.Id) : row.OrderType;

    // Nothing here calls what follows.

    /// <summary>The icon that stands for exactly one order.</summary>
    public static GameIconId IconIdForOrder(OrderType order) => Array.Find(OrderIcons, row => row.Order == order).Icon;
}

/// <summary>One icon in its colourings.</summary>
[Authored]
public sealed class IconEntry
{
    /// <summary>What it stands for.</summary>
    public GameIconId Id { get; init; }

    /// <summary>The picture for bubbles.</summary>
    public Sprite? Colored { get; init; }

    /// <summary>The symbol for buttons and task rows.</summary>
    public Sprite? White { get; init; }

    /// <summary>The symbol for light grounds.</summary>
    public Sprite? Black { get; init; }

    /// <summary>If this icon maps to a passenger order, set the matching OrderType bit.</summary>
    public OrderType OrderType { get; init; }

    /// <summary>The wanted colouring, else the nearest that exists.</summary>
    public Sprite? Pick(IconVariant variant) => variant switch
    {
        IconVariant.Colored => Colored ?? White,
        IconVariant.White => White ?? Colored,
        _ => Black ?? White ?? Colored,
    };
}

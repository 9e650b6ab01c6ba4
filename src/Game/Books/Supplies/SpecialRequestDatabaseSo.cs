using System.Diagnostics.CodeAnalysis;
using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>The catalogue of special requests. Of two rows for one request or order the later holds.</summary>
public sealed class SpecialRequestDatabaseSo : Asset
{
    /// <summary>The requests.</summary>
    [Authored] public List<SpecialRequestDefinition> Entries { get; init; } = [];

    IEnumerable<SpecialRequestDefinition> Rows => Entries.Where(row => row.RequestType != SpecialRequestType.None);

    /// <summary>The game's own catalogue.</summary>
    public static SpecialRequestDatabaseSo? Load() =>
        Content.FindAsset<SpecialRequestDatabaseSo>("SpecialRequestDatabase");

    /// <summary>The row that the game's own catalogue has for an order.</summary>
    public static bool TryGetDefinitionForOrder(OrderType order, [NotNullWhen(true)] out SpecialRequestDefinition? row)
    {
        row = null;
        return order.IsSpecialRequestOrder() && Load()?.TryGetDefinitionByOrderType(order, out row) == true;
    }

    /// <summary>What the player calls the request behind an order; null when there is none.</summary>
    public static string? GetRequestDisplayNameForOrder(OrderType order) =>
        !TryGetDefinitionForOrder(order, out var row) ? null
        : string.IsNullOrWhiteSpace(row.ManifestSubKey) ? row.RequestType.ToString() : row.ManifestSubKey;

    /// <summary>The order's icon for a prompt or a row.</summary>
    public static Sprite? GetRequestIconForOrder(OrderType order) =>
        IconLibrarySo.GetForOrder(order, IconVariant.White);

    /// <summary>The row of a single request.</summary>
    public bool TryGetDefinition(SpecialRequestType request, [NotNullWhen(true)] out SpecialRequestDefinition? row) =>
        (row = Rows.LastOrDefault(entry => entry.RequestType == request)) is not null;

    /// <summary>The row of an order; of several, the one that comes first in the catalogue.</summary>
    public bool TryGetDefinitionByOrderType(OrderType order, [NotNullWhen(true)] out SpecialRequestDefinition? row)
    {
        var first = Rows.FirstOrDefault(entry => (entry.OrderType & order) != 0);
        return (row = Rows.LastOrDefault(entry => entry.OrderType == first?.OrderType)) is not null;
    }

    /// <summary>The rows of those of these requests for which a supply is on sale, the lowest first.</summary>
    public IEnumerable<SpecialRequestDefinition> OnSale(SpecialRequestType requests)
    {
        foreach (var request in requests.GetSetFlags())
            if (TryGetDefinition(request, out var row) && row.RequiredSubCategory is not null)
                yield return row;
    }

    public override void Check(Problems problems)
    {
        var names = Entries.SelectMany(
            row => (string[])[row.ReleaseAreaTypeName, row.PickupItemTypeName, row.DeliveredItemTypeName]);
        foreach (string name in names.Where(name => name.Length > 0 && World.Current.Types.Named(name) is null))
            problems.Add(nameof(Entries), $"there is no class '{name}'");
    }
}

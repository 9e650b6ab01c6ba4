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

    /// <summary>What the player calls the request behind an order; null when there is none.</summary>
    public static string? GetRequestDisplayNameForOrder(OrderType order) =>
        !order.IsSpecialRequestOrder() || Load()?.FindByOrderType(order) is not { } row ? null
        : string.IsNullOrWhiteSpace(row.ManifestSubKey) ? row.RequestType.ToString()
        : row.ManifestSubKey;

    /// <summary>The row of a single request.</summary>
    public SpecialRequestDefinition? Find(SpecialRequestType request) =>
        Rows.LastOrDefault(row => row.RequestType == request);

    /// <summary>The row of an order; of several, the one that comes first in the catalogue.</summary>
    public SpecialRequestDefinition? FindByOrderType(OrderType order) =>
        Rows.FirstOrDefault(row => (row.OrderType & order) != 0) is { } first
            ? Rows.Last(row => row.OrderType == first.OrderType)
            : null;

    /// <summary>The rows of those of these requests for which a supply is on sale, the lowest first.</summary>
    public IEnumerable<SpecialRequestDefinition> OnSale(SpecialRequestType requests) =>
        requests.GetSetFlags().Select(Find).OfType<SpecialRequestDefinition>()
            .Where(row => row.RequiredSubCategory is not null);

    public override void Check(Problems problems)
    {
        var names = Entries.SelectMany(
            row => (string[])[row.ReleaseAreaTypeName, row.PickupItemTypeName, row.DeliveredItemTypeName]);
        foreach (string name in names.Where(name => name.Length > 0 && World.Current.Types.Named(name) is null))
            problems.Add(nameof(Entries), $"there is no class '{name}'");
    }
}

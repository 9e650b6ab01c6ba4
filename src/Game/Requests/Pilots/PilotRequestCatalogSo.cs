using System.Diagnostics.CodeAnalysis;
using Sunmerra.Cabin;
using Sunmerra.Flow;
using Sunmerra.Service;

namespace Sunmerra.Requests;

/// <summary>Everything that a pilot can ask for.</summary>
public sealed class PilotRequestCatalogSo : Asset
{
    /// <summary>The name of the one catalogue.</summary>
    public const string ResourcePath = "PilotRequestCatalog";

    /// <summary>Of two rows for one request the later holds.</summary>
    [Authored] public List<PilotRequestDefinition> Entries { get; init; } = [];

    /// <summary>The game's own catalogue.</summary>
    public static PilotRequestCatalogSo? Load() => Content.FindAsset<PilotRequestCatalogSo>(ResourcePath);

    /// <summary>The row that the game's own catalogue has for a request.</summary>
    public static bool TryGet(PilotRequestType type, [NotNullWhen(true)] out PilotRequestDefinition? row)
    {
        row = null;
        return Load()?.TryGetDefinition(type, out row) == true;
    }

    /// <summary>The row of a request.</summary>
    public bool TryGetDefinition(PilotRequestType type, [NotNullWhen(true)] out PilotRequestDefinition? row) =>
        (row = type == PilotRequestType.None ? null : Entries.FindLast(entry => entry.RequestType == type)) is not null;

    /// <summary>The first thing in the cabin that is unpacked and can supply a request now.</summary>
    public static InteractableObject? ResolvePickupSource(PilotRequestDefinition request) =>
        TaskTargets.Objects(request.PickupSourceType).OfType<InteractableObject>()
            .FirstOrDefault(source => SpecialRequestDirectServe.IsValidPickupProxy(source) && HasUsableStock(source));

    /// <summary>Whether something in the cabin can supply a request now.</summary>
    public static bool IsAvailable(PilotRequestDefinition request) => ResolvePickupSource(request) is not null;

    public override void Check(Problems problems)
    {
        var names = Entries.SelectMany(
            row => (string[])[row.PickupSourceTypeName, row.PickupItemTypeName, row.DeliveredItemTypeName]);
        foreach (string name in names.Where(name => name.Length > 0 && TaskTypes.Find(name) is null))
            problems.Add(nameof(Entries), $"there is no class '{name}'");
    }

    /// <summary>Whether a box has anything left, or a single item has not been given yet.</summary>
    public static bool HasUsableStock(InteractableObject source) =>
        source is ServiceBox box ? box.HasStock : source.Object.Get<SpecialItemHoldable>() is not { IsDelivered: true };
}

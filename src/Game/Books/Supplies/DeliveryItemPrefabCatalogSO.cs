using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>Which hand-held object stands for each sort of supply.</summary>
public sealed class DeliveryItemPrefabCatalogSO : Asset
{
    /// <summary>The table; the first usable row of a sort wins.</summary>
    [Authored] public List<Entry> Entries { get; init; } = [];

    /// <summary>The game's own table, if it has one.</summary>
    public static DeliveryItemPrefabCatalogSO? Instance =>
        Content.FindAsset<DeliveryItemPrefabCatalogSO>("DeliveryItemPrefabCatalog");

    /// <summary>One row of the table.</summary>
    [Authored]
    public sealed class Entry
    {
        /// <summary>The sort of supply.</summary>
        public ItemType ItemType { get; init; }

        /// <summary>The template of the object.</summary>
        public Template? Prefab { get; init; }
    }
}

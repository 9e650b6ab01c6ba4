/*
 * Finds goods by their type and hands out their pictures. A duty-free task registers its
 * catalogue, and code without a reference to it, such as DutyFreeCustomerState, reads it from
 * RuntimeInstance, which is null until then.
 */
using System.Diagnostics.CodeAnalysis;
using Engine.Interface;

namespace Sunmerra.DutyFree;

/// <summary>The goods that are for sale.</summary>
public sealed class DutyFreeProductCatalogSO : Asset
{
    /// <summary>The catalogue of the latest sale.</summary>
    public static DutyFreeProductCatalogSO? RuntimeInstance => World.Local<InUse>().Catalog;

    /// <summary>One entry for each kind.</summary>
    [Authored] public List<DutyFreeProductDefinition> Products { get; init; } = [];

    public void RegisterAsRuntimeInstance() => World.Local<InUse>().Catalog = this;

    public bool TryGetDefinition(
        DutyFreeProductType type, [NotNullWhen(true)] out DutyFreeProductDefinition? definition)
    {
        // None is never found, even if an entry carries it; of two entries with one type, the
        // first counts.
        definition = type == DutyFreeProductType.None ? null : Products.Find(product => product.ProductType == type);
        return definition is not null;
    }

    public Sprite? ResolveBubbleIcon(DutyFreeProductType type) =>
        TryGetDefinition(type, out var product) ? product.BubbleIcon : null;

    public Sprite? ResolveHoldIcon(DutyFreeProductType type) =>
        TryGetDefinition(type, out var product) ? product.HoldIcon ?? product.BubbleIcon : null;

    /// <summary>
    /// Draws among entries, so a type listed twice has two chances. An empty catalogue gives None.
    /// </summary>
    public DutyFreeProductType PickRandomProductType() =>
        Products.Count > 0 ? Chance.Pick(Products).ProductType : DutyFreeProductType.None;

    sealed class InUse
    {
        public DutyFreeProductCatalogSO? Catalog { get; set; }
    }
}

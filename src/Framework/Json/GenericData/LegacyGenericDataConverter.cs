/*
 * Turns nodes that are linked by guid into one PropertyTree. The walk starts at the roots and
 * follows their children, and each visited node writes its value and type at its own path from the
 * top, so the shape comes from the paths and not from the links.
 */
namespace Tervani;

/// <summary>Generic data as they used to be stored: lists of nodes that name their children.</summary>
public interface ILegacyGenericDataProvider
{
    IReadOnlyList<GenericObjectNode> RootGenericObjects { get; }

    IReadOnlyList<GenericObjectNode> GenericObjects { get; }
}

public sealed record GenericObjectNode(
    string propertyGuid, string path, string? value, string? type, params GenericObjectNodeChild[] children);

public sealed record GenericObjectNodeChild(string name, string propertyGuid);

/// <summary>Brings generic data from the older storage into a tree.</summary>
public static class LegacyGenericDataConverter
{
    static void StoreValue(PropertyTree tree, string value)
    {
        // A text that opens with a brace holds several values: {"type":"T","x":1} drops the type
        // and puts 1 under x as its core_InstanceValue.
        if (!value.StartsWith('{'))
        {
            tree.AddOrUpdateProperty(JsonSerializer.EncodedValueKey, value);
            return;
        }
        foreach (var (key, cell) in Json.GetPropertyTreeFromJson(value).Properties.Where(entry => entry.Key != "type"))
            GenericDataCapture.Reach(tree, key).AddOrUpdateProperty(JsonSerializer.EncodedValueKey, cell.Value);
    }

    // Nothing here calls what follows.

    public static PropertyTree ConvertLegacyGenericDataToContainer(ILegacyGenericDataProvider provider)
    {
        var data = new PropertyTree();
        // Only the first node of a guid is kept, since ToDictionary throws on a second.
        var unvisited =
            provider.GenericObjects.DistinctBy(node => node.propertyGuid).ToDictionary(node => node.propertyGuid);
        foreach (var root in provider.RootGenericObjects) Visit(root);
        return data;

        void Visit(GenericObjectNode node)
        {
            var tree = GenericDataCapture.Reach(data, node.path);
            if (node.value is { Length: > 0 } value) StoreValue(tree, value);
            if (node.type is { Length: > 0 } type) tree.AddOrUpdateProperty(JsonSerializer.EncodedTypeKey, type);
            // Removing a child before its visit ends a cycle of links; a guid with no node left is
            // passed over.
            foreach (var child in node.children)
                if (unvisited.Remove(child.propertyGuid, out var inner)) Visit(inner);
        }
    }
}

using System.Diagnostics.CodeAnalysis;

namespace Tervani;

/// <summary>
/// Every setting of the framework. A module reads its section as a typed node; all readers share that one object, and
/// a patch changes it in place.
/// </summary>
public sealed class Config : PropertyTree
{
    readonly Dictionary<PropertyTree, object> nodes = [];
    readonly Dictionary<string, object> defaultNodes = [];

    public Config() { }

    /// <summary>Shares the tree's entries.</summary>
    public Config(PropertyTree source) : base(source) { }

    /// <summary>The key under which a file-based node lies; null for other types.</summary>
    public static string? GetConfigNodeKey(Type type) =>
        type.IsAssignableTo(typeof(JsonConfigNode)) ? JsonConfigNode.GetConfigKey(type) : null;

    /// <summary>The section under a key. If it is missing or unreadable, a node with its coded defaults.</summary>
    [SuppressMessage("Usage", "CA2263", Justification = "The generic overload leads here.")]
    public T GetConfigNode<T>(string key) where T : class => (T)GetDeserializedPropertyTree(typeof(T), key);

    /// <summary>The section of a <see cref="JsonConfigNode"/>, whose key follows from its type.</summary>
    public T? GetConfigNode<T>() where T : class
    {
        if (GetConfigNodeKey(typeof(T)) is { } key) return GetConfigNode<T>(key);
        Log.ErrorFormat("Unable to retrieve config node key for config node of type '{0}'. Please provide config node "
            + "explicitly for this type.", typeof(T));
        return null;
    }

    /// <inheritdoc cref="GetConfigNode{T}(string)"/>
    public T GetDeserializedPropertyTree<T>(string key) where T : class => GetConfigNode<T>(key);

    /// <inheritdoc cref="GetConfigNode{T}(string)"/>
    public object GetDeserializedPropertyTree(Type type, string key)
    {
        if (GetPropertyTree(key) is not { } section)
            return DefaultNode(type, key, () =>
                Log.InfoFormat("Could not find property tree data under {0}. Defaulting values!", key));
        try
        {
            return DeserializePropertyTree(section, type);
        }
        catch (Exception failure)
        {
            return DefaultNode(type, key, () =>
                Log.ErrorFormat("Error while deserializing config for key {0}:\n{1}\n{2}\n{3}. Defaulting values",
                    key, failure.GetType(), failure.Message, failure.StackTrace));
        }
    }

    /// <summary>The one object that stands for a sub-tree, built when it is first asked for.</summary>
    public object DeserializePropertyTree(PropertyTree tree, Type type)
    {
        if (nodes.TryGetValue(tree, out var known))
        {
            if (type.IsInstanceOfType(known)) return known;
            Log.ErrorFormat("Requested property tree as type '{0}' is incompatible with instance cache (type '{1}'). "
                + "This error might be caused because an incorrect type or property tree key was selected for getting "
                + "a deserialized property tree from Config.", type, known.GetType());
        }
        using var misfits = Misfits.OfOnePatch();
        var node = Json.DeserializeFromPropertyTree(type, tree);
        (node as ConfigNode)?.Check();
        return nodes[tree] = node;
    }

    /// <summary>The older name of <see cref="GetDeserializedPropertyTree"/>.</summary>
    public object GetDeserializedContainer(Type type, string key) => GetDeserializedPropertyTree(type, key);

    /// <summary>Merges a patch, and brings the nodes that have been handed out up to date.</summary>
    public override void Update(PropertyTree patch)
    {
        using var misfits = Misfits.OfOnePatch();
        base.Update(patch);
        foreach (var (key, change) in patch.PropertyTrees)
            if (PropertyTrees.TryGetValue(key, out var section) && nodes.TryGetValue(section, out var node))
                NodeUpdater.UpdateContents(node, change);
    }

    /// <summary>Forgets the nodes that were built from sections; their holders get no more updates.</summary>
    public void ClearWeakReferences() => nodes.Clear();

    protected override void OnObjectChanged()
    {
        base.OnObjectChanged();
        var whole = nodes.GetValueOrDefault(this);
        (whole as IContainerUpdateWatcher)?.OwnerContainerUpdated();
        (whole as IPropertyTreeUpdateWatcher)?.OwnerPropertyTreeUpdated();
    }

    object DefaultNode(Type type, string key, Action explain)
    {
        if (defaultNodes.TryGetValue(key, out var known) && type.IsInstanceOfType(known)) return known;
        explain();
        return defaultNodes[key] = ReflectionUtility.CreateInstance(type)!;
    }

    // Nothing here calls what follows.

    /// <summary>The older name of <see cref="DeserializePropertyTree"/>.</summary>
    public object DeserializeContainer(Container container, Type type) =>
        DeserializePropertyTree(Json.Tree(container), type);
}

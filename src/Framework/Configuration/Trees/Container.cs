namespace Tervani;

/// <summary>
/// What a <see cref="PropertyTree"/> was called once. Callers of that time still compile: whatever has a counterpart
/// leads to it, and the rest fails.
/// </summary>
public abstract class Container
{
    public IReadOnlyDictionary<string, Container> Containers
    {
        get => throw Gone(nameof(PropertyTree.PropertyTrees));
        set => throw Gone(nameof(PropertyTree.PropertyTrees));
    }

    public Container GetContainer(string key) => throw Gone(nameof(PropertyTree.GetPropertyTree));

    internal static NotSupportedException Gone(string successor) =>
        new($"Containers are no longer supported. Use {successor} instead.");

    // Nothing here calls what follows.

    public void AddContainer(string key, Container container) => throw Gone(nameof(PropertyTree.AddPropertyTree));

    public bool ContainsContainerKey(string key) => throw Gone(nameof(PropertyTree.ContainsPropertyTreeKey));

    public bool RemoveContainer(string key) => throw Gone(nameof(PropertyTree.RemovePropertyTree));
}

namespace Engine;

// Searching. Unless asked otherwise, walks through the tree leave out objects whose own switch is off, with all below
// them; the object asked is always looked at.
public sealed partial class SceneObject
{
    /// <summary>The first component that is, derives from or implements a type.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    /// <inheritdoc cref="Get{T}"/>
    public Component? Get(Type type)
    {
        foreach (var component in components)
            if (type.IsInstanceOfType(component)) return component;
        return null;
    }

    /// <summary>As <see cref="Get{T}"/>, for a component without which the caller cannot work.</summary>
    public T Require<T>() where T : class =>
        Get<T>() ?? throw new InvalidOperationException($"{Path} has no {typeof(T).Name}.");

    public List<T> All<T>() where T : class => [.. components.OfType<T>()];

    /// <summary>Looks on this object, then upward.</summary>
    public T? GetInParents<T>(bool includeInactive = true) where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if ((includeInactive || at.IsActive) && at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>Looks on this object, then downward in tree order.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if ((includeInactive || child.IsActiveSelf) && child.GetInChildren<T>(includeInactive) is { } found)
                return found;
        return null;
    }

    /// <summary>The components of this object and of all below it, in tree order, in a given list or a new.</summary>
    public List<T> AllInChildren<T>(bool includeInactive = false, List<T>? into = null) where T : class
    {
        into ??= [];
        foreach (var component in components)
            if (component is T found) into.Add(found);
        foreach (var child in children)
            if (includeInactive || child.IsActiveSelf) child.AllInChildren(includeInactive, into);
        return into;
    }

    /// <summary>A child by name, or a descendant by a path such as "Door/Handle"; inactive ones count.</summary>
    public SceneObject? Find(ReadOnlySpan<char> path, bool ignoreCase = false)
    {
        var slash = path.IndexOf('/');
        foreach (var child in children)
            if (child.IsCalled(slash < 0 ? path : path[..slash], ignoreCase))
                return slash < 0 ? child : child.Find(path[(slash + 1)..], ignoreCase);
        return null;
    }

    /// <summary>As <see cref="Find"/>, but the path may begin at any depth; the shallowest match wins.</summary>
    public SceneObject? FindDeep(string path, bool ignoreCase = false)
    {
        var waiting = new Queue<SceneObject>([this]);
        while (waiting.TryDequeue(out var next))
        {
            if (next.Find(path, ignoreCase) is { } found) return found;
            foreach (var child in next.children) waiting.Enqueue(child);
        }
        return null;
    }

    /// <summary>This object and all below it, active or not, in tree order.</summary>
    public IEnumerable<SceneObject> Subtree() => children.SelectMany(child => child.Subtree()).Prepend(this);

    /// <summary>How content finds an object: below this one, then below each ancestor in turn.</summary>
    internal SceneObject? FindNearest(string path) =>
        path == "." ? this : FindDeep(path) ?? above?.FindNearest(path);

    bool IsCalled(ReadOnlySpan<char> name, bool ignoreCase) =>
        name.Equals(Name, ignoreCase ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal);
}

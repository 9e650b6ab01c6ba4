namespace Tervani;

/// <summary>Small operations on collections and trees.</summary>
public static class ExtensionMethods
{
    /// <summary>A sequence of this one item.</summary>
    public static IEnumerable<T> Yield<T>(this T item) => [item];

    public static void Swap<T>(this IList<T> items, int indexA, int indexB) =>
        (items[indexA], items[indexB]) = (items[indexB], items[indexA]);

    /// <summary>Shuffles in place, by the world's chance or by the given generator.</summary>
    public static void Shuffle<T>(this IList<T> items, Random? random = null)
    {
        for (var left = items.Count; left > 1; left--)
            items.Swap(random?.Next(left) ?? Chance.Range(0, left), left - 1);
    }

    /// <summary>Down each branch from a component's object, the first components of a kind, inactive too.</summary>
    public static List<T> GetFirstComponents<T>(this Component component) where T : class
    {
        return [.. FirstIn(component.Object)];

        static IEnumerable<T> FirstIn(SceneObject branch) =>
            branch.All<T>() is [_, ..] own ? own : branch.Children.SelectMany(FirstIn);
    }

    /// <summary>The items in their order, except that each comes after its dependencies.</summary>
    /// <exception cref="InvalidOperationException">Items depend on each other in a circle.</exception>
    public static List<T> TopologicalSort<T>(this IEnumerable<T> source, Func<T, IEnumerable<T>> dependencies)
    {
        var (visited, sorted) = (new HashSet<T>(), new List<T>());
        foreach (var item in source) Visit(item);
        return sorted;

        void Visit(T item)
        {
            if (visited.Add(item))
            {
                foreach (var dependency in dependencies(item)) Visit(dependency);
                sorted.Add(item);
            }
            else if (!sorted.Contains(item))
            {
                throw new InvalidOperationException($"Cyclic dependency found on item '{item}'");
            }
        }
    }

    // Nothing here calls what follows.

    /// <summary>Any element, by the world's chance or by the given generator.</summary>
    public static T PickRandom<T>(this IReadOnlyList<T> items, Random? random = null) =>
        items[random?.Next(items.Count) ?? Chance.Range(0, items.Count)];
}

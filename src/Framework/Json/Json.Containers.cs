/*
 * Forwards each call that still works to its PropertyTree counterpart, passing any Container it is
 * given through Tree first.
 */
namespace Tervani;

// The names from the time when a tree was a Container.
public static partial class Json
{
    public static Container SerializeToContainer(object? value) => SerializeToPropertyTree(value);

    public static T DeserializeFromContainer<T>(Container container) => DeserializeFromPropertyTree<T>(Tree(container));

    public static object DeserializeFromContainer(Type type, Container container) =>
        DeserializeFromPropertyTree(type, Tree(container));

    public static string GetJsonFromContainer(Container container) => GetJsonFromPropertyTree(Tree(container));

    /// <exception cref="NotSupportedException">Always.</exception>
    public static Container GetContainerFromJson(string? input) =>
        throw Container.Gone(nameof(GetPropertyTreeFromJson));

    /// <summary>
    /// Null and a Container that is no PropertyTree end in the same ArgumentException, so the
    /// methods behind it are handed a real tree.
    /// </summary>
    internal static PropertyTree Tree(Container container) =>
        container as PropertyTree ?? throw new ArgumentException("Property tree cannot be null", nameof(container));
}

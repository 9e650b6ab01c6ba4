using System.Diagnostics.CodeAnalysis;

namespace Sunmerra.Core;

// Lists, sets and dictionaries.
public static partial class Extensions
{
    /// <summary>Whether a list, set or dictionary is missing or holds nothing.</summary>
    public static bool IsNullOrEmpty<T>([NotNullWhen(false)] this IReadOnlyCollection<T>? collection) =>
        collection is not { Count: > 0 };

    /// <summary>A copy in ascending order of the values; equal ones keep their order.</summary>
    public static OrderedDictionary<TKey, TValue> SortByValue<TKey, TValue>(
        this IReadOnlyDictionary<TKey, TValue> entries) where TKey : notnull =>
        new(entries.OrderBy(entry => entry.Value));

    /// <summary>Takes one element out of a set; the default value of an empty one.</summary>
    public static T? SelectAndRemove<T>(this HashSet<T> set)
    {
        if (set.Count == 0)
            return default;

        var first = set.First();
        set.Remove(first);
        return first;
    }

    /// <summary>Puts an item into the first free slot; false when there is none.</summary>
    public static bool AddToArrayNonAlloc<T>(this T?[] slots, T item) where T : class
    {
        var free = Array.IndexOf(slots, null);
        if (free >= 0)
            slots[free] = item;
        return free >= 0;
    }

    /// <summary>Removes the gaps of a list, and the objects and components in it that are gone.</summary>
    public static void CleanNullUnitsFromList<T>(this List<T> list) => list.RemoveAll(NullPredicate<T>());

    /// <summary>Tells a gap, or an object or component that is gone.</summary>
    public static Predicate<T> NullPredicate<T>() =>
        entry => entry is null || (entry is Entity entity && !entity.IsAlive());

    // Nothing here calls what follows.

    /// <summary>Whether a text is missing or has no characters.</summary>
    public static bool IsNullOrEmpty([NotNullWhen(false)] this string? text) => string.IsNullOrEmpty(text);

    /// <summary>Whether a list is missing or holds nothing but gaps.</summary>
    public static bool IsNullOrEmptyOrBare<T>(this IEnumerable<T>? list) => list?.All(entry => entry is null) ?? true;

    /// <summary>Sets an entry, whether or not its key is there.</summary>
    public static void AddOrUpdate<TKey, TValue>(this IDictionary<TKey, TValue> entries, TKey key, TValue value) =>
        entries[key] = value;

    /// <summary>Adds an entry unless its key is there.</summary>
    public static void AddNoUpdate<TKey, TValue>(this IDictionary<TKey, TValue> entries, TKey key, TValue value) =>
        entries.TryAdd(key, value);

    /// <summary>A copy that holds only the first of equal entries.</summary>
    public static List<T> DeleteClones<T>(this IEnumerable<T> list) => [.. list.Distinct()];

    /// <summary>A longer array, with the item at its end.</summary>
    public static T[] AddToArray<T>(this T[] array, T item) => [.. array, item];

    /// <summary>Removes what is gone from a set, and returns how many went.</summary>
    public static int CleanNullUnitsFromHashset<T>(this HashSet<T> set) => set.RemoveWhere(NullPredicate<T>());
}

namespace Sunmerra.Core;

// Random choices, from the world's one generator unless another is given.
public static partial class Extensions
{
    /// <summary>Any one entry; the default value of an empty list.</summary>
    public static T? GetRandomElement<T>(this IReadOnlyList<T>? list) =>
        list.IsNullOrEmpty() ? default : Chance.Pick(list);

    /// <summary>The index of any one entry; 0 for an empty list.</summary>
    public static int GetRandomIndex<T>(this IReadOnlyList<T> list) => Chance.Range(0, list.Count);

    /// <summary>The index of any component whose own object is on, or off; -1 when there is none.</summary>
    public static int GetRandomIndex(this IReadOnlyList<Component> list, bool active)
    {
        var matches = Enumerable.Range(0, list.Count).Where(i => list[i].Object.IsActiveSelf == active).ToList();
        return matches.Count > 0 ? Chance.Pick(matches) : -1;
    }

    /// <summary>Every value of an enumeration, in the order of their numbers.</summary>
    public static List<T> GetAllElements<T>() where T : struct, Enum => [.. Enum.GetValues<T>()];

    /// <summary>Any value of an enumeration, but for one; the value numbered 0 when there is no other.</summary>
    public static T GetRandomElement<T>(T? exception = null) where T : struct, Enum
    {
        var values = GetAllElements<T>();
        if (exception is { } unwanted)
            values.Remove(unwanted);
        return values.GetRandomElement();
    }

    /// <summary>A number from a range, given by its least and its most.</summary>
    public static float Between(this Random random, Vector2 range) =>
        float.Lerp(range.X, range.Y, random.NextSingle());

    // Nothing here calls what follows.

    /// <summary>Shuffles a list in place and returns it.</summary>
    public static IList<T> ShuffleList<T>(this IList<T> list)
    {
        Chance.Shuffle(list);
        return list;
    }
}

namespace Tervani;

/// <summary>Short identifiers. Successors of equal length sort as plain texts do.</summary>
public static class SimpleGuid
{
    public const string Chars = "0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

    /// <summary>Drawn outside the world's chance, so that it changes nobody's luck.</summary>
    public static string NewGuid(int length) => new Random().GetString(Chars, length);

    public static string FirstGuid(int length) => new(Chars[0], length);

    /// <summary>The next identifier: as long as the last, until there is none left of that length.</summary>
    /// <param name="previous">The last one, or nothing.</param>
    /// <param name="maxLength">0 for no limit.</param>
    public static string NextGuid(string? previous, int maxLength = 0)
    {
        previous ??= "";
        if (previous.TrimEnd(Chars[^1]) is [.. var kept, var raised])
            return (kept + Chars[Chars.IndexOf(raised) + 1]).PadRight(previous.Length, Chars[0]);
        return maxLength > 0 && previous.Length >= maxLength
            ? throw new InvalidOperationException("Unable to create next guid within provided length.")
            : FirstGuid(previous.Length + 1);
    }

    // Nothing here calls what follows.

    public static string NextGuidOfLength(string? previous, int length) =>
        (previous?.Length ?? 0) < length ? FirstGuid(length) : NextGuid(previous, length);
}

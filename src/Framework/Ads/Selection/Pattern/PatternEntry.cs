namespace Tervani.Ads;

/// <summary>One letter of a pattern: whose turn it is.</summary>
public enum PatternEntry { Invalid, Mediation, CrossPromotion, Bidding }

public static class PatternEntryExtensions
{
    public static PatternEntry ToPatternEntry(this char letter) => char.ToLowerInvariant(letter) switch
    {
        'm' => PatternEntry.Mediation,
        'c' => PatternEntry.CrossPromotion,
        'b' or 'o' => PatternEntry.Bidding,
        _ => PatternEntry.Invalid,
    };

    // Nothing here calls what follows.

    public static char GetChar(this PatternEntry entry) =>
        Enum.IsDefined(entry) ? "imcb"[(int)entry] : throw new ArgumentOutOfRangeException(nameof(entry));
}

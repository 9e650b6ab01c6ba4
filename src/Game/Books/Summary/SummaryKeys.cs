using System.Collections.Frozen;
using System.Text.RegularExpressions;
using Sunmerra.Core;

namespace Sunmerra.Books;

/// <summary>The keys of satisfaction rows: a type's name, a few fixed words, and the halves of a split row.</summary>
public static partial class SummaryKeys
{
    /// <summary>The points that a flight starts with.</summary>
    public const string BaseFlightScore = "base_flight_satisfaction_score";

    /// <summary>Points that belong to no type.</summary>
    public const string Manual = "manual";

    /// <summary>The experience that a boost adds.</summary>
    public const string XpBoost = "xp_boost";

    /// <summary>The experience that an outfit adds.</summary>
    public const string VipOutfitXpBoost = "xp_boost_vip_outfit";

    /// <summary>Ends the key of what a split row gained.</summary>
    public const string EarnedSuffix = "__Earned";

    /// <summary>Ends the key of what a split row lost.</summary>
    public const string LostSuffix = "__Lost";

    static readonly FrozenDictionary<string, SatisfactionType> TypesByName = Enum
        .GetValues<SatisfactionType>()
        .ToFrozenDictionary(type => type.ToString(), StringComparer.OrdinalIgnoreCase);

    /// <summary>The type that a key names, or the catch-all.</summary>
    public static SatisfactionType TypeOf(string key) => TypesByName.GetValueOrDefault(key, SatisfactionType.Others);

    /// <summary>Whether a key is that of one half of a split row.</summary>
    public static bool IsHalf(string key) =>
        key.EndsWith(EarnedSuffix, StringComparison.Ordinal) || key.EndsWith(LostSuffix, StringComparison.Ordinal);

    /// <summary>A key as words: "ServeWaterTap" becomes "Serve Water Tap".</summary>
    public static string Nicify(string? key) =>
        string.IsNullOrWhiteSpace(key) ? "Unknown" : WordBreaks().Replace(key, " ");

    [GeneratedRegex(@"_|(?<=[^ _])(?=\p{Lu})")]
    private static partial Regex WordBreaks();
}

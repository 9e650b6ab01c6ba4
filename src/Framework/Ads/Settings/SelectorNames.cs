namespace Tervani.Ads;

/// <summary>The names by which configurations, the publisher's among them, know the selectors.</summary>
public static class SelectorNames
{
    public const string Prefix = "Tervani.Advertisements.Selectors.";
    public const string Pattern = Prefix + "PatternSelector`1";
    public const string FirstReady = Prefix + "FirstReadySelector`1";
    public const string CrossPromoFirst = Prefix + "CrossPromoFirstSelector`1";

    /// <summary>Brings a name from before the selectors had a namespace of their own up to date.</summary>
    internal static string? Modernized(string? name) => name switch
    {
        "Tervani.Advertisements.CrossPromoFirst`1" => Prefix + "CrossPromoFirst`1",
        "Tervani.Advertisements.CrossPromoLast`1" => Prefix + "CrossPromoLast`1",
        _ => name,
    };
}

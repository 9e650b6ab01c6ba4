using System.Text.RegularExpressions;

namespace Tervani.CrossPromo;

/// <summary>A relative address with places to fill, such as "api/Whitelists/{productId}".</summary>
/// <param name="pattern">The address.</param>
/// <param name="parameters">By the place's name, with its braces.</param>
public sealed partial class Route(string pattern, Dictionary<string, string>? parameters = null)
{
    public string Pattern => pattern;

    public Dictionary<string, string> Parameters { get; } = parameters ?? [];

    [GeneratedRegex(@"\{\w+\}")]
    private static partial Regex RegexProcessor { get; }

    /// <exception cref="KeyNotFoundException">A place has no value.</exception>
    public string Build() => RegexProcessor.Replace(pattern, place => Parameters[place.Value]);

    public override string ToString() => Build();
}

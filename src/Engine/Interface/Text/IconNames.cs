using System.Collections.Frozen;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Engine.Interface;

/// <summary>Finds the glyphs of the icon font by the names that come with it, or by their hex codes.</summary>
static partial class IconNames
{
    static readonly FrozenDictionary<string, int> Codes = Read();

    /// <summary>The icon's glyph, or 0 where there is none.</summary>
    public static int Find(string name) =>
        Codes.TryGetValue(name, out int code) || int.TryParse(name, NumberStyles.HexNumber, null, out code)
            ? Typeface.Of(FontWeight.Icons).Find(code)
            : 0;

    static FrozenDictionary<string, int> Read()
    {
        using var reader = new StreamReader(Typeface.Resource("Icons.css"));
        Dictionary<string, int> codes = [];
        foreach (Match rule in Rule().Matches(reader.ReadToEnd()))
            foreach (Capture name in rule.Groups["name"].Captures)
                codes.TryAdd(name.Value, int.Parse(rule.Groups["code"].ValueSpan, NumberStyles.HexNumber));
        return codes.ToFrozenDictionary();
    }

    [GeneratedRegex("""(\.fa-(?<name>[a-z0-9-]+):before,?)+\{content:"\\(?<code>[0-9a-f]+)"\}""")]
    private static partial Regex Rule();
}

using Tervani.CrossPromo;

namespace Tervani.Ads;

/// <summary>Says where the pattern selector takes its parameters from.</summary>
public sealed class PatternSelectorConfigNode : ConfigNode
{
    public const string ConfigKey = nameof(PatternSelectorConfigNode);

    /// <summary>The parameters of every format, unless they are loaded from the server.</summary>
    public SelectorData selectorConfigManual = SelectorDataCreator.CreateDefaultSelector();

    public bool loadRemoteSelectorConfiguration = true;

    public override string Key => ConfigKey;

    /// <summary>
    /// For authors: strips the letters that mean nothing from both patterns. In the game such a letter takes a turn.
    /// </summary>
    public void OnValidate()
    {
        var data = selectorConfigManual;
        (data.defaultPattern, data.payerPattern) = (Cleaned(data.defaultPattern), Cleaned(data.payerPattern));
    }

    static string Cleaned(string? pattern)
    {
        var lower = pattern?.ToLowerInvariant() ?? "";
        var kept = string.Concat(lower.Where(letter => letter.ToPatternEntry() != PatternEntry.Invalid));
        if (kept != lower)
            Log.Warning($"[{ConfigKey}]: {lower} contained invalid characters. Only 'm' 'c' 'b' and 'o' are allowed. "
                + "Defaulting to 'm'.");
        return kept.Length > 0 ? kept : "m";
    }
}

/*
 * Merges the colours, classes and icons of all style sheets, and turns style lines into rules.
 * Rules looks a line up among those already compiled, or has Compile expand it word by word: a
 * pair goes to StyleKeys, and a class name is replaced by its own line and its state variants. The
 * sheets are read only in the constructor, so compiled lines are never dropped.
 */
namespace Engine.Interface;

/// <summary>All style sheets of a world as one, and the styles compiled from them.</summary>
public sealed class Theme
{
    readonly Dictionary<string, Color> colors = [];
    readonly Dictionary<string, string> classes = [];
    readonly Dictionary<string, string[]> icons = [];
    /// <summary>
    /// Keyed by the whole style line; a faulty line that Rules has met is kept as an empty array.
    /// </summary>
    readonly Dictionary<string, StyleRule[]> compiled = [];

    public Theme()
    {
        foreach (var sheet in Content.AssetsIn<StyleSheet>(""))
        {
            Merge(sheet.Colors, colors);
            Merge(sheet.Classes, classes);
            Merge(sheet.Icons, icons);
        }
    }

    public static Theme Current => World.Local<Theme>();

    /// <summary>A token or hex colour, with an opacity in percent after a slash if wanted: <c>night/84</c>.</summary>
    public static Color ColorOf(string text) =>
        Current.TryColor(text, out var color) ? color : throw new FormatException($"'{text}' is not a colour");

    /// <summary>
    /// Tokens come before hex codes. For 'night/84' the colour is that of 'night' with its alpha
    /// replaced by 0.84, not multiplied. On false, the out value may be half made and must not be
    /// used.
    /// </summary>
    internal bool TryColor(string text, out Color color)
    {
        int slash = text.IndexOf('/');
        string name = (slash < 0 ? text : text[..slash]).TrimStart('#');
        if (!colors.TryGetValue(name, out color) && !Color.TryParse(name, null, out color))
            return false;
        if (slash < 0)
            return true;
        bool hasOpacity = int.TryParse(text.AsSpan(slash + 1), out int percent);
        color = color with { A = percent / 100f };
        return hasOpacity;
    }

    internal string[]? LayersOf(string icon) => icons.GetValueOrDefault(icon);

    /// <summary>The rules of a style line. A faulty line is reported once and does nothing.</summary>
    internal StyleRule[] Rules(string line)
    {
        if (compiled.TryGetValue(line, out var rules))
            return rules;
        try
        {
            return compiled[line] = Compile(line);
        }
        catch (FormatException fault)
        {
            EngineLog.Error($"Style \"{line}\": {fault.Message}");
            // Storing the empty result is what keeps the error from being logged again at the next
            // call.
            return compiled[line] = [];
        }
    }

    /// <summary>
    /// Faults go to the problems instead of the log, and a faulty line is not stored here.
    /// </summary>
    internal void Check(string line, string field, Problems problems)
    {
        try
        {
            if (!compiled.ContainsKey(line))
                compiled[line] = Compile(line);
        }
        catch (FormatException fault)
        {
            problems.Add(field, fault.Message);
        }
    }

    StyleRule[] Compile(string line)
    {
        List<StyleRule> rules = [];
        Expand(line, ControlState.None, rules, []);
        return [.. rules];
    }

    void Expand(string line, ControlState state, List<StyleRule> rules, HashSet<string> open)
    {
        foreach (string word in line.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            // Only a word with exactly one '=' is a pair; anything else is looked up as a class.
            // Rules keep the order of the words.
            if (word.Split('=') is [string key, string value])
                rules.Add(new StyleRule(state, StyleKeys.Compile(key, value)));
            else
                ExpandClass(word, state, rules, open);
        }
    }

    /// <summary>
    /// The plain line holds in the caller's state, but each variant in its own, which replaces the
    /// caller's. Variants follow it from weakest to strongest, in the order of StyleRule.States.
    /// </summary>
    void ExpandClass(string name, ControlState state, List<StyleRule> rules, HashSet<string> open)
    {
        if (!classes.TryGetValue(name, out string? line))
            throw new FormatException($"there is no class '{name}'");
        // The set holds the classes being expanded, not all those seen: a class may occur twice
        // side by side, but meeting itself inside its own line or variants would never end.
        if (!open.Add(name))
            throw new FormatException($"the class '{name}' contains itself");

        Expand(line, state, rules, open);
        foreach (var variant in StyleRule.States)
            if (classes.TryGetValue($"{name}:{variant.ToString().ToLowerInvariant()}", out line))
                Expand(line, variant, rules, open);
        open.Remove(name);
    }

    static void Merge<T>(Dictionary<string, T> from, Dictionary<string, T> into)
    {
        // The first sheet to define a name keeps it; later ones are only logged.
        foreach ((string name, var value) in from)
            if (!into.TryAdd(name, value))
                EngineLog.Error($"Two style sheets define '{name}'");
    }
}

/*
 * Compiles one key and its value into a Declaration, a delegate that changes a Style passed by
 * reference. Compile asks four groups of keys in turn; the group that knows the key parses the
 * value and hands it to Set or Strip with the field to write. Parsing happens once, while
 * compiling, so a faulty value throws its FormatException there, where Theme catches it, and
 * applying the declaration later parses nothing. Colours are looked up through Theme.Current.
 */
using System.Globalization;

namespace Engine.Interface;

/// <summary>Turns the <c>key=value</c> pairs of a style into changes of a <see cref="Style"/>.</summary>
static class StyleKeys
{
    /// <summary>
    /// By reference because Style is a struct: a setter given a copy would change nothing that its
    /// caller sees.
    /// </summary>
    delegate void Setter<in T>(ref Style style, T value);

    const float Pill = 10_000;

    /// <summary>
    /// Null from a group means an unknown key, so the next group is asked; a known key with a bad
    /// value throws at once. The groups share no key; if two did, the earlier would hide the later.
    /// </summary>
    public static Declaration Compile(string key, string value) =>
        Place(key, value) ?? Arrangement(key, value) ?? Box(key, value) ?? Text(key, value)
        ?? throw new FormatException($"there is no key '{key}'");

    /// <summary>
    /// An anchor also sets the pivot, to the middle of its two points: 'fill-top' spans (0,0) to
    /// (1,0) and pivots at (0.5,0). A 'pivot' of its own must therefore be applied after the
    /// anchor, or it is overwritten.
    /// </summary>
    static Declaration? Place(string key, string value) => key switch
    {
        "w" => Set(Length(value), (ref s, v) => s.Width = v),
        "h" => Set(Length(value), (ref s, v) => s.Height = v),
        "size" => Set(Pair(value), (ref s, v) => (s.Width, s.Height) = (new(v.X), new(v.Y))),
        "min-w" => Set(Number(value), (ref s, v) => s.MinSize.X = v),
        "min-h" => Set(Number(value), (ref s, v) => s.MinSize.Y = v),
        "max-w" => Set(Number(value), (ref s, v) => s.MaxSize.X = v),
        "max-h" => Set(Number(value), (ref s, v) => s.MaxSize.Y = v),
        "anchor" => Set(Anchors(value), (ref s, v) =>
            (s.IsAnchored, s.AnchorMin, s.AnchorMax, s.Pivot) = (true, v.Min, v.Max, (v.Min + v.Max) / 2)),
        "pivot" => Set(Anchors(value).Min, (ref s, v) => s.Pivot = v),
        "at" => Set(Pair(value), (ref s, v) => s.Position = v),
        "inset" => Set(Sides(value), (ref s, v) => s.Inset = v),
        _ => null,
    };

    /// <summary>
    /// The column count drops its fraction and is at least 1: 2.9 gives 2, and 0 gives 1.
    /// </summary>
    static Declaration? Arrangement(string key, string value) => key switch
    {
        "flow" => Set(Choice<Flow>(value), (ref s, v) => s.Flow = v),
        "columns" => Set(Math.Max(1, (int)Number(value)), (ref s, v) => s.Columns = v),
        "gap" => Set(Pair(value), (ref s, v) => s.Gap = v),
        "pad" => Set(Sides(value), (ref s, v) => s.Padding = v),
        "align" => Set(Aligned(value), (ref s, v) => s.Align = v),
        "justify" => Set(Aligned(value), (ref s, v) => s.Justify = v),
        "self" => Set(Aligned(value), (ref s, v) => s.Self = v),
        "grow" => Set(Number(value), (ref s, v) => s.Grow = v),
        _ => null,
    };

    /// <summary>
    /// Border, ring and lip take a missing half from the style while being applied, so 'border=2'
    /// and then 'border=night' keeps the width 2 under the new colour. A lone value is tried as a
    /// colour first, and as a number only when that fails.
    /// </summary>
    static Declaration? Box(string key, string value) => key switch
    {
        "fill" => Set(Gradient(value), (ref s, v) => s.Fill = v),
        "accent" => Set(Gradient(value), (ref s, v) => s.Accent = v),
        "radius" => Set(value == "pill" ? Pill : Number(value), (ref s, v) => s.Radius = v),
        "border" => Strip(value, (ref s, v) => s.Border = new(v.Width ?? s.Border.Width, v.Color ?? s.Border.Color)),
        "ring" => Strip(value, (ref s, v) => s.Ring = new(v.Width ?? s.Ring.Width, v.Color ?? s.Ring.Color)),
        "lip" => Strip(value, (ref s, v) => s.Lip = new(v.Width ?? s.Lip.Width, v.Color ?? s.Lip.Color)),
        "shadow" => Set(Shadow(value), (ref s, v) => s.Shadow = v),
        "opacity" => Set(Number(value), (ref s, v) => s.Opacity = v),
        "sink" => Set(Number(value), (ref s, v) => s.Sink = v),
        "shade" => Set(Theme.ColorOf(value), (ref s, v) => s.Shade = v),
        "focus" => Set(Theme.ColorOf(value), (ref s, v) => s.FocusColor = v),
        "clip" => Set(Switch(value), (ref s, v) => s.Clips = v),
        "touch" => Set(Switch(value), (ref s, v) => s.IsTouchable = v),
        _ => null,
    };

    /// <summary>
    /// Colour, font, text size and leading also reach the children, through Style.Inherited; the
    /// other fields set here do not.
    /// </summary>
    static Declaration? Text(string key, string value) => key switch
    {
        "color" => Set(Theme.ColorOf(value), (ref s, v) => s.Color = v),
        "font" => Set(Choice<FontWeight>(value), (ref s, v) => s.Font = v),
        "outline" => Strip(value, (ref s, v) => s.Outline = new(v.Width ?? s.Outline.Width, v.Color ?? s.Outline.Color)),
        "text" => Set(Number(value), (ref s, v) => s.TextSize = v),
        "leading" => Set(Number(value), (ref s, v) => s.Leading = v),
        "text-align" => Set(Aligned(value), (ref s, v) => s.TextAlign = v),
        "text-place" => Set(Aligned(value), (ref s, v) => s.TextPlace = v),
        "wrap" => Set(Switch(value), (ref s, v) => s.Wraps = v),
        "shrink" => Set(Switch(value), (ref s, v) => s.Shrinks = v),
        "title-case" => Set(Switch(value), (ref s, v) => s.IsTitle = v),
        "icon-last" => Set(Switch(value), (ref s, v) => s.IsIconLast = v),
        "caps" => Set(Switch(value), (ref s, v) => s.IsCapitals = v),
        "icon" => Set(Number(value), (ref s, v) => s.IconShare = v),
        _ => null,
    };

    /// <summary>
    /// The closure holds the parsed value, so one declaration can be applied to any number of
    /// styles.
    /// </summary>
    static Declaration Set<T>(T value, Setter<T> setter) => (ref style) => setter(ref style, value);

    /// <summary>A width, a colour, or both; what is left out stays as it was.</summary>
    static Declaration Strip(string value, Setter<(float? Width, Color? Color)> setter) => value.Split(',') switch
    {
        [string width, string color] => Set((Number(width), Theme.ColorOf(color)), setter),
        _ when Theme.Current.TryColor(value, out var color) => Set((null, color), setter),
        _ => Set((Number(value), null), setter),
    };

    /// <summary>
    /// The invariant culture keeps '1.5' the same number on machines whose own culture writes a
    /// decimal comma.
    /// </summary>
    static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number)
            ? number
            : throw new FormatException($"'{text}' is not a number");

    /// <summary>
    /// For 'auto' the zeroed struct matters: its IsGiven is false, while both constructor calls
    /// leave it true. '50%' becomes the amount 0.5 as a share.
    /// </summary>
    static Length Length(string text) =>
        text == "auto" ? default
        : text.EndsWith('%') ? new(Number(text[..^1]) / 100, IsShare: true)
        : new(Number(text));

    static Vector2 Pair(string text) =>
        text.Split(',') is [string x, string y] ? new(Number(x), Number(y)) : new(Number(text));

    /// <summary>
    /// Four numbers go left, top, right, bottom. Two are horizontal, then vertical: '12,6' gives 12
    /// at left and right, 6 at top and bottom. A single number serves all four sides, because Pair
    /// doubles it.
    /// </summary>
    static Edges Sides(string text)
    {
        if (text.Split(',') is [string left, string top, string right, string bottom])
            return new(Number(left), Number(top), Number(right), Number(bottom));
        var pair = Pair(text);
        return new(pair.X, pair.Y, pair.X, pair.Y);
    }

    static Gradient Gradient(string text) =>
        text.Split('>') is [string top, string bottom]
            ? new Gradient(Theme.ColorOf(top), Theme.ColorOf(bottom))
            : Theme.ColorOf(text);

    /// <summary>
    /// A bare '0' takes away a shadow that an earlier declaration set; otherwise all three parts
    /// are required.
    /// </summary>
    static Shadow Shadow(string text) => text.Split(',') switch
    {
        ["0"] => default,
        [string drop, string blur, string color] => new(Number(drop), Number(blur), Theme.ColorOf(color)),
        _ => throw new FormatException($"a shadow is drop,blur,colour, not '{text}'"),
    };

    static bool Switch(string text) =>
        text is "on" or "off" ? text == "on" : throw new FormatException($"'{text}' is neither on nor off");

    static T Choice<T>(string text) where T : struct, Enum =>
        Enum.TryParse(text, ignoreCase: true, out T choice)
            ? choice
            : throw new FormatException($"'{text}' is none of {string.Join(", ", Enum.GetNames<T>())}");

    /// <summary>
    /// Both axes share one enum, so 'left' and 'top' are the same value; the remaining words are
    /// the enum's own names, in any case.
    /// </summary>
    static Alignment Aligned(string text) => text switch
    {
        "left" or "top" => Alignment.Start,
        "middle" => Alignment.Center,
        "right" or "bottom" => Alignment.End,
        _ => Choice<Alignment>(text),
    };

    /// <summary>
    /// Points are shares of a rectangle, with y growing downwards. A differing Min and Max span a
    /// stretch, as 'fill-x' does from (0,0.5) to (1,0.5); any other text is a single point,
    /// returned as both.
    /// </summary>
    static (Vector2 Min, Vector2 Max) Anchors(string text) => text switch
    {
        "fill" => (new(0, 0), new(1, 1)),
        "fill-top" => (new(0, 0), new(1, 0)),
        "fill-x" => (new(0, 0.5f), new(1, 0.5f)),
        "fill-bottom" => (new(0, 1), new(1, 1)),
        "fill-left" => (new(0, 0), new(0, 1)),
        "fill-y" => (new(0.5f, 0), new(0.5f, 1)),
        "fill-right" => (new(1, 0), new(1, 1)),
        _ => (Point(text), Point(text)),
    };

    /// <summary>
    /// Unnamed points are read as numbers, such as '0.25,0.75', so a misspelt name is reported as
    /// not being a number.
    /// </summary>
    static Vector2 Point(string text) => text switch
    {
        "top-left" => new(0, 0),
        "top" => new(0.5f, 0),
        "top-right" => new(1, 0),
        "left" => new(0, 0.5f),
        "center" => new(0.5f, 0.5f),
        "right" => new(1, 0.5f),
        "bottom-left" => new(0, 1),
        "bottom" => new(0.5f, 1),
        "bottom-right" => new(1, 1),
        _ => Pair(text),
    };
}

using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine.Picture;

namespace Engine.Interface;

/// <summary>A small picture: an icon of the icon font, a layered icon of a style sheet, or an image.</summary>
public sealed class Sprite : IParsable<Sprite>
{
    /// <summary>One glyph of an icon. Without a colour it takes that of the text around it.</summary>
    internal readonly record struct Layer(int Glyph, Color? Color, float Scale);

    sealed class Known : Dictionary<string, Sprite>;

    Layer[]? layers;

    /// <summary>A sprite that shows an image made at run time.</summary>
    public Sprite(Texture texture) : this("image") => Texture = texture;

    Sprite(string name) => Name = name;

    /// <summary>What it was asked for by.</summary>
    public string Name { get; }

    /// <summary>The image, unless this is an icon.</summary>
    public Texture? Texture { get; private init; }

    /// <summary>Width over height.</summary>
    public float Aspect => Texture is { } image
        ? image.Width / (float)image.Height
        : Typeface.Of(FontWeight.Icons).Advance(Layers[0].Glyph);

    internal Layer[] Layers => layers ?? [];

    /// <summary>Its height within a text, in ems: pictures need more room than plain symbols to be read.</summary>
    internal float InlineHeight => Layers.Length == 1 ? 1 : 1.25f;

    /// <summary>The sprite of that name, always the same object. Names with a slash are images.</summary>
    public static Sprite Named(string name) =>
        Find(name) ?? throw new FormatException($"there is no icon or image '{name}'");

    public static Sprite Parse(string s, IFormatProvider? provider) => Named(s);

    public static bool TryParse(
        [NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out Sprite result) =>
        (result = s is null ? null : Find(s)) is not null;

    public override string ToString() => Name;

    static Sprite? Find(string name)
    {
        var known = World.Local<Known>();
        if (!known.TryGetValue(name, out var sprite) && (sprite = Make(name)) is not null)
            known[name] = sprite;
        return sprite;
    }

    static Sprite? Make(string name)
    {
        if (name.Contains('/'))
            return Content.FindFile<Texture>(name) is { } image ? new Sprite(name) { Texture = image } : null;
        if (IconNames.Find(name) is > 0 and int glyph)
            return new Sprite(name) { layers = [new Layer(glyph, null, 1)] };
        return Theme.Current.LayersOf(name) is { } lines
            ? new Sprite(name) { layers = [.. lines.Select(ReadLayer)] }
            : null;
    }

    static Layer ReadLayer(string line) => line.Split(' ') is [string icon, string color, string scale]
        ? new Layer(IconNames.Find(icon), Theme.ColorOf(color), float.Parse(scale, CultureInfo.InvariantCulture))
        : throw new FormatException($"an icon's layer is 'name colour share', not '{line}'");
}

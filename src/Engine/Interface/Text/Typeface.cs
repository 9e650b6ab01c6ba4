using System.Collections.Concurrent;
using static StbTrueTypeSharp.StbTrueType;

namespace Engine.Interface;

/// <summary>The faces that a style can name.</summary>
public enum FontWeight { Semi, Bold, Heavy, Tester, Icons }

public static class FontWeightExtensions
{
    /// <summary>Whether the face itself has a character, rather than drawing a box or borrowing it.</summary>
    public static bool HasGlyph(this FontWeight weight, int character) => Typeface.Of(weight).Find(character) != 0;
}

/// <summary>One font file: measures in ems, and rasterises glyphs. It never changes, so all worlds share it.</summary>
sealed unsafe class Typeface
{
    /// <summary>Height of a capital letter; lines are centred on it rather than on their ascenders.</summary>
    public const float CapitalHeight = 0.714f;

    /// <summary>How far above the baseline an icon has its middle.</summary>
    public const float IconMiddle = 0.375f;

    static readonly ConcurrentDictionary<FontWeight, Typeface> Loaded = new();

    readonly stbtt_fontinfo font;
    readonly float emsPerPoint;

    Typeface(FontWeight weight)
    {
        using var file = Resource($"{weight}.ttf");
        byte[] bytes = new byte[file.Length];
        file.ReadExactly(bytes);
        font = CreateFont(bytes, 0);
        emsPerPoint = stbtt_ScaleForMappingEmToPixels(font, 1);
    }

    public static Typeface Of(FontWeight weight) => Loaded.GetOrAdd(weight, static weight => new Typeface(weight));

    public static Stream Resource(string name) =>
        typeof(Typeface).Assembly.GetManifestResourceStream(name) ?? throw new FileNotFoundException(name);

    /// <summary>The glyph of a character, or 0 where the face has none.</summary>
    public int Find(int character) => stbtt_FindGlyphIndex(font, character);

    public float Advance(int glyph)
    {
        int advance, bearing;
        stbtt_GetGlyphHMetrics(font, glyph, &advance, &bearing);
        return advance * emsPerPoint;
    }

    /// <summary>The pixels that a glyph covers, from its origin on the baseline.</summary>
    public (int Left, int Top, int Width, int Height) Cover(int glyph, float pixels, float shift)
    {
        int left, top, right, bottom;
        float scale = pixels * emsPerPoint;
        stbtt_GetGlyphBitmapBoxSubpixel(font, glyph, scale, scale, shift, 0, &left, &top, &right, &bottom);
        return (left, top, right - left, bottom - top);
    }

    public void Rasterise(int glyph, float pixels, float shift, Span<byte> target, int stride)
    {
        (_, _, int width, int height) = Cover(glyph, pixels, shift);
        float scale = pixels * emsPerPoint;
        fixed (byte* start = target)
            stbtt_MakeGlyphBitmapSubpixel(font, start, width, height, stride, scale, scale, shift, 0, glyph);
    }
}

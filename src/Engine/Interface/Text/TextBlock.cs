using System.Runtime.InteropServices;

namespace Engine.Interface;

/// <summary>A text broken into lines. It needs no window, and works only when the text or its width changes.</summary>
sealed class TextBlock
{
    const float SmallestScale = 0.8f;

    /// <summary>A text given exactly its own width must not wrap over a rounding error.</summary>
    const float Tolerance = 0.05f;

    readonly List<Letter> letters = [];
    float naturalWidth, fittedWidth;
    Vector2 size;

    public ReadOnlySpan<Letter> Letters => CollectionsMarshal.AsSpan(letters);

    /// <summary>Below 1 when the text was shrunk to fit; the letters' measures are to be multiplied by it.</summary>
    public float Scale { get; private set; } = 1;

    public void Set(string text, Sprite? icon, bool isPlain, in Style style)
    {
        World.Local<Markup>().Read(text, icon, isPlain, style, letters);
        naturalWidth = Break(float.PositiveInfinity, style).X;
        fittedWidth = float.NaN;
    }

    /// <summary>Lays the text out for a width and answers the room it takes.</summary>
    public Vector2 Fit(float width, in Style style)
    {
        width = Math.Min(width, naturalWidth);
        if (width == fittedWidth)
            return size;
        fittedWidth = width;
        Scale = style.Shrinks && width < naturalWidth ? Math.Max(SmallestScale, width / naturalWidth) : 1;
        return size = Break(style.Wraps ? width / Scale + Tolerance : float.PositiveInfinity, style) * Scale;
    }

    Vector2 Break(float width, in Style style)
    {
        var rest = CollectionsMarshal.AsSpan(letters);
        Vector2 extent = default;
        do
        {
            int length = LineLength(rest, width);
            (float lineWidth, float height) = PlaceLine(rest[..length], extent.Y, style);
            extent = new(Math.Max(extent.X, lineWidth), extent.Y + height);
            rest = rest[length..];
        }
        while (!rest.IsEmpty);
        return extent;
    }

    /// <summary>How many letters go on the line: up to the last gap that fits, or mid-word if there is none.</summary>
    static int LineLength(ReadOnlySpan<Letter> rest, float width)
    {
        (float x, int afterGap) = (0, 0);
        for (int i = 0; i < rest.Length; i++)
        {
            int character = rest[i].Character;
            x += rest[i].Advance;
            if (character == '\n')
                return i + 1;
            if (character != ' ' && x > width && i > 0)
                return afterGap > 0 ? afterGap : i;
            if (character == ' ')
                afterGap = i + 1;
        }
        return rest.Length;
    }

    static (float Width, float Height) PlaceLine(Span<Letter> line, float top, in Style style)
    {
        (float x, float width, float largest) = (0, 0, line.IsEmpty ? style.TextSize : 0);
        foreach (ref var letter in line)
        {
            letter.Origin.X = x + letter.Margin;
            x += letter.Advance;
            width = letter.Character is ' ' or '\n' ? width : x;
            largest = Math.Max(largest, letter.Size);
        }

        float height = largest * style.Leading;
        foreach (ref var letter in line)
            (letter.Origin.Y, letter.LineWidth) = (top + (height + largest * Typeface.CapitalHeight) / 2, width);
        return (width, height);
    }

    public void Paint(Painter painter, Rect area, in Style style, Color color)
    {
        float top = area.Min.Y + FlowLayout.Lead(style.TextPlace, area.Size.Y - Fit(area.Size.X, style).Y);
        foreach (ref readonly var letter in Letters)
        {
            float left = area.Min.X + FlowLayout.Lead(style.TextAlign, area.Size.X - letter.LineWidth * Scale);
            Paint(painter, letter, new Vector2(left, top) + letter.Origin * Scale, letter.Color ?? color);
        }
    }

    void Paint(Painter painter, in Letter letter, Vector2 origin, Color color)
    {
        float em = letter.Size * Scale;
        if (letter.Icon is { } icon)
        {
            var box = new Vector2(icon.Aspect, 1) * icon.InlineHeight * em;
            var middle = origin + new Vector2(box.X, -Typeface.CapitalHeight * em) / 2;
            painter.Sprite(icon, Rect.Around(middle, box), color);
        }
        else if (letter.Character is not (' ' or '\n'))
        {
            painter.Glyph(letter.Font, letter.Glyph, origin, em, color, letter.IsItalic);
        }
        if (letter.IsStruck)
            painter.Box(new Rect(origin.X, origin.Y - 0.34f * em, letter.Advance * Scale, 0.09f * em), color);
    }
}

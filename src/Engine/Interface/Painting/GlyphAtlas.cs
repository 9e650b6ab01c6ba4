namespace Engine.Interface;

/// <summary>
/// One grey image that holds every glyph in use, each rasterised at the size in pixels that it is shown at.
/// </summary>
public sealed class GlyphAtlas
{
    /// <summary>Width and height in pixels.</summary>
    public const int Side = 2048;

    /// <summary>A glyph is kept at this many offsets within a pixel, so that letters stay evenly spaced.</summary>
    internal const int Phases = 3;

    internal readonly record struct Key(FontWeight Font, int Glyph, float Pixels, int Phase);

    /// <summary>Where a glyph lies in the atlas, and where that lies from the glyph's origin.</summary>
    internal readonly record struct Slot(int X, int Y, int Width, int Height, int Left, int Top);

    readonly Dictionary<Key, Slot> slots = [];
    int shelfX, shelfY, shelfHeight;
    int changedFrom = Side, changedTo;

    /// <summary>Coverage, row by row.</summary>
    public byte[] Pixels { get; } = new byte[Side * Side];

    /// <summary>
    /// A glyph found no room; whatever was painted since must be painted again after <see cref="Clear"/>.
    /// </summary>
    internal bool IsFull { get; private set; }

    /// <summary>The rows written since the last call.</summary>
    public (int First, int Count) TakeChangedRows()
    {
        (int First, int Count) rows = (changedFrom, Math.Max(0, changedTo - changedFrom));
        (changedFrom, changedTo) = (Side, 0);
        return rows;
    }

    internal void Clear()
    {
        slots.Clear();
        Array.Clear(Pixels);
        (shelfX, shelfY, shelfHeight, IsFull) = (0, 0, 0, false);
    }

    internal Slot Get(Key key) => slots.TryGetValue(key, out var slot) ? slot : slots[key] = Add(key);

    Slot Add(Key key)
    {
        Typeface face = Typeface.Of(key.Font);
        float shift = key.Phase / (float)Phases;
        (int left, int top, int width, int height) = face.Cover(key.Glyph, key.Pixels, shift);

        // An empty rim keeps neighbours out when a glyph is drawn scaled or turned.
        (width, height) = (width + 2, height + 2);
        if (shelfX + width > Side)
            (shelfX, shelfY, shelfHeight) = (0, shelfY + shelfHeight, 0);
        if (shelfY + height > Side || width > Side)
        {
            IsFull = true;
            return default;
        }

        var slot = new Slot(shelfX, shelfY, width, height, left - 1, top - 1);
        face.Rasterise(key.Glyph, key.Pixels, shift, Pixels.AsSpan((shelfY + 1) * Side + shelfX + 1), Side);
        (shelfX, shelfHeight) = (shelfX + width, Math.Max(shelfHeight, height));
        (changedFrom, changedTo) = (Math.Min(changedFrom, shelfY), Math.Max(changedTo, shelfY + height));
        return slot;
    }
}

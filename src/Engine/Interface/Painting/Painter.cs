using Engine.Picture;

namespace Engine.Interface;

/// <summary>Turns shapes, given in the units of the element being painted, into the triangles of a mesh.</summary>
public sealed class Painter(InterfaceMesh mesh)
{
    const float ItalicSlant = 0.2f, LargestGlyph = 512;

    /// <summary>What an element hands down to its children.</summary>
    internal record struct Context(Matrix3x2 Transform, Vector4 Tint, Clip Clip);

    internal Context Current;
    WorldPanel? panel;

    /// <summary>Pixels to the unit of the canvas being painted: the scale that glyphs are rasterised at.</summary>
    float density = 1;

    /// <summary>Of the shapes that follow, only what lies left of this x is drawn.</summary>
    public float CutAt { get; set; } = float.PositiveInfinity;

    /// <summary>
    /// Of the boxes and images that follow, only this share of a turn is drawn, clockwise from the top.
    /// </summary>
    public float Sweep { get; set; } = 1;

    float Scale => new Vector2(Current.Transform.M11, Current.Transform.M12).Length();

    /// <summary>Whether units map straight onto pixels, so that edges can be put on whole ones.</summary>
    bool IsAligned => panel is null && Current.Transform.M12 == 0
        && MathF.Abs(Current.Transform.M11 - density) + MathF.Abs(Current.Transform.M22 - density) < 0.001f;

    /// <summary>A rounded box; hollow if it has a thickness, blurred by a softness.</summary>
    public void Box(Rect box, Gradient fill, float radius = 0, float thickness = 0, float softness = 0)
    {
        if (fill.IsVisible)
            Shape(Snapped(box), fill, radius, thickness, softness, null, default);
    }

    /// <summary>A part of an image, in shares of its size, on a rounded box.</summary>
    public void Image(Texture image, Rect box, Rect part, Color tint, float radius = 0) =>
        Shape(Snapped(box), tint, radius, 0, 0, image, part);

    /// <summary>
    /// A sprite as large as fits the box. The colour is that of a plain icon; pictures keep their own.
    /// </summary>
    public void Sprite(Sprite sprite, Rect box, Color color)
    {
        float height = Math.Min(box.Size.Y, box.Size.X / sprite.Aspect);
        if (sprite.Texture is { } image)
            Image(image, Rect.Around(box.Center, new(height * sprite.Aspect, height)), new(0, 0, 1, 1), Color.White);
        foreach (var layer in sprite.Layers)
        {
            float em = height * layer.Scale;
            Vector2 toOrigin = new(-Typeface.Of(FontWeight.Icons).Advance(layer.Glyph) / 2, Typeface.IconMiddle);
            Glyph(FontWeight.Icons, layer.Glyph, box.Center + toOrigin * em, em, layer.Color ?? color);
        }
    }

    /// <summary>A line with round ends.</summary>
    public void Line(Vector2 from, Vector2 to, float width, Color color)
    {
        var way = to - from;
        var before = Turn(float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)), from);
        Shape(new Rect(from, new(way.Length(), 0)).Grown(width / 2), color, width / 2, 0, 0, null, default);
        Restore(before);
    }

    /// <summary>A flat triangle, for meshes of one's own.</summary>
    public void Triangle(Vector2 a, Vector2 b, Vector2 c, Color color) =>
        mesh.Add([Corner(a, color, Filling.Flat), Corner(b, color, Filling.Flat), Corner(c, color, Filling.Flat)],
            null, Current.Clip, panel);

    /// <summary>
    /// Turns what follows about a point, clockwise; answers what <see cref="Restore"/> takes to undo it.
    /// </summary>
    public Matrix3x2 Turn(float degrees, Vector2 about)
    {
        var before = Current.Transform;
        Current.Transform = Matrix3x2.CreateRotation(float.DegreesToRadians(degrees), about) * before;
        return before;
    }

    /// <summary>Undoes a <see cref="Turn"/>.</summary>
    public void Restore(Matrix3x2 before) => Current.Transform = before;

    internal void Begin(WorldPanel? worldPanel, float pixelsPerUnit)
    {
        (panel, density) = (worldPanel, pixelsPerUnit);
        var all = panel is null ? new Rect(Vector2.Zero, Screens.Size) : Rect.Around(Vector2.Zero, new(20_000));
        Current = new Context(Matrix3x2.CreateScale(density), Vector4.One, new Clip(all, 0));
    }

    /// <summary>The size that a glyph is rasterised at, in steps of a quarter of a pixel.</summary>
    internal static float GlyphPixels(float em, float density) =>
        Math.Min(MathF.Round(em * density * 4) / 4, LargestGlyph);

    internal void Glyph(FontWeight font, int glyph, Vector2 origin, float em, Color color, bool isItalic = false)
    {
        int phase = 0;
        if (IsAligned)
        {
            Vector2 pixel = Vector2.Transform(origin, Current.Transform);
            float x = MathF.Round(pixel.X * GlyphAtlas.Phases) / GlyphAtlas.Phases;
            phase = Maths.RoundToInt((x - MathF.Floor(x)) * GlyphAtlas.Phases);
            origin += (new Vector2(MathF.Floor(x), MathF.Round(pixel.Y)) - pixel) / density;
        }

        float pixels = GlyphPixels(em, density);
        float unitsPerPixel = pixels < LargestGlyph ? 1 / density : em / pixels;
        var slot = mesh.Glyphs.Get(new(font, glyph, pixels, phase));
        Vector2 start = new(slot.Left, slot.Top), size = new(slot.Width, slot.Height);
        var box = new Rect(origin + start * unitsPerPixel, size * unitsPerPixel);
        if (!Cut(box, out var shown))
            return;

        Span<InterfaceVertex> corners = stackalloc InterfaceVertex[4];
        for (int i = 0; i < 4; i++)
        {
            var point = shown.Min + shown.Size * new Vector2(i & 1, i >> 1);
            float slant = isItalic ? (origin.Y - point.Y) * ItalicSlant : 0;
            corners[i] = Corner(point with { X = point.X + slant }, color, Filling.Glyph);
            corners[i].Uv = (new Vector2(slot.X, slot.Y) + (point - box.Min) / unitsPerPixel) / GlyphAtlas.Side;
        }
        Quad(corners, null);
    }

    /// <summary>Narrows the clip to a rounded box of the current element.</summary>
    internal void ClipTo(Rect box, float radius) =>
        Current.Clip = new(Snapped(box).Transformed(Current.Transform).Intersect(Current.Clip.Area), radius * Scale);

    void Shape(Rect box, Gradient fill, float radius, float thickness, float softness, Texture? image, Rect part)
    {
        float scale = Scale;
        bool isEmpty = box.Size.X <= 0 || box.Size.Y <= 0 || scale == 0 || Sweep <= 0;
        if (isEmpty || !Cut(box.Grown(softness / 2 + 1 / scale), out var shown))
            return;

        var half = box.Size / 2;
        var shape = new Vector4(Math.Min(radius, Math.Min(half.X, half.Y)), softness, thickness, 0) * scale;
        (shape.Y, shape.W) = (Math.Max(shape.Y, 1), Sweep);
        Span<InterfaceVertex> corners = stackalloc InterfaceVertex[4];
        for (int i = 0; i < 4; i++)
        {
            var point = shown.Min + shown.Size * new Vector2(i & 1, i >> 1);
            ref var corner = ref corners[i];
            corner = Corner(point, i < 2 ? fill.Top : fill.Bottom, image is null ? Filling.Box : Filling.Image);
            corner.Uv = part.Min + (point - box.Min) / box.Size * part.Size;
            (corner.Local, corner.HalfSize, corner.Shape) = ((point - box.Center) * scale, half * scale, shape);
        }
        var isPlain = image is null && (radius, thickness, softness) == (0, 0, 0) && Sweep >= 1;
        if (isPlain && corners[0].Color.W >= 1 && corners[3].Color.W >= 1 && FillsScreen(box))
            mesh.BeginBackdrop();
        Quad(corners, image);
    }

    bool FillsScreen(Rect box)
    {
        if (!IsAligned || CutAt < box.Max.X || Current.Clip.Radius > 0)
            return false;
        var shown = box.Transformed(Current.Transform).Intersect(Current.Clip.Area).Grown(0.01f);
        return Vector2.LessThanAll(shown.Min, Vector2.Zero) && Vector2.GreaterThanAll(shown.Max, Screens.Size);
    }

    /// <summary>What is left of a box by <see cref="CutAt"/>, and whether any of it lies within the clip.</summary>
    bool Cut(Rect box, out Rect shown)
    {
        shown = Rect.Between(box.Min, box.Max with { X = Math.Min(box.Max.X, CutAt) });
        return shown.Size.X > 0 && shown.Transformed(Current.Transform).Overlaps(Current.Clip.Area);
    }

    Rect Snapped(Rect box)
    {
        if (!IsAligned)
            return box;
        var shift = Current.Transform.Translation;
        Vector2 min = Vector2.Round(box.Min * density + shift), max = Vector2.Round(box.Max * density + shift);
        return Rect.Between((min - shift) / density, (max - shift) / density);
    }

    InterfaceVertex Corner(Vector2 point, Color color, Filling filling) => new()
    {
        Position = Vector2.Transform(point, Current.Transform),
        Color = color.ToVector4() * Current.Tint,
        Kind = (float)filling,
    };

    void Quad(ReadOnlySpan<InterfaceVertex> c, Texture? image) =>
        mesh.Add([c[0], c[2], c[1], c[1], c[2], c[3]], image, Current.Clip, panel);
}

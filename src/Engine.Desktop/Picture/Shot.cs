using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>One picture to draw: from where, in what light, how large and how well.</summary>
readonly record struct Shot(
    Camera Camera, Viewpoint View, Lighting Lighting, QualityRecipe Quality, int Width, int Height)
{
    public float Aspect => (float)Width / Height;

    public Matrix4x4 ViewProjection => View.ViewProjection(Aspect);

    /// <summary>
    /// The pixels, from the lower left, that hold a box and a margin; all of them if it reaches behind the eye.
    /// </summary>
    public Pixels PixelsOf(in Bounds box, Vector2 size, float margin)
    {
        var (low, high) = (size, Vector2.Zero);
        for (var i = 0; i < 8; i++)
        {
            var seen = View.ToScreen(box.Corner(i), size);
            if (seen.Z <= 0) return new Pixels(0, 0, (int)size.X, (int)size.Y);
            var pixel = new Vector2(seen.X, size.Y - seen.Y);
            (low, high) = (Vector2.Min(low, pixel), Vector2.Max(high, pixel));
        }
        low = Vector2.Clamp(low - new Vector2(margin), Vector2.Zero, size);
        high = Vector2.Clamp(high + new Vector2(margin), low, size);
        return new Pixels((int)low.X, (int)low.Y, (int)(high.X - low.X) + 1, (int)(high.Y - low.Y) + 1);
    }
}

using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>One picture to draw: from where, in what light, how large and how well.</summary>
readonly record struct Shot(
    Camera Camera, Viewpoint View, Lighting Lighting, QualityRecipe Quality, float Detail, int Width, int Height)
{
    public float Aspect => (float)Width / Height;

    public Matrix4x4 ViewProjection => View.ViewProjection(Aspect);

    /// <summary>How much brighter all that is outdoors is drawn.</summary>
    public float Glare => Lighting.Mood?.Glare ?? 1;

    /// <summary>A colour of the sky as the eye sees it from where it is.</summary>
    public Vector3 Seen(Color sky) => Vector3.One - new Vector3(
        MathF.Pow(1 - sky.R, Glare), MathF.Pow(1 - sky.G, Glare), MathF.Pow(1 - sky.B, Glare));

    /// <summary>The pixels of a picture of some size that hold a box and a margin.</summary>
    public Pixels PixelsOf(in Bounds box, Vector2 size, float margin)
    {
        var (low, high) = View.Cover(box, Aspect);
        low = Vector2.Clamp(low * size - new Vector2(margin), Vector2.Zero, size);
        high = Vector2.Clamp(high * size + new Vector2(margin), low, size);
        return new Pixels((int)low.X, (int)low.Y, (int)(high.X - low.X) + 2, (int)(high.Y - low.Y) + 2);
    }
}

using Engine.Picture;

namespace Engine.Desktop.Picture;

/// <summary>One picture to draw: from where, in what light, how large and how well.</summary>
readonly record struct Shot(
    Camera Camera, Viewpoint View, Lighting Lighting, QualityRecipe Quality, float Detail, int Width, int Height)
{
    public float Aspect => (float)Width / Height;

    public Matrix4x4 ViewProjection => View.ViewProjection(Aspect);

    /// <summary>The pixels of a picture of some size that hold a box and a margin.</summary>
    public Pixels PixelsOf(in Bounds box, Vector2 size, float margin)
    {
        var (low, high) = View.Cover(box, Aspect);
        low = Vector2.Clamp(low * size - new Vector2(margin), Vector2.Zero, size);
        high = Vector2.Clamp(high * size + new Vector2(margin), low, size);
        return new Pixels((int)low.X, (int)low.Y, (int)(high.X - low.X) + 2, (int)(high.Y - low.Y) + 2);
    }
}

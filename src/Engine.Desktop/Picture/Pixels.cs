using Raylib_cs;

namespace Engine.Desktop.Picture;

/// <summary>A rectangle of a target, counted from the lower left.</summary>
readonly record struct Pixels(int X, int Y, int Width, int Height)
{
    /// <summary>Follows a projection onto a target of some size, and leaves only this rectangle in view.</summary>
    public Matrix4x4 Crop(Vector2 size)
    {
        var own = new Vector2(Width, Height);
        var middle = (new Vector2(X, Y) * 2 + own) / size - Vector2.One;
        return Matrix4x4.CreateTranslation(-middle.X, -middle.Y, 0) * Matrix4x4.CreateScale(new Vector3(size / own, 1));
    }

    /// <summary>Keeps all drawing inside it, until the scissor test is disabled.</summary>
    public void Confine()
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor(X, Y, Width, Height);
    }
}

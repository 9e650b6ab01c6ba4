using Engine.Picture;

namespace Engine.Interface;

/// <summary>
/// A canvas that stands in the world, its pivot at its object. It is as large as its style or its content says.
/// </summary>
public sealed class WorldPanel : Canvas
{
    /// <summary>The size of one unit, before the object's scale.</summary>
    [Authored(Min = 0)] float metresPerUnit = 0.002f;

    /// <summary>Whether it always turns its face to the camera.</summary>
    [Authored] bool facesCamera;

    /// <summary>Metres from the camera within which it grows no larger on screen.</summary>
    [Authored(Min = 0)] float nearest;

    /// <summary>Whether walls and people in front of it cover it.</summary>
    [Authored] public bool HiddenByScene { get; set; } = true;

    /// <summary>Units by which it stands aside from its object, within its own plane.</summary>
    public Vector2 Shift { get; set; }

    /// <summary>From its units to the world.</summary>
    public Matrix4x4 ToWorld
    {
        get
        {
            var pose = Object.Matrix;
            if (facesCamera && Camera.Main is { } camera && Matrix4x4.Decompose(pose, out var scale, out _, out var at))
                pose = Matrix4x4.CreateScale(scale) * Matrix4x4.CreateFromQuaternion(camera.Object.Rotation)
                    * Matrix4x4.CreateTranslation(at);
            float unit = UnitSize;
            return Matrix4x4.CreateTranslation(new Vector3(Shift - Pivot * Box.Size, 0))
                * Matrix4x4.CreateScale(unit, -unit, unit) * pose;
        }
    }

    /// <summary>
    /// About as many pixels as a unit covers now, in steps, so that walking up to it needs few new glyphs.
    /// </summary>
    public override float Density
    {
        get
        {
            if (Camera.Main is not { } camera)
                return 1;
            float metresInView = 2 * Distance * MathF.Tan(float.DegreesToRadians(camera.FieldOfView) / 2);
            float pixels = Screens.Size.Y * UnitSize / Math.Max(metresInView, 0.01f);
            return MathF.Pow(2, Math.Clamp(MathF.Ceiling(2 * MathF.Log2(pixels)), -6, 4) / 2);
        }
    }

    internal float Distance =>
        Camera.Main is { } camera ? Vector3.Distance(camera.Object.Position, Object.Position) : 0;

    float UnitSize => nearest > 0 ? metresPerUnit * Math.Min(1, Distance / nearest) : metresPerUnit;

    private protected override Vector2 Extent => Measure(new(float.PositiveInfinity));

    internal override Vector2 PixelOf(Vector2 point)
    {
        var onScreen = Camera.Main?.ToScreen(Vector3.Transform(new Vector3(point, 0), ToWorld)) ?? default;
        return new(onScreen.X, onScreen.Y);
    }

    internal override Vector2? PointAt(Vector2 pixel)
    {
        if (Camera.Main is not { } camera)
            return null;
        var ray = camera.ScreenPointToRay(pixel);
        var toWorld = ToWorld;
        Vector3 right = toWorld.X.AsVector3(), down = toWorld.Y.AsVector3(), normal = Vector3.Cross(right, down);
        float reach = Vector3.Dot(toWorld.Translation - ray.Origin, normal) / Vector3.Dot(ray.Direction, normal);
        if (!float.IsFinite(reach) || reach < 0)
            return null;
        var offset = ray.Origin + ray.Direction * reach - toWorld.Translation;
        return new Vector2(Vector3.Dot(offset, right), Vector3.Dot(offset, down))
            / new Vector2(right.LengthSquared(), down.LengthSquared());
    }
}

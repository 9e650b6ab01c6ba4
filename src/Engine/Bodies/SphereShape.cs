namespace Engine.Bodies;

/// <summary>A ball. It grows with the largest scale of its object.</summary>
public sealed class SphereShape : Shape
{
    float radius = 0.5f;

    /// <summary>Metres from the centre to the surface.</summary>
    [Authored(Min = 0)]
    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    private protected override Convex InWorld(in Matrix4x4 pose)
    {
        float scale = MathF.Max(pose.X.Length(), MathF.Max(pose.Y.Length(), pose.Z.Length()));
        return Convex.Sphere(Vector3.Transform(Center, pose), radius * scale);
    }
}

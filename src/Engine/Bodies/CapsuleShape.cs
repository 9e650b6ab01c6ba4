namespace Engine.Bodies;

/// <summary>A cylinder with round ends, along its object's up axis.</summary>
public class CapsuleShape : Shape
{
    float radius = 0.25f;
    float height = 1.8f;

    /// <summary>Metres from the axis to the surface.</summary>
    [Authored(Min = 0)]
    public float Radius
    {
        get => radius;
        set => Change(ref radius, value);
    }

    /// <summary>Metres from tip to tip.</summary>
    [Authored(Min = 0)]
    public float Height
    {
        get => height;
        set => Change(ref height, value);
    }

    private protected override Convex InWorld(in Matrix4x4 pose)
    {
        var halfAxis = pose.Y.AsVector3() * MathF.Max(0, height / 2 - radius);
        float scale = MathF.Max(pose.X.Length(), pose.Z.Length());
        return new(Vector3.Transform(Center, pose), default, halfAxis, default, radius * scale);
    }
}

namespace Engine.Bodies;

/// <summary>A box that turns and scales with its object.</summary>
public sealed class BoxShape : Shape
{
    Vector3 size = Vector3.One;

    /// <summary>Width, height and depth in the object's space.</summary>
    [Authored]
    public Vector3 Size
    {
        get => size;
        set => Change(ref size, value);
    }

    private protected override Convex InWorld(in Matrix4x4 pose) => new(
        Vector3.Transform(Center, pose),
        pose.X.AsVector3() * (size.X / 2),
        pose.Y.AsVector3() * (size.Y / 2),
        pose.Z.AsVector3() * (size.Z / 2),
        Radius: 0);
}

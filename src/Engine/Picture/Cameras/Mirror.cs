namespace Engine.Picture;

/// <summary>Turns the flat mesh of its object into a mirror that looks along the object's forward.</summary>
public sealed class Mirror : Component
{
    [Child(".")] MeshRenderer glass = null!;

    /// <summary>What holds the glass, in the world.</summary>
    public Bounds Bounds => glass.Bounds;

    /// <summary>The plane of the glass.</summary>
    public Plane Plane => new(Object.Forward, -Vector3.Dot(Object.Forward, Object.Position));

    /// <summary>Whether an eye stands before it and has it in view.</summary>
    public bool IsSeenFrom(Vector3 eye, in Frustum frustum) =>
        Plane.DotCoordinate(Plane, eye) > 0 && frustum.Sees(Bounds);

    /// <summary>The world as it appears in the glass, with all that lies behind the glass cut away.</summary>
    public Matrix4x4 ViewProjection(in Viewpoint viewpoint, float aspect)
    {
        var view = Matrix4x4.CreateReflection(Plane) * viewpoint.View;
        var projection = viewpoint.Projection(aspect);

        // Tilts the near plane onto the glass and the far plane through the furthest corner of the view.
        var local = Plane.Transform(Plane, view);
        var glassPlane = new Vector4(local.Normal, local.D);
        Matrix4x4.Invert(projection, out var inverse);
        var corner = Vector4.Transform(new Vector4(MathF.Sign(glassPlane.X), MathF.Sign(glassPlane.Y), 1, 1), inverse);
        var depth = glassPlane * (2 / Vector4.Dot(glassPlane, corner)) - Vector4.UnitZ;
        (projection.M13, projection.M23, projection.M33, projection.M43) = (depth.X, depth.Y, depth.Z, depth.W);
        return view * projection;
    }

    protected override void OnEnable()
    {
        glass.Mirror = this;
        World.Local<Stage>().Mirrors.Add(this);
    }

    protected override void OnDisable()
    {
        glass.Mirror = null;
        World.Local<Stage>().Mirrors.Remove(this);
    }
}

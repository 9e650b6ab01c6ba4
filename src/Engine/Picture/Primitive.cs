namespace Engine.Picture;

/// <summary>A mesh that needs no file: for pictures, panoramas, glows and strips of light.</summary>
public sealed class Primitive : MeshRenderer
{
    /// <summary>Which of the <see cref="Solids"/>.</summary>
    public enum Form { Quad, Box, Sphere, Cylinder, Ring }

    Form kind;

    /// <summary>A quad, until another kind is chosen.</summary>
    public Primitive() => Kind = Form.Quad;

    /// <summary>Which of the <see cref="Solids"/> it shows.</summary>
    [Authored]
    public Form Kind
    {
        get => kind;
        set => (kind, Mesh) = (value, value switch
        {
            Form.Box => Solids.Box,
            Form.Sphere => Solids.Sphere,
            Form.Cylinder => Solids.Cylinder,
            Form.Ring => Solids.Ring,
            _ => Solids.Quad,
        });
    }

    /// <summary>Metres along each axis.</summary>
    [Authored] public Vector3 Size { get; set; } = Vector3.One;

    protected override Matrix4x4 Matrix => Matrix4x4.CreateScale(Size) * Object.Matrix;
}

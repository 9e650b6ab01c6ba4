namespace Engine.Picture;

/// <summary>Shows a mesh at its object. Equal meshes with equal materials are drawn in one call.</summary>
public class MeshRenderer : Drawn
{
    [Cloned] Mesh? mesh;
    [Cloned] Material?[] materials = [];

    /// <summary>What is shown. Another mesh starts with its own paints.</summary>
    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            if (value != mesh) (mesh, materials) = (value, new Material?[value?.Parts.Length ?? 0]);
        }
    }

    /// <summary>Replaces the paint of every part that has no entry in <see cref="Materials"/>.</summary>
    [Authored] public Material? Material { get; set; }

    /// <summary>Multiplies all its colours.</summary>
    [Authored] public Color Tint { get; set; } = Color.White;

    /// <summary>Below 1 it lets through what lies behind it.</summary>
    [Authored(Min = 0, Max = 1)] public float Opacity { get; set; } = 1;

    /// <summary>A picture for this object alone, in place of its material's.</summary>
    [Authored] public Texture? Texture { get; set; }

    /// <summary>Whether it stands in the sun's way.</summary>
    [Authored] public bool CastsShadow { get; set; } = true;

    /// <summary>The model that built it, which may stand in for it from afar.</summary>
    [Cloned] internal Model? Model { get; set; }

    /// <summary>What moves it within that model.</summary>
    [Cloned] internal ModelPart? MovingPart { get; set; }

    /// <summary>Whether that model draws its solid parts for it, in the list being filled.</summary>
    internal bool IsJoined { get; set; }

    /// <summary>The mirror whose picture it shows.</summary>
    internal Mirror? Mirror { get; set; }

    /// <summary>One entry for each part of the mesh; an empty one leaves the part as it is.</summary>
    public Material?[] Materials => materials;

    public override Bounds Bounds => mesh is null ? Bounds.Empty : mesh.Bounds.Transformed(Matrix);

    internal override IEnumerable<MeshPart> Parts => Model is null && mesh is not null ? mesh.Parts : [];

    /// <summary>From the mesh's space to the world.</summary>
    protected virtual Matrix4x4 Matrix => Object.Matrix;

    bool WearsItsPaints => Tint == Color.White && Opacity >= 1 && Texture is null && Mirror is null
        && Material is null && Array.TrueForAll(materials, static own => own is null);

    /// <summary>Whether it is shown, and still lies and looks as its model built it from a node.</summary>
    internal bool IsAsBuilt(ModelNode node) =>
        IsActive && mesh == node.Mesh && IsOutdoors == Model!.IsOutdoors && CastsShadow && WearsItsPaints
        && AreAlike(Matrix, node.RestMatrix * Model.Object.Matrix);

    static bool AreAlike(in Matrix4x4 one, in Matrix4x4 other) =>
        Vector4.DistanceSquared(one.X, other.X) + Vector4.DistanceSquared(one.Y, other.Y)
        + Vector4.DistanceSquared(one.Z, other.Z) + Vector4.DistanceSquared(one.W, other.W) < 1e-7f;

    Material? MaterialOf(int part) => materials[part] ?? Material ?? Model?.MaterialFor(mesh!.Parts[part].Paint);

    internal override void AddTo(DrawList list)
    {
        if (mesh is null || Opacity <= 0) return;
        if (list.Purpose == Purpose.Shadow && !(CastsShadow && Model?.CastsShadow != false)) return;

        // The model's stand-in lacks slight parts, such as a tray, and has the others only at rest.
        if (Model?.IsFarIn(list) == true && MovingPart is not ({ IsSlight: true } or { IsAtRest: false })) return;

        var matrix = Matrix;
        if (!list.Sees(mesh.Bounds.Transformed(matrix))) return;

        if (list.Purpose == Purpose.Shadow)
        {
            if (!IsJoined && Opacity >= 1 && Material is not { Blend: not Blend.Solid }) list.AddShadow(mesh, matrix);
            return;
        }

        var dress = new Dress
        {
            Tint = Tint.ToLinear() * new Vector4(1, 1, 1, Opacity),
            Texture = Texture,
            LightTile = Model?.LightTile ?? default,
            IsOutdoors = IsOutdoors,
            Mirror = Mirror,
        };
        for (var i = 0; i < mesh.Parts.Length; i++)
            if (!IsJoined || mesh.Parts[i].Paint.Blend != Blend.Solid)
                list.Add(mesh.Parts[i], matrix, dress with { Material = MaterialOf(i) });
    }
}

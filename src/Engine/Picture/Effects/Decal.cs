namespace Engine.Picture;

/// <summary>Projects a picture along its object's forward onto the meshes in a box: a logo on a curved hull.</summary>
public sealed class Decal : Drawn
{
    /// <summary>Width and height of the picture and depth of the box, in metres.</summary>
    [Authored] Vector3 size = Vector3.One;

    /// <summary>What receives it, with all below. Without one it is a flat sticker.</summary>
    [Authored] SceneObject? onto;

    /// <summary>Metres by which it floats above the surface, so that the two never flicker.</summary>
    [Authored(Min = 0)] float gap = 0.004f;

    MeshPart? skin;

    /// <summary>Picture and colours.</summary>
    [Authored] public Material Material { get; set; } = new();

    public override Bounds Bounds =>
        skin is null || skin.Bounds.IsEmpty ? Bounds.Empty : skin.Bounds.Transformed(Object.Matrix);

    internal override bool HasSubstance => false;

    protected override void OnStart() => Project().Forget();

    /// <summary>Cutting a hull to size takes several frames' worth of time, so a worker does it.</summary>
    async Task Project()
    {
        // The queries are only set up here, with the poses of this moment; the worker runs them.
        IEnumerable<Vertex[]>[] surfaces =
            onto is null ? [Sticker()] : [.. onto.AllInChildren<MeshRenderer>().Select(Facing)];
        var blend = Material.Texture is null ? Blend.Solid : Blend.Clear;
        skin = await Jobs.Run(() => Skin(surfaces.SelectMany(triangles => triangles), blend));
    }

    MeshPart Skin(IEnumerable<Vertex[]> triangles, Blend blend)
    {
        var corners = triangles.SelectMany(Cut).Select(corner => corner with
        {
            Position = corner.Position + corner.Normal * gap,
            Coordinates = new Vector2(0.5f + corner.Position.X / size.X, 0.5f - corner.Position.Y / size.Y),
            Color = uint.MaxValue,
            Finish = (float)Finish.Plain,
        }).ToArray();
        var indices = Enumerable.Range(0, corners.Length).Select(index => (ushort)index);
        return new MeshPart(corners, [.. indices], Paint.Plain with { Blend = blend });
    }

    internal override void AddTo(DrawList list)
    {
        if (list.Purpose == Purpose.Shadow || Bounds is not { IsEmpty: false } box || !list.Sees(box)) return;
        list.Add(skin!, Object.Matrix, new Dress { Material = Material, IsOutdoors = IsOutdoors });
    }

    IEnumerable<Vertex[]> Sticker() => TrianglesOf(Solids.Quad, Matrix4x4.CreateScale(size));

    IEnumerable<Vertex[]> Facing(MeshRenderer receiver)
    {
        if (receiver.Mesh is null || !Matrix4x4.Invert(Object.Matrix, out var toLocal)) return [];
        return TrianglesOf(receiver.Mesh, receiver.Object.Matrix * toLocal)
            .Where(corners => corners.Sum(corner => corner.Normal.Z) < -0.3f);
    }

    static IEnumerable<Vertex[]> TrianglesOf(Mesh mesh, Matrix4x4 matrix) => mesh.Parts
        .SelectMany(part => part.Indices.Select(index => part.Vertices[index]))
        .Select(corner => corner with
        {
            Position = Vector3.Transform(corner.Position, matrix),
            Normal = Vector3.Normalize(Vector3.TransformNormal(corner.Normal, matrix)),
        })
        .Chunk(3);

    /// <summary>What the box leaves of a triangle, as triangles again.</summary>
    IEnumerable<Vertex> Cut(Vertex[] triangle)
    {
        var outline = triangle.ToList();
        for (var axis = 0; axis < 3; axis++)
            outline = Within(Within(outline, axis, 1), axis, -1);
        return Enumerable.Range(2, Math.Max(0, outline.Count - 2))
            .SelectMany(i => new[] { outline[0], outline[i - 1], outline[i] });
    }

    List<Vertex> Within(List<Vertex> outline, int axis, float side)
    {
        var kept = new List<Vertex>();
        for (var i = 0; i < outline.Count; i++)
        {
            var (here, next) = (outline[i], outline[(i + 1) % outline.Count]);
            var (start, end) =
                (size[axis] / 2 - here.Position[axis] * side, size[axis] / 2 - next.Position[axis] * side);
            if (start >= 0) kept.Add(here);
            if (start >= 0 == end >= 0) continue;

            var share = start / (start - end);
            kept.Add(here with
            {
                Position = Vector3.Lerp(here.Position, next.Position, share),
                Normal = Vector3.Lerp(here.Normal, next.Normal, share),
            });
        }
        return kept;
    }
}

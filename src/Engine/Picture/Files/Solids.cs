namespace Engine.Picture;

/// <summary>The simple meshes that need no file: white, one metre across, around their middle.</summary>
public static class Solids
{
    const int Sides = 24;

    /// <summary>Upright, facing -z: a camera that looks along +z sees its picture the right way round.</summary>
    public static Mesh Quad { get; } = Join(Face(-Vector3.UnitZ, Vector3.UnitY, 0));

    /// <summary>Six faces, each with the whole picture.</summary>
    public static Mesh Box { get; } = Join(
        Face(Vector3.UnitX, Vector3.UnitY, 0.5f), Face(-Vector3.UnitX, Vector3.UnitY, 0.5f),
        Face(Vector3.UnitY, Vector3.UnitZ, 0.5f), Face(-Vector3.UnitY, Vector3.UnitZ, 0.5f),
        Face(Vector3.UnitZ, Vector3.UnitY, 0.5f), Face(-Vector3.UnitZ, Vector3.UnitY, 0.5f));

    /// <summary>A ball.</summary>
    public static Mesh Sphere { get; } = Join(Sheet(Sides, Sides / 2, at =>
    {
        var normal = Around(at.X) * MathF.Sin(at.Y * MathF.PI) + Vector3.UnitY * MathF.Cos(at.Y * MathF.PI);
        return (normal / 2, normal);
    }));

    /// <summary>Upright and closed.</summary>
    public static Mesh Cylinder { get; } = Join(
        Sheet(Sides, 1, at => (Around(at.X) / 2 + new Vector3(0, 0.5f - at.Y, 0), Around(at.X))),
        Sheet(Sides, 1, at => (Around(at.X) * at.Y / 2 + Vector3.UnitY / 2, Vector3.UnitY)),
        Sheet(Sides, 1, at => (Around(at.X) * (1 - at.Y) / 2 - Vector3.UnitY / 2, -Vector3.UnitY)));

    /// <summary>An upright, open ring seen from inside, with the picture once around: for a panorama.</summary>
    public static Mesh Ring { get; } = Join(
        Sheet(Sides * 2, 1, at => (Around(-at.X) / 2 + new Vector3(0, 0.5f - at.Y, 0), -Around(-at.X))));

    static Vector3 Around(float turns) => new(MathF.Cos(turns * MathF.Tau), 0, MathF.Sin(turns * MathF.Tau));

    static Vertex[,] Face(Vector3 normal, Vector3 up, float lift)
    {
        var right = Vector3.Cross(normal, up);
        return Sheet(1, 1, at => (normal * lift + right * (at.X - 0.5f) + up * (0.5f - at.Y), normal));
    }

    /// <summary>A net of points that runs, seen from outside, to the right and downwards.</summary>
    static Vertex[,] Sheet(int columns, int rows, Func<Vector2, (Vector3 Position, Vector3 Normal)> pointAt)
    {
        var net = new Vertex[rows + 1, columns + 1];
        for (var row = 0; row <= rows; row++)
            for (var column = 0; column <= columns; column++)
            {
                var at = new Vector2((float)column / columns, (float)row / rows);
                var (position, normal) = pointAt(at);
                net[row, column] = Vertex.Plain(position, normal, at);
            }
        return net;
    }

    static Mesh Join(params Vertex[][,] sheets)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<int>());
        foreach (var net in sheets)
        {
            var width = net.GetLength(1);
            for (var row = 0; row < net.GetLength(0) - 1; row++)
                for (var column = 0; column < width - 1; column++)
                {
                    var corner = vertices.Count + row * width + column;
                    indices.AddRange(
                        [corner, corner + width, corner + 1, corner + 1, corner + width, corner + width + 1]);
                }
            vertices.AddRange(net.Cast<Vertex>());
        }
        return new Mesh(new MeshPart([.. vertices], [.. indices.Select(index => (ushort)index)], Paint.Plain));
    }
}

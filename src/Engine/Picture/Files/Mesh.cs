namespace Engine.Picture;

/// <summary>The triangles of one node, in parts that each have one paint. Never changes once made.</summary>
public sealed class Mesh
{
    /// <summary>Joins parts that share an origin.</summary>
    public Mesh(params MeshPart[] parts)
    {
        Parts = parts;
        Bounds = parts.Select(part => part.Bounds).Aggregate(Bounds.Empty, (all, one) => all.With(one));
    }

    /// <summary>What is drawn, one call each.</summary>
    public MeshPart[] Parts { get; }

    /// <summary>What holds all parts.</summary>
    public Bounds Bounds { get; }

    /// <summary>Its solid parts, joined where they fit into one: a shadow knows no paints.</summary>
    internal MeshPart[] Silhouette => field ??= Join(Array.FindAll(Parts, part => part.Paint.Blend == Blend.Solid));

    static MeshPart[] Join(MeshPart[] parts)
    {
        if (parts.Length < 2 || parts.Sum(part => part.Vertices.Length) > ushort.MaxValue) return parts;

        var (vertices, indices) = (new List<Vertex>(), new List<ushort>());
        foreach (var part in parts)
        {
            indices.AddRange(part.Indices.Select(index => (ushort)(index + vertices.Count)));
            vertices.AddRange(part.Vertices);
        }
        return [new MeshPart([.. vertices], [.. indices], Paint.Plain)];
    }
}

/// <summary>Triangles with one paint. Seen from outside, their corners run counter-clockwise.</summary>
public sealed class MeshPart(Vertex[] vertices, ushort[] indices, Paint paint)
{
    /// <summary>The corners.</summary>
    public Vertex[] Vertices { get; } = vertices;

    /// <summary>Three corners for each triangle.</summary>
    public ushort[] Indices { get; } = indices;

    /// <summary>How many of these, from the last, are eyes, brows and mouths, which nobody sees from behind.</summary>
    internal int FeatureIndices { get; init; }

    /// <summary>What its file says about the surface.</summary>
    public Paint Paint { get; } = paint;

    /// <summary>What holds its triangles.</summary>
    public Bounds Bounds { get; } = indices.Aggregate(Bounds.Empty, (box, index) => box.With(vertices[index].Position));
}

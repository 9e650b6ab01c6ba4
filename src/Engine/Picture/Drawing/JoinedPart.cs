namespace Engine.Picture;

/// <summary>
/// Parts of several nodes of a file as one, each where it rests. Neighbours that are still there take one call
/// together; a node that has moved only cuts the run in two, so nothing is ever built anew.
/// </summary>
sealed class JoinedPart
{
    readonly MeshPart whole;
    readonly List<Piece> pieces = [];

    JoinedPart(IEnumerable<Source> sources, Paint paint)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<ushort>());
        foreach (var (number, rest, part) in sources)
        {
            var offset = vertices.Count;
            pieces.Add(new Piece(number, new Run(indices.Count, part.Indices.Length, part.Bounds.Transformed(rest))));
            indices.AddRange(part.Indices.Select(index => (ushort)(index + offset)));
            vertices.AddRange(part.Vertices.Select(vertex => vertex with
            {
                Position = Vector3.Transform(vertex.Position, rest),
                Normal = Vector3.TransformNormal(vertex.Normal, rest),
            }));
        }
        whole = new MeshPart([.. vertices], [.. indices], paint);
    }

    /// <summary>One for each solid paint of these nodes; none if they don't gain by it or don't fit.</summary>
    public static JoinedPart[] ByPaint(ModelNode[] nodes) =>
        [.. SolidPartsOf(nodes).GroupBy(source => source.Part.Paint).Select(same => new JoinedPart(same, same.Key))];

    /// <summary>All their solid parts as one: a shadow knows no paints.</summary>
    public static JoinedPart Silhouette(ModelNode[] nodes) => new(SolidPartsOf(nodes), Paint.Plain);

    /// <summary>Adds the runs of those of a model's nodes that it draws for them.</summary>
    public void AddTo(DrawList list, Model model, Dress dress)
    {
        dress = dress with { Material = list.Purpose == Purpose.Shadow ? null : model.MaterialFor(whole.Paint) };
        for (var i = 0; i < pieces.Count; i++)
        {
            if (!model.DrawsNode(pieces[i].Node)) continue;

            var run = pieces[i].Run;
            while (i + 1 < pieces.Count && model.DrawsNode(pieces[i + 1].Node)) run = run.With(pieces[++i].Run);
            if (list.Sees(run.Bounds.Transformed(model.Object.Matrix)))
                list.Add(whole, run, model.Object.Matrix, dress);
        }
    }

    /// <summary>Last node first: files begin with their shell, which is cheapest behind all that hides it.</summary>
    static Source[] SolidPartsOf(ModelNode[] nodes)
    {
        var solid = nodes
            .SelectMany((node, number) => node.Mesh!.Parts.Select(part => new Source(number, node.RestMatrix, part)))
            .Where(source => source.Part.Paint.Blend == Blend.Solid)
            .Reverse()
            .ToArray();
        var fits = solid.Sum(source => source.Part.Vertices.Length) <= ushort.MaxValue;
        return nodes.Length > 1 && fits && nodes.All(node => node.RestMatrix.GetDeterminant() > 0) ? solid : [];
    }

    readonly record struct Source(int Node, Matrix4x4 Rest, MeshPart Part);

    readonly record struct Piece(int Node, Run Run);
}

/// <summary>Some of a mesh part's triangles: a stretch of its indices, and what holds them.</summary>
readonly record struct Run(int First, int Count, Bounds Bounds)
{
    /// <summary>This one and the one that follows it.</summary>
    public Run With(in Run next) => new(First, Count + next.Count, Bounds.With(next.Bounds));
}

namespace Engine.Picture;

/// <summary>
/// Parts of several nodes of a file as one, each where it rests. Neighbours that are still there take one call
/// together; a node that has moved only cuts the run in two, so nothing is ever built anew.
/// </summary>
sealed class JoinedPart
{
    /// <summary>Triangles from which a piece that is out of view is worth cutting a run for.</summary>
    const int WorthACall = 300;

    /// <summary>Metres along z of the slices of a room, so that what lies behind the eye can be left out.</summary>
    const float SliceDepth = 0.8f;

    readonly List<Piece> pieces = [];

    JoinedPart(IEnumerable<Source> sources, Paint paint)
    {
        var (vertices, indices) = (new List<Vertex>(), new List<ushort>());
        foreach (var (number, rest, part) in sources)
        {
            var offset = vertices.Count;
            foreach (var slice in SlicesOf(part))
            {
                var box = slice.Bounds.Transformed(rest);
                pieces.Add(new Piece(number, new Run(indices.Count, slice.Indices.Length, box)));
                indices.AddRange(slice.Indices.Select(index => (ushort)(index + offset)));
            }
            vertices.AddRange(part.Vertices.Select(vertex => vertex with
            {
                Position = Vector3.Transform(vertex.Position, rest),
                Normal = Vector3.TransformNormal(vertex.Normal, rest),
            }));
        }
        Whole = new MeshPart([.. vertices], [.. indices], paint);
    }

    /// <summary>All the pieces as one mesh.</summary>
    public MeshPart Whole { get; }

    /// <summary>One for each solid paint of these nodes; none if they don't gain by it or don't fit.</summary>
    public static JoinedPart[] ByPaint(ModelNode[] nodes) =>
        [.. SolidPartsOf(nodes).GroupBy(source => source.Part.Paint).Select(same => new JoinedPart(same, same.Key))];

    /// <summary>All their solid parts as one: a shadow knows no paints.</summary>
    public static JoinedPart Silhouette(ModelNode[] nodes) => new(SolidPartsOf(nodes), Paint.Plain);

    /// <summary>Adds the runs of those of a model's nodes that it draws for them.</summary>
    public void AddTo(DrawList list, Model model, Dress dress)
    {
        dress = dress with { Material = list.Purpose == Purpose.Shadow ? null : model.MaterialFor(Whole.Paint) };
        for (var i = 0; i < pieces.Count; i++)
        {
            if (!Takes(pieces[i])) continue;

            var run = pieces[i].Run;
            while (i + 1 < pieces.Count && Takes(pieces[i + 1])) run = run.With(pieces[++i].Run);
            if (list.Sees(run.Bounds.Transformed(model.Object.Matrix)))
                list.Add(Whole, run, model.Object.Matrix, dress);
        }

        bool Takes(in Piece piece) => model.DrawsNode(piece.Node)
            && (piece.Run.Count < WorthACall * 3 || list.Sees(piece.Run.Bounds.Transformed(model.Object.Matrix)));
    }

    /// <summary>Triangles that are longer than a slice, as in floors, come last in one of their own.</summary>
    static IEnumerable<MeshPart> SlicesOf(MeshPart part)
    {
        if (part.Indices.Length < WorthACall * 3 * 2 || part.Bounds.Size.Z < SliceDepth * 2.5f) return [part];
        return part.Indices.Chunk(3).GroupBy(SliceOf).OrderBy(slice => slice.Key)
            .Select(slice => new MeshPart(part.Vertices, [.. slice.SelectMany(corners => corners)], part.Paint));

        float SliceOf(ushort[] corners)
        {
            var (from, to) = (corners.Min(Depth), corners.Max(Depth));
            return to - from > SliceDepth ? float.MaxValue : MathF.Floor((from + to) / 2 / SliceDepth);
        }

        float Depth(ushort corner) => part.Vertices[corner].Position.Z;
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

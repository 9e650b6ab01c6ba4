namespace Engine.Picture;

/// <summary>
/// Puts the triangles of a solid mesh into the order in which they are drawn fastest. Neighbours follow each other,
/// so that a corner is placed once and used again. And of two surfaces that face the same way, the one in front comes
/// first, so that the one behind is never lit: the rug before the floor, the hair before the head. The features of a
/// face come last, where they can be left out.
/// </summary>
public static class TriangleOrder
{
    /// <summary>Larger patches share more corners, but face less in one way.</summary>
    const int PatchSize = 96;

    /// <summary>The same triangles in that order, with only the corners that they use, in the order of use.</summary>
    public static MeshPart Improve(MeshPart part, Skin? skin = null)
    {
        var (triangles, patches) = FindPatches(part, skin);
        patches.Sort(static (one, other) =>
            (one.IsFeature, other.Front, one.First).CompareTo((other.IsFeature, one.Front, other.First)));

        var (indices, written, used) = (new ushort[part.Indices.Length], 0, 0);
        var numbers = new int[part.Vertices.Length];
        Array.Fill(numbers, -1);
        foreach (var patch in patches)
            foreach (var triangle in triangles.AsSpan(patch.First, patch.Count))
                foreach (var corner in part.Indices.AsSpan(triangle * 3, 3))
                    indices[written++] = (ushort)(numbers[corner] < 0 ? numbers[corner] = used++ : numbers[corner]);

        var vertices = new Vertex[used];
        for (var corner = 0; corner < numbers.Length; corner++)
            if (numbers[corner] >= 0) vertices[numbers[corner]] = part.Vertices[corner];
        return new MeshPart(vertices, indices, part.Paint)
        {
            FeatureIndices = patches.Sum(patch => patch.IsFeature ? patch.Count * 3 : 0),
        };
    }

    /// <summary>Grows patches over shared corners. Each is a stretch of the triangles that are returned.</summary>
    static (int[] Triangles, List<Patch> Patches) FindPatches(MeshPart part, Skin? skin)
    {
        var (firstUse, nextUse) = ChainUses(part);
        var (triangles, isTaken) = (new int[part.Indices.Length / 3], new bool[part.Indices.Length / 3]);
        var (patches, end) = (new List<Patch>(), 0);
        for (var seed = 0; seed < triangles.Length; seed++)
        {
            if (isTaken[seed]) continue;
            var first = end;
            Take(seed);
            for (var grown = first; grown < end && end - first < PatchSize; grown++)
                foreach (var corner in part.Indices.AsSpan(triangles[grown] * 3, 3))
                    for (var use = firstUse[corner]; use >= 0; use = nextUse[use])
                        if (!isTaken[use / 3]) Take(use / 3);
            var isFeature = skin?.IsFeature(part.Vertices[part.Indices[seed * 3]]) == true;
            patches.Add(new Patch(first, end - first, FrontOf(part, triangles.AsSpan(first..end)), isFeature));
        }
        return (triangles, patches);

        void Take(int triangle) => (isTaken[triangle], triangles[end++]) = (true, triangle);
    }

    /// <summary>For each corner, the places in the indices that name it, as a chain that ends in -1.</summary>
    static (int[] First, int[] Next) ChainUses(MeshPart part)
    {
        var (first, next) = (new int[part.Vertices.Length], new int[part.Indices.Length]);
        Array.Fill(first, -1);
        for (var use = 0; use < next.Length; use++)
            (next[use], first[part.Indices[use]]) = (first[part.Indices[use]], use);
        return (first, next);
    }

    /// <summary>Metres by which triangles stand out from the middle of their mesh, in the way that they face.</summary>
    static float FrontOf(MeshPart part, ReadOnlySpan<int> triangles)
    {
        var (sum, area) = (0f, float.Epsilon);
        foreach (var triangle in triangles)
        {
            var corner = Place(triangle * 3);
            var facing = Vector3.Cross(Place(triangle * 3 + 2) - corner, Place(triangle * 3 + 1) - corner);
            sum += Vector3.Dot(corner - part.Bounds.Center, facing);
            area += facing.Length();
        }
        return sum / area;

        Vector3 Place(int use) => part.Vertices[part.Indices[use]].Position;
    }

    readonly record struct Patch(int First, int Count, float Front, bool IsFeature);
}

namespace Engine.Picture;

/// <summary>A binary glTF file, mirrored into the game's left-handed frame. Shared, so it never changes.</summary>
public sealed class ModelFile : IContentFile<ModelFile>
{
    readonly Bounds[] boneBoxes;

    internal ModelFile(string name, ModelNode[] roots, Skin? skin)
    {
        Name = name;
        Roots = roots;
        Skin = skin;
        Nodes = [.. roots.SelectMany(root => root.WithDescendants())];
        Bounds = Nodes.Aggregate(
            Bounds.Empty, (box, node) => box.With(node.Mesh?.Bounds.Transformed(node.RestMatrix) ?? box));
        MeshNodes = Array.FindAll(Nodes, node => node.Mesh is not null);
        Joined = skin is null ? JoinedPart.ByPaint(MeshNodes) : [];
        Shown =
        [
            .. Joined.Select(joined => joined.Whole),
            .. MeshNodes.SelectMany(node => node.Mesh!.Parts)
                .Where(part => Joined.Length == 0 || part.Paint.Blend != Blend.Solid),
        ];
        JoinedSilhouette = JoinedPart.Silhouette(skin is null ? MeshNodes : []);
        boneBoxes = skin is null ? [] : BoxesOfBones(skin.Names.Length);
    }

    public static string Folder => "models";

    public static string Extension => ".glb";

    /// <summary>As content names it: "furniture/chair".</summary>
    public string Name { get; }

    /// <summary>The nodes that hang on no other.</summary>
    public ModelNode[] Roots { get; }

    /// <summary>All nodes, each before those that hang on it.</summary>
    public ModelNode[] Nodes { get; }

    /// <summary>The bones that its meshes follow, if it is a body.</summary>
    public Skin? Skin { get; }

    /// <summary>What holds all its meshes at rest.</summary>
    public Bounds Bounds { get; }

    /// <summary>Those of <see cref="Nodes"/> that have a mesh.</summary>
    internal ModelNode[] MeshNodes { get; }

    /// <summary>Their solid parts, joined paint by paint.</summary>
    internal JoinedPart[] Joined { get; }

    /// <summary>What is drawn while all its nodes are as they were built.</summary>
    internal MeshPart[] Shown { get; }

    /// <summary>Its solid parts all in one, for shadows.</summary>
    internal JoinedPart JoinedSilhouette { get; }

    public static ModelFile Read(string name, string path) => GltfReader.Read(name, path);

    /// <summary>The first node of a name.</summary>
    public ModelNode? Find(string name) => Array.Find(Nodes, node => node.Name == name);

    /// <summary>What holds a body whose bones have moved from rest by these matrices.</summary>
    internal Bounds BoundsInPose(Matrix4x4[] bones)
    {
        var box = Bounds.Empty;
        for (var i = 0; i < boneBoxes.Length; i++) box = box.With(boneBoxes[i].Transformed(bones[i]));
        return box;
    }

    /// <summary>For each bone, what holds the corners that follow it at all.</summary>
    Bounds[] BoxesOfBones(int count)
    {
        var boxes = new Bounds[count];
        Array.Fill(boxes, Bounds.Empty);
        foreach (var part in MeshNodes.SelectMany(node => node.Mesh!.Parts))
            foreach (var vertex in part.Vertices)
                for (var shift = 0; shift < 32; shift += 8)
                {
                    var bone = (byte)(vertex.Bones >> shift);
                    if ((byte)(vertex.Weights >> shift) > 0) boxes[bone] = boxes[bone].With(vertex.Position);
                }
        return boxes;
    }
}

/// <summary>A named place in a model; it can carry a mesh and further nodes.</summary>
/// <param name="Name">Its name in the file, and that of the object made from it.</param>
/// <param name="Position">Relative to the node it hangs on, as are rotation and scale.</param>
/// <param name="Rotation">How it is turned at rest.</param>
/// <param name="Scale">How it is stretched at rest.</param>
/// <param name="RestMatrix">From the node's space to the model's.</param>
/// <param name="Mesh">What is drawn there.</param>
/// <param name="Travel">How far it can move, if it is a moving part.</param>
/// <param name="Children">What hangs on it.</param>
public sealed record ModelNode(
    string Name,
    Vector3 Position,
    Quaternion Rotation,
    Vector3 Scale,
    Matrix4x4 RestMatrix,
    Mesh? Mesh,
    Travel? Travel,
    ModelNode[] Children)
{
    /// <summary>This node and all below it, each before those that hang on it.</summary>
    public IEnumerable<ModelNode> WithDescendants() => Children.SelectMany(n => n.WithDescendants()).Prepend(this);
}

/// <summary>The way of a moving part from rest to its end: a turn about an axis, a slide in metres, or both.</summary>
public sealed record Travel(Vector3 TurnAxis, float TurnDegrees, Vector3 Slide);

/// <summary>The bones of a body, in the order in which its vertices count them.</summary>
/// <param name="Names">Of the bones.</param>
/// <param name="Parents">The bone that each hangs on; -1 for the root.</param>
/// <param name="RestPlaces">Where each joint rests, in the model's space.</param>
public sealed record Skin(string[] Names, int[] Parents, Vector3[] RestPlaces)
{
    /// <summary>As many as the shaders can take.</summary>
    public const int MostBones = 48;

    /// <summary>The bone that carries eyes, lids, brows and mouths.</summary>
    internal int Head { get; } = Array.IndexOf(Names, "head");

    /// <summary>Whether a corner belongs to one of them, and not to the skin between.</summary>
    internal bool IsFeature(in Vertex corner) =>
        (byte)corner.Weights == byte.MaxValue && Parents[(byte)corner.Bones] == Head;
}

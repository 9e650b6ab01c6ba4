/*
 * Loads a glTF file and rebuilds its default scene as a tree of nodes with meshes, paints and an
 * optional skin. Read takes the skin first, because the reader needs it to order triangles, then
 * ReadNode walks down the tree and reads each mesh it meets. Meshes and images are kept by their
 * glTF object for the length of one reading, so nodes and materials that share one also share the
 * result. Positions, normals, rotations, travels and bones must all be mirrored alike, or they
 * would no longer fit together.
 */
using System.Text.Json.Nodes;
using Gltf = SharpGLTF.Schema2;

namespace Engine.Picture;

/// <summary>Turns glTF into a <see cref="ModelFile"/>. The one place where x is mirrored.</summary>
sealed class GltfReader(Skin? skin)
{
    readonly Dictionary<Gltf.Mesh, Mesh> meshes = [];
    readonly Dictionary<Gltf.Image, Texture> images = [];

    public static ModelFile Read(string name, string path)
    {
        var file = Gltf.ModelRoot.Load(path, SharpGLTF.Validation.ValidationMode.Skip);
        // Only the file's first skin is read; without any, the model has none.
        var skin = file.LogicalSkins is [var first, ..] ? ReadSkin(first) : null;
        var reader = new GltfReader(skin);
        var roots = file.DefaultScene.VisualChildren.Select(node => reader.ReadNode(node, Matrix4x4.Identity));
        return new ModelFile(name, [.. roots], skin);
    }

    static Vector3 Mirrored(Vector3 vector) => vector with { X = -vector.X };

    ModelNode ReadNode(Gltf.Node node, Matrix4x4 parent)
    {
        var local = node.LocalTransform.GetDecomposed();
        var position = Mirrored(local.Translation);
        // Mirroring x reverses turns about y and z but not about x: 90 degrees about y become -90.
        var rotation = local.Rotation with { Y = -local.Rotation.Y, Z = -local.Rotation.Z };
        // Vectors are multiplied from the left, so scale comes first and the parent last. The
        // product is handed down as the parent of the children.
        var rest = Matrix4x4.CreateScale(local.Scale) * Matrix4x4.CreateFromQuaternion(rotation)
            * Matrix4x4.CreateTranslation(position) * parent;
        return new ModelNode(
            node.Name ?? $"node_{node.LogicalIndex}", position, rotation, local.Scale, rest,
            node.Mesh is null ? null : ReadMesh(node.Mesh),
            ReadTravel(node.Extras as JsonObject),
            [.. node.VisualChildren.Select(child => ReadNode(child, rest))]);
    }

    /// <summary>
    /// Reads how a part may move from the node's extras: "turn" holds an axis letter and degrees,
    /// "slide" three distances. With neither there is no travel, and any letter but x or z means y.
    /// For example, a turn of "z" and 30 gives the z axis and -30 degrees, as mirroring reverses
    /// it.
    /// </summary>
    static Travel? ReadTravel(JsonObject? extras)
    {
        var (turn, slide) = (extras?["turn"], extras?["slide"]);
        if (turn is null && slide is null) return null;

        var axis = (string?)turn?[0] switch { "x" => Vector3.UnitX, "z" => Vector3.UnitZ, _ => Vector3.UnitY };
        var degrees = Number(turn?[1]) * (axis == Vector3.UnitX ? 1 : -1);
        return new Travel(axis, degrees, Mirrored(new(Number(slide?[0]), Number(slide?[1]), Number(slide?[2]))));

        static float Number(JsonNode? node) =>
            node is null ? 0 : float.Parse(node.ToJsonString(), System.Globalization.CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Keeps the joints in the file's order, since the vertices name their bones by that index. A
    /// joint whose parent is not itself a joint gets -1 as its parent.
    /// </summary>
    static Skin ReadSkin(Gltf.Skin skin)
    {
        var joints = skin.Joints.ToArray();
        if (joints.Length > Skin.MostBones)
            throw new InvalidDataException($"{joints.Length} bones; a body can have {Skin.MostBones}.");
        return new Skin(
            [.. joints.Select(joint => joint.Name)],
            [.. joints.Select(joint => Array.IndexOf(joints, joint.VisualParent))],
            [.. joints.Select(joint => Mirrored(joint.WorldMatrix.Translation))]);
    }

    Mesh ReadMesh(Gltf.Mesh mesh)
    {
        if (!meshes.TryGetValue(mesh, out var read))
            meshes[mesh] = read = new Mesh([.. mesh.Primitives.SelectMany(ReadParts)]);
        return read;
    }

    /// <summary>One part for each way of drawing that the primitive's triangles need.</summary>
    IEnumerable<MeshPart> ReadParts(Gltf.MeshPrimitive primitive)
    {
        var paint = ReadPaint(primitive.Material);
        var vertices = ReadVertices(primitive, paint);
        // Indices are stored as ushort, so 65,536 vertices just fit, with 65,535 as the highest
        // index.
        if (vertices.Length > ushort.MaxValue + 1)
            throw new InvalidDataException($"{primitive.LogicalParent.Name} has more than 65,536 vertices.");

        // The first corner's finish decides for the whole triangle. The parts share one vertex
        // array and differ in indices and paint. Only solid parts are reordered; blended ones keep
        // the file's order, which can show in the picture.
        return primitive.GetTriangleIndices()
            .GroupBy(triangle => WayOfDrawing((Finish)vertices[triangle.A].Finish))
            .Select(group => new MeshPart(
                vertices,
                [.. group.SelectMany(corners => new[] { (ushort)corners.A, (ushort)corners.B, (ushort)corners.C })],
                Adapted(paint, group.Key)))
            .Select(part => part.Paint.Blend == Blend.Solid ? TriangleOrder.Improve(part, skin) : part);

        static Finish WayOfDrawing(Finish finish) => finish is Finish.Clear or Finish.Screen ? finish : Finish.Plain;
    }

    /// <summary>
    /// Fits the material's paint to one group of triangles. A clear finish turns a solid paint into
    /// a blended one and a blended paint into added light, without a light map in either case. A
    /// screen drops the material's paint altogether.
    /// </summary>
    static Paint Adapted(Paint paint, Finish finish) => finish switch
    {
        // What is both blended and clear is light in the air, not glass.
        Finish.Clear when paint.Blend == Blend.Clear =>
            paint with { Blend = Blend.Additive, IsUnlit = true, LightMap = null },
        Finish.Clear => paint with { Blend = Blend.Clear, LightMap = null },
        Finish.Screen => new Paint("screen", new Vector3(0.012f, 0.02f, 0.03f)) { IsUnlit = true },
        _ => paint,
    };

    /// <summary>
    /// The base colour's alpha is dropped; only the alpha mode decides on blending, and a masked
    /// material counts as solid.
    /// </summary>
    Paint ReadPaint(Gltf.Material? material) => material is null
        ? Paint.Plain
        : new Paint(material.Name ?? "", (material.FindChannel("BaseColor")?.Color ?? Vector4.One).AsVector3())
        {
            Texture = ReadImage(material.FindChannel("BaseColor")),
            LightMap = ReadLightMap(material.FindChannel("Occlusion")),
            Blend = material.Alpha == Gltf.AlphaMode.BLEND ? Blend.Clear : Blend.Solid,
            IsUnlit = material.Unlit,
        };

    Texture? ReadLightMap(Gltf.MaterialChannel? channel)
    {
        var map = ReadImage(channel);
        // This changes the shared texture, so it holds for every paint that uses the same image.
        map?.HasSmallerVersions = false; // They would mix the light of islands that lie side by side.
        return map;
    }

    Texture? ReadImage(Gltf.MaterialChannel? channel)
    {
        if (channel?.Texture?.PrimaryImage is not { } image) return null;
        if (!images.TryGetValue(image, out var read))
            images[image] = read = Texture.Read(image.Content.Content.ToArray(), "");
        return read;
    }

    /// <summary>
    /// Only positions are required; a missing normal points up and missing coordinates are zero.
    /// With no picture and two coordinate pairs, the first gives gloss and finish and the second
    /// the coordinates. Otherwise the first gives the coordinates and the second is ignored.
    /// </summary>
    static Vertex[] ReadVertices(Gltf.MeshPrimitive primitive, Paint paint)
    {
        var positions = primitive.GetVertexAccessor("POSITION").AsVector3Array();
        var normals = primitive.GetVertexAccessor("NORMAL")?.AsVector3Array();
        var colors = primitive.GetVertexAccessor("COLOR_0")?.AsColorArray();
        var first = primitive.GetVertexAccessor("TEXCOORD_0")?.AsVector2Array();
        var second = primitive.GetVertexAccessor("TEXCOORD_1")?.AsVector2Array();
        var bones = primitive.GetVertexAccessor("JOINTS_0")?.AsVector4Array();
        var weights = primitive.GetVertexAccessor("WEIGHTS_0")?.AsVector4Array();

        // The workshop keeps gloss and finish in the first pair; a model with a picture needs it for the picture.
        var (finishes, coordinates) = paint.Texture is null && second is not null ? (first, second) : (null, first);
        var vertices = new Vertex[positions.Count];
        for (var i = 0; i < vertices.Length; i++)
        {
            ref var vertex = ref vertices[i];
            vertex = Vertex.Plain(
                Mirrored(positions[i]), Mirrored(normals?[i] ?? Vector3.UnitY), coordinates?[i] ?? Vector2.Zero);
            if (colors is not null) vertex.Color = Vertex.Pack(colors[i] * 255);
            // Rounded because ReadParts casts the finish to an enum, which cuts off fractions:
            // 1.99 would become 1, not 2.
            if (finishes is not null) (vertex.Gloss, vertex.Finish) = (finishes[i].X, MathF.Round(finishes[i].Y));
            // Weights are shares of 1 and are scaled to 255 before packing; bone numbers are
            // packed as they are.
            if (bones is not null && weights is not null)
                (vertex.Bones, vertex.Weights) = (Vertex.Pack(bones[i]), Vertex.Pack(weights[i] * 255));
        }
        return vertices;
    }
}

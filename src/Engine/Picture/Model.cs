namespace Engine.Picture;

/// <summary>Builds the nodes of a model file as objects below its own, and stands in for them from afar.</summary>
public sealed class Model : Drawn, IBuildsChildren
{
    /// <summary>What to build.</summary>
    [Authored] ModelFile file = null!;

    /// <summary>Builds this node alone, at the object's origin, instead of the whole file.</summary>
    [Authored] string? node;

    /// <summary>A lighter model. It casts the shadow, and is shown from afar as long as no part has moved.</summary>
    [Authored] ModelFile? far;

    /// <summary>Metres from which the lighter model is shown, at full quality.</summary>
    [Authored(Min = 0)] float farDistance = 4;

    /// <summary>Other colours for the file's paints, by name.</summary>
    [Authored] Dictionary<string, Color> paints = [];

    /// <summary>Shared materials in place of the file's paints, by name.</summary>
    [Authored] Dictionary<string, Material> materials = [];

    [Cloned] List<ModelPart> movingParts = [];
    readonly Dictionary<string, Material> repainted = [];
    (long Pass, bool IsFar) lastChoice;

    /// <summary>Which tile of its light map it takes: added to the map's coordinates.</summary>
    [Authored] public Vector2 LightTile { get; set; }

    /// <summary>Whether it stands in the sun's way.</summary>
    [Authored] public bool CastsShadow { get; set; } = true;

    /// <summary>What was built.</summary>
    public ModelFile File => file;

    /// <inheritdoc/>
    public override Bounds Bounds => Bounds.Empty;

    internal override bool HasSubstance => false;

    /// <summary>Builds a file, or one node of it, as a new object.</summary>
    public static Model Spawn(ModelFile file, SceneObject? parent = null, string? node = null)
    {
        var model =
            new SceneObject(node ?? file.Name, parent).Add<Model>(made => (made.file, made.node) = (file, node));
        model.BuildChildren();
        return model;
    }

    /// <summary>Gives one of the file's paints another colour, on this model alone.</summary>
    public void Paint(string name, Color color)
    {
        paints[name] = color;
        repainted[name] = new Material { Color = color };
    }

    /// <inheritdoc/>
    public void BuildChildren()
    {
        if (node is null)
            foreach (var root in file.Roots) Build(root, Object);
        else if (file.Find(node) is { } chosen)
            Build(chosen with { Position = Vector3.Zero }, Object);
    }

    /// <inheritdoc/>
    public override void Check(Problems problems)
    {
        if (file is null) return;
        if (node is not null && file.Find(node) is null) problems.Add(nameof(node), $"the file has no node \"{node}\"");
        var known = file.Nodes.SelectMany(one => one.Mesh?.Parts ?? []).Select(part => part.Paint.Name);
        foreach (var name in paints.Keys.Concat(materials.Keys).Except(known))
            problems.Add(nameof(paints), $"the file has no paint \"{name}\"");
    }

    /// <inheritdoc/>
    protected override void OnCreate()
    {
        foreach (var (name, color) in paints) repainted[name] = new Material { Color = color };
    }

    internal Material? MaterialFor(Paint paint) =>
        repainted.GetValueOrDefault(paint.Name) ?? materials.GetValueOrDefault(paint.Name);

    /// <summary>Whether the lighter model stands in. Asked by every node, so worked out once for each list.</summary>
    internal bool IsFarIn(DrawList list)
    {
        if (far is null || !Enabled || list.Purpose == Purpose.Outline) return false;
        if (list.Purpose == Purpose.Shadow) return true;
        if (lastChoice.Pass != list.Pass)
        {
            var isFar = far.Bounds.Transformed(Object.Matrix).DistanceTo(list.Eye) > farDistance * list.Detail;
            lastChoice = (list.Pass, isFar && movingParts.TrueForAll(static part => part.IsAtRest));
        }
        return lastChoice.IsFar;
    }

    internal override void AddTo(DrawList list)
    {
        if (!IsFarIn(list) || (list.Purpose == Purpose.Shadow && !CastsShadow)) return;

        var dress = new Dress { LightTile = LightTile, IsOutdoors = IsOutdoors };
        foreach (var farNode in far!.Nodes)
        {
            if (farNode.Mesh is null) continue;
            var matrix = farNode.RestMatrix * Object.Matrix;
            if (!list.Sees(farNode.Mesh.Bounds.Transformed(matrix))) continue;
            if (list.Purpose == Purpose.Shadow)
            {
                list.AddShadow(farNode.Mesh, matrix);
                continue;
            }
            foreach (var part in farNode.Mesh.Parts)
                list.Add(part, matrix, dress with { Material = MaterialFor(part.Paint) });
        }
    }

    void Build(ModelNode source, SceneObject parent)
    {
        var built = new SceneObject(source.Name, parent)
        {
            Layer = parent.Layer,
            LocalPosition = source.Position,
            LocalRotation = source.Rotation,
            LocalScale = source.Scale,
        };
        if (source.Mesh is not null)
        {
            var renderer = built.Add<MeshRenderer>();
            (renderer.Mesh, renderer.Model) = (source.Mesh, this);
        }
        if (source.Travel is not null)
        {
            var part = built.Add<ModelPart>();
            part.Node = source;
            built.Get<MeshRenderer>()?.MovingPart = part;
            movingParts.Add(part);
        }
        foreach (var child in source.Children) Build(child, built);
    }
}

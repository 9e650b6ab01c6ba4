namespace Engine.Picture;

/// <summary>
/// Builds the nodes of a model file as objects below its own. Those that nothing has changed it draws together, and
/// from afar it stands in for them all.
/// </summary>
public sealed class Model : Drawn, IBuildsChildren
{
    /// <summary>Metres within which the lighter model is never shown, however low the quality.</summary>
    const float ArmsLength = 1.5f;

    /// <summary>What to build.</summary>
    [Authored] ModelFile file = null!;

    /// <summary>Builds this node alone, at the object's origin, instead of the whole file.</summary>
    [Authored] string? node;

    /// <summary>A lighter model. It casts the shadow, and is shown from afar as long as no part has moved.</summary>
    [Authored] ModelFile? far;

    /// <summary>Metres from which the lighter model is shown, at full quality.</summary>
    [Authored(Min = 0)] float farDistance = 4;

    /// <summary>Whether the file is so fine that only pictures with close-ups show it.</summary>
    [Authored] bool isCloseUp;

    /// <summary>Moving parts that the lighter model lacks. They are drawn on top of it, so it stays when they move.</summary>
    [Authored] string[] slightParts = [];

    /// <summary>Shared materials in place of the file's paints, by name.</summary>
    [Authored] Dictionary<string, Material> materials = [];

    [Cloned] List<MeshRenderer> renderers = [];
    [Cloned] List<ModelPart> movingParts = [];
    long chosenFor;
    bool isFar, isJoined, isReady;

    /// <summary>Which tile of its light map it takes: added to the map's coordinates.</summary>
    [Authored] public Vector2 LightTile { get; set; }

    /// <summary>Whether it stands in the sun's way.</summary>
    [Authored] public bool CastsShadow { get; set; } = true;

    /// <summary>What was built.</summary>
    public ModelFile File => file;

    public override Bounds Bounds => Bounds.Empty;

    internal override bool HasSubstance => false;

    internal override IEnumerable<MeshPart> Parts =>
        [.. file.Shown, .. far?.MeshNodes.SelectMany(node => node.Mesh!.Parts) ?? []];

    /// <summary>Builds a file, or one node of it, as a new object.</summary>
    public static Model Spawn(ModelFile file, SceneObject? parent = null, string? node = null)
    {
        var model =
            new SceneObject(node ?? file.Name, parent).Add<Model>(made => (made.file, made.node) = (file, node));
        model.BuildChildren();
        return model;
    }

    public void BuildChildren()
    {
        if (node is null)
            foreach (var root in file.Roots) Build(root, Object);
        else if (file.Find(node) is { } chosen)
            Build(chosen with { Position = Vector3.Zero }, Object);
    }

    public override void Check(Problems problems)
    {
        if (file is null) return;
        if (node is not null && file.Find(node) is null) problems.Add(nameof(node), $"the file has no node \"{node}\"");
        foreach (var name in slightParts.Where(name => file.Find(name)?.Travel is null))
            problems.Add(nameof(slightParts), $"the file has no moving part \"{name}\"");
        var built = node is null ? file.Nodes : file.Find(node)?.WithDescendants() ?? file.Nodes;
        var known = built.SelectMany(one => one.Mesh?.Parts ?? []).Select(part => part.Paint.Name);
        foreach (var name in materials.Keys.Except(known))
            problems.Add(nameof(materials), $"nothing that it builds has the paint \"{name}\"");
    }

    internal Material? MaterialFor(Paint paint) => materials.GetValueOrDefault(paint.Name);

    /// <summary>Whether the lighter model stands in.</summary>
    internal bool IsFarIn(DrawList list)
    {
        Choose(list);
        return isFar;
    }

    /// <summary>Whether it draws the solid parts of one of its file's mesh nodes, in the list last asked for.</summary>
    internal bool DrawsNode(int number) => renderers[number].IsJoined;

    internal override void AddTo(DrawList list)
    {
        if (list.Purpose == Purpose.Shadow && !CastsShadow) return;

        var dress = new Dress { LightTile = LightTile, IsOutdoors = IsOutdoors };
        if (IsFarIn(list)) AddFar(list, dress);
        else if (isJoined && list.Purpose == Purpose.Shadow) file.JoinedSilhouette.AddTo(list, this, dress);
        else if (isJoined) AddJoined(list, dress);
    }

    /// <summary>Settles who draws what. Asked for by every node, so worked out once for each list.</summary>
    void Choose(DrawList list)
    {
        if (chosenFor == list.Pass) return;
        chosenFor = list.Pass;

        var standsIn = IsActive && list.Purpose != Purpose.Outline;
        isFar = standsIn && far is not null && (list.Purpose == Purpose.Shadow || ShowsFar(list));
        isJoined = standsIn && !isFar && node is null && file.Joined.Length > 0;
        for (var i = 0; i < renderers.Count; i++)
            renderers[i].IsJoined = isJoined && renderers[i].IsAsBuilt(file.MeshNodes[i]);
    }

    /// <summary>Whether the lighter model looks the same, or must do until the other can be drawn.</summary>
    bool ShowsFar(DrawList list)
    {
        if (isCloseUp && !list.TakesCloseUps) return true;
        var distance = far!.Bounds.Transformed(Object.Matrix).DistanceTo(list.Eye);
        if (distance <= ArmsLength) return false;
        if (distance > farDistance * list.Detail && !HasMovedMuch()) return true;
        return !(isReady = isReady || Array.TrueForAll(file.Shown, list.TrySend));
    }

    bool HasMovedMuch()
    {
        foreach (var part in movingParts)
            if (part is { IsAtRest: false, IsSlight: false }) return true;
        return false;
    }

    void AddJoined(DrawList list, in Dress dress)
    {
        foreach (var joined in file.Joined) joined.AddTo(list, this, dress);
    }

    void AddFar(DrawList list, in Dress dress)
    {
        foreach (var farNode in far!.MeshNodes)
        {
            var matrix = farNode.RestMatrix * Object.Matrix;
            if (!list.Sees(farNode.Mesh!.Bounds.Transformed(matrix))) continue;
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
            renderers.Add(renderer);
        }
        if (source.Travel is not null)
        {
            var part = built.Add<ModelPart>();
            (part.Node, part.IsSlight) = (source, slightParts.Contains(source.Name));
            built.Get<MeshRenderer>()?.MovingPart = part;
            movingParts.Add(part);
        }
        foreach (var child in source.Children) Build(child, built);
    }
}

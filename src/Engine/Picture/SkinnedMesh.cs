namespace Engine.Picture;

/// <summary>Shows a body in the pose of its bones, with fewer triangles the further away it is.</summary>
public sealed class SkinnedMesh : Drawn
{
    const float CloseUpTo = 3.1f, NearUpTo = 2.6f, MiddleUpTo = 6.5f, ShadeWidth = 0.95f;

    /// <summary>
    /// Metres from the eyes to a head within which nobody in view lacks glasses, earrings or collar, however crowded it is.
    /// </summary>
    const float WholeUpTo = 2.2f;

    /// <summary>Metres around a head's joint that hold its hat, its collar and the shoulders.</summary>
    const float Bust = 0.35f;

    /// <summary>Metres by which both are more for whoever is whole already: heads sway, and ears would flicker.</summary>
    const float Sway = 0.15f;

    /// <summary>The cosine of the angle to where a face looks from which nothing of it is seen.</summary>
    const float Behind = -0.87f;

    /// <summary>No limb gets further from the first bone than this, in metres.</summary>
    static readonly Vector3 Reach = new(0.75f, 1.15f, 0.8f);

    /// <summary>Metres around the first bone's upright within which a camera is inside the body.</summary>
    const float Girth = 0.27f;

    ModelFile? body;
    readonly MeshChange change = new();
    Mesh? close, near, middle, far;
    Bounds? posedBounds;

    /// <summary>A file with a skin and the nodes close, near, middle and far. Another keeps the pose.</summary>
    [Authored]
    public ModelFile? Body
    {
        get => body;
        set
        {
            (body, posedBounds) = (value, null);
            change.Forget();
            near = value?.Find("near")?.Mesh ?? value?.Nodes.Select(node => node.Mesh).OfType<Mesh>().FirstOrDefault();
            close = value?.Find("close")?.Mesh ?? near;
            middle = value?.Find("middle")?.Mesh ?? near;
            far = value?.Find("far")?.Mesh ?? middle;
            var count = value?.Skin?.Names.Length ?? 0;
            if (count != Bones.Length) Bones = [.. Enumerable.Repeat(Matrix4x4.Identity, count)];
        }
    }

    /// <summary>The cloth's pattern: kind, size in metres, share of the second colour, height.</summary>
    [Authored] public Vector4 Pattern { get; set; }

    /// <summary>The pattern's second colour.</summary>
    [Authored] public Color PatternColor { get; set; } = Color.White;

    /// <summary>The colour in which its top was made.</summary>
    public Color Cloth { get; set; } = Color.White;

    /// <summary>The colour of its top in place of that.</summary>
    public Color? Dye { get; set; }

    /// <summary>Replace the paints of the body's parts, in their order; an empty one leaves its part alone.</summary>
    [Authored] public Material?[] Materials { get; set; } = [];

    /// <summary>Hides it from cameras but not from mirrors: the body of whoever is looking.</summary>
    [Authored] public bool OnlyInMirrors { get; set; }

    /// <summary>Whether it is never coarser than its near mesh: the one whom all look at.</summary>
    public bool StaysFine { get; set; }

    /// <summary>
    /// For each bone, from rest to pose, in the object's space. Call <see cref="Posed"/> after writing.
    /// </summary>
    public Matrix4x4[] Bones { get; private set; } = [];

    /// <summary>Whether the main camera or a mirror had it in view at the end of the last frame.</summary>
    public bool IsSeen { get; internal set; } = true;

    /// <summary>Metres from the main camera at the end of the last frame.</summary>
    public float Distance { get; internal set; }

    /// <summary>Whether the main camera had the body itself in view, and not only its roomy bounds.</summary>
    internal bool IsInPicture { get; set; } = true;

    /// <summary>Whether it is one of the few that are drawn at their finest.</summary>
    internal bool IsAmongNearest { get; set; } = true;

    public override Bounds Bounds
    {
        get
        {
            if (body?.Skin is not { } skin) return Bounds.Empty;
            var root = Vector3.Transform(skin.RestPlaces[0], Bones[0]);
            return new Bounds(root - Reach, root + Reach).Transformed(Object.Matrix);
        }
    }

    /// <summary>What holds it in its present pose, in the world: closer than <see cref="Bounds"/>.</summary>
    internal Bounds PosedBounds => (posedBounds ??= body!.BoundsInPose(Bones)).Transformed(Object.Matrix);

    /// <summary>Where its head is joined to the neck, in the world.</summary>
    internal Vector3 PlaceOfHead => Vector3.Transform(body!.Skin!.RestPlaces[body.Skin.Head], PoseOfHead);

    Matrix4x4 PoseOfHead => Bones[body!.Skin!.Head] * Object.Matrix;

    internal override IEnumerable<MeshPart> Parts =>
        new[] { near, middle, far }.OfType<Mesh>().Distinct().SelectMany(mesh => mesh.Parts);

    /// <summary>Says that <see cref="Bones"/> has changed.</summary>
    public void Posed() => posedBounds = null;

    public override void Check(Problems problems)
    {
        if (body is { Skin: null }) problems.Add(nameof(Body), "the body has no bones");
    }

    internal override void AddTo(DrawList list)
    {
        if (near is null || (OnlyInMirrors && list.Purpose != Purpose.Mirror)) return;

        var box = Bounds;
        if (!list.Sees(box) || (list.Purpose is Purpose.Picture or Purpose.Outline && Surrounds(list.Eye, box))) return;

        var mesh = list.Purpose == Purpose.Shadow ? far! : MeshFor(list, list.Eye - box.Center);
        var (passing, opacity) = ((Mesh?)null, 0f);
        if (list.IsMainView) (mesh, passing, opacity) = change.Towards(mesh, IsSeen && list.Softens);
        if (list.Sees(PosedBounds))
        {
            Add(list, mesh, 1);
            if (passing is not null) Add(list, passing, opacity);
        }
        if (mesh != far && list.Purpose != Purpose.Outline) AddShade(list, box.Center);
    }

    /// <summary>The one for a distance or, until that can be drawn, whatever is shown already.</summary>
    Mesh MeshFor(DrawList list, Vector3 way)
    {
        var mesh = (way.Length() / list.Detail) switch
        {
            < CloseUpTo when list.TakesCloseUps && (IsAmongNearest || !list.IsMainView) => close!,
            < NearUpTo => near!,
            _ when StaysFine => near!,
            > MiddleUpTo when !IsHeadClose(list) => far!,
            _ => middle!,
        };
        if (mesh == close && !CanShow(mesh, list)) mesh = near!;
        return CanShow(mesh, list) ? mesh : change.Shown ?? far!;
    }

    bool CanShow(Mesh mesh, DrawList list) => mesh == change.Shown || Array.TrueForAll(mesh.Parts, list.TrySend);

    void Add(DrawList list, Mesh mesh, float opacity)
    {
        var dress = new Dress { Tint = new(1, 1, 1, opacity), IsOutdoors = IsOutdoors, Body = this };
        var isFromBehind = IsFaceTurnedFrom(list.Eye);
        for (var i = 0; i < mesh.Parts.Length; i++)
        {
            var part = mesh.Parts[i];
            var count = part.Indices.Length - (isFromBehind ? part.FeatureIndices : 0);
            list.Add(part, new Run(0, count, part.Bounds), Object.Matrix, dress with { Material = MaterialOf(i) });
        }
    }

    bool IsHeadClose(DrawList list)
    {
        var (head, sway) = (PlaceOfHead, change.Shown is null || change.Shown == far ? 0 : Sway);
        return Vector3.Distance(head, list.Eye) < WholeUpTo + sway
            && list.Sees(Bounds.Around(head, new((Bust + sway) * 2)));
    }

    bool IsFaceTurnedFrom(Vector3 eye)
    {
        var way = eye - PlaceOfHead;
        return Vector3.Dot(Vector3.TransformNormal(Vector3.UnitZ, PoseOfHead), way) < Behind * way.Length();
    }

    Material? MaterialOf(int part) => part < Materials.Length ? Materials[part] : null;

    /// <summary>People squeeze past each other, and nobody should see a head from within.</summary>
    static bool Surrounds(Vector3 eye, Bounds box) => box.Contains(eye) && (eye - box.Center).Flat().Length() < Girth;

    /// <summary>
    /// A soft spot on the floor. Baked light knows nothing of people, who would seem to float without it.
    /// </summary>
    void AddShade(DrawList list, Vector3 hips)
    {
        var lying = Matrix4x4.CreateScale(ShadeWidth) * Matrix4x4.CreateRotationX(MathF.PI / 2);
        lying.Translation = hips with { Y = Object.Position.Y + 0.012f };
        var dress =
            new Dress { Texture = ParticleForms.Picture(ParticleForm.Puff), Tint = new Vector4(0, 0, 0, 0.42f) };
        list.Add(ParticleForms.Card(additive: false), lying, dress);
    }
}

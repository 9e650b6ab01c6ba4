using System.Runtime.InteropServices;

namespace Engine.Picture;

/// <summary>
/// What one view has to draw: culled, equal things joined into batches, solid ones from near to far and then clear
/// ones from far to near. Used again every frame, so it allocates only while it grows.
/// </summary>
public sealed class DrawList(Purpose purpose)
{
    /// <summary>Things smaller than this share of their distance cover less than a pixel or two.</summary>
    const float Speck = 0.002f;

    /// <summary>
    /// Metres within which specks are judged by at least this detail. In a full cabin it gets so low that the strap of a
    /// belt would be one.
    /// </summary>
    const float NearBy = 3, LeastNearBy = 0.15f;

    /// <summary>Metres, for sorting.</summary>
    const float BodyFromFront = 0.8f, BodyFromBehind = 1.8f, SortedSinglyFrom = 0.7f, SortedSinglyUpTo = 4.5f;

    /// <summary>Metres by which what is held, and its spray, goes over whatever else is clear.</summary>
    const float HeldOver = 1000;

    /// <summary>What is so many metres across, and so near, is taken for the walls around the eye.</summary>
    const float RoomSize = 3, WallReach = 0.3f;

    readonly List<Entry> entries = [];
    readonly List<Place> order = [];
    readonly List<Group> groups = [];
    readonly Dictionary<Style, int> groupOf = [];
    readonly List<Instance> instances = [];
    readonly List<Batch> batches = [];
    Frustum frustum;

    /// <summary>What it is for.</summary>
    public Purpose Purpose { get; } = purpose;

    /// <summary>Whether bodies, and what they carry, cast shadows too.</summary>
    public bool TakesBodies { get; set; } = true;

    /// <summary>
    /// Sends a mesh to the graphics card, unless that would hold up the frame. Until it is there, and this says so, a
    /// coarser one stays in its place.
    /// </summary>
    public Predicate<MeshPart> TrySend { get; init; } = static _ => true;

    /// <summary>The calls to make, in order.</summary>
    public ReadOnlySpan<Batch> Batches => CollectionsMarshal.AsSpan(batches);

    /// <summary>The copies that the batches count.</summary>
    public ReadOnlySpan<Instance> Instances => CollectionsMarshal.AsSpan(instances);

    /// <summary>How many of the batches, from the first, are solid.</summary>
    public int SolidBatches { get; private set; }

    /// <summary>
    /// How many all batches have together. Faces that are left out count too, or detail would change when heads turn.
    /// </summary>
    public int Triangles { get; private set; }

    /// <summary>What holds all of it.</summary>
    public Bounds Bounds { get; private set; }

    /// <summary>For shadows: where things that nobody carries have moved since they were drawn.</summary>
    public ShadowStrips Strips { get; } = new();

    internal Vector3 Eye { get; private set; }

    /// <summary>Turns a quad towards the eye.</summary>
    internal Matrix4x4 Facing { get; private set; }

    /// <summary>Whether the nearest people are given their finest meshes.</summary>
    public bool TakesCloseUps { get; set; }

    /// <summary>Whether it is what the player sees next.</summary>
    internal bool IsMainView { get; set; }

    /// <summary>Whether people in it change their meshes without a jump, which takes more triangles for a moment.</summary>
    internal bool Softens { get; set; }

    /// <summary>Multiplies the distances up to which fine meshes are shown.</summary>
    internal float Detail { get; private set; }

    /// <summary>Differs for every filling of every list.</summary>
    internal long Pass { get; private set; }

    /// <summary>For shadows: whether what is being added is a body or hangs on one.</summary>
    internal bool AddsPeople { get; set; }

    /// <summary>For pictures: whether what is being added lies below a <see cref="Foreground"/>.</summary>
    internal bool AddsForeground { get; set; }

    internal Vector4 OutlineColor { get; set; }

    /// <summary>Empties it for a new view.</summary>
    public void Begin(in Viewpoint view, in Matrix4x4 viewProjection, float detail = 1)
    {
        entries.Clear();
        groups.Clear();
        groupOf.Clear();
        frustum = new Frustum(viewProjection, hasNearPlane: Purpose != Purpose.Shadow);
        Bounds = Bounds.Empty;
        Strips.Begin(viewProjection);

        // A narrow lens brings things as near as walking up to them would.
        (Eye, Facing, Detail) = (view.Position, Matrix4x4.CreateFromQuaternion(view.Rotation), detail);
        Detail *= MathF.Max(1, 0.6f / view.Spread);
        Pass = ++World.Local<Stage>().Passes;
    }

    /// <summary>Sorts what was added and joins it into batches.</summary>
    public void Finish()
    {
        order.Clear();
        for (var i = 0; i < entries.Count; i++) order.Add(PlaceOf(i));
        CollectionsMarshal.AsSpan(order).Sort();

        instances.Clear();
        batches.Clear();
        (SolidBatches, Triangles) = (0, 0);
        for (var i = 0; i < order.Count; i++)
        {
            if (i == 0 || order[i].Group != order[i - 1].Group)
                batches.Add(new Batch(groups[order[i].Group].Style, i, 1));
            else
                batches[^1] = batches[^1] with { Count = batches[^1].Count + 1 };
            if (!order[i].IsClear) SolidBatches = batches.Count;
            var style = batches[^1].Style;
            Triangles += (style.Body is null ? style.Indices.Count : style.Part.Indices.Length) / 3;
            instances.Add(entries[order[i].Entry].Instance);
        }
    }

    internal bool Sees(in Bounds box) => frustum.Sees(box) && (Purpose == Purpose.Shadow || !IsSpeck(box));

    bool IsSpeck(in Bounds box)
    {
        var distance = box.DistanceTo(Eye);
        var detail = distance < NearBy ? MathF.Max(Detail, LeastNearBy) : Detail;
        return box.Extents.Length() * detail <= Speck * distance;
    }

    internal void AddShadow(Mesh mesh, in Matrix4x4 matrix)
    {
        foreach (var part in mesh.Silhouette) Add(part, matrix, new Dress());
    }

    internal void Add(MeshPart part, in Matrix4x4 matrix, in Dress dress) =>
        Add(part, new Run(0, part.Indices.Length, part.Bounds), matrix, dress);

    internal void Add(MeshPart part, in Run run, in Matrix4x4 matrix, in Dress dress)
    {
        var (style, tint) = Resolve(part, run, dress);
        if (Purpose == Purpose.Mirror && style.Mirror is not null) return;
        if (Purpose == Purpose.Shadow && style.Blend != Blend.Solid) return;
        if (Purpose == Purpose.Outline && style.Blend == Blend.Additive) return;
        if (Purpose is Purpose.Shadow or Purpose.Outline)
        {
            style = new Style { Part = part, Indices = style.Indices, Body = dress.Body, IsOfPeople = AddsPeople };
            tint = OutlineColor;
        }

        var box = dress.Body?.PosedBounds ?? run.Bounds.Transformed(matrix);
        if (Purpose == Purpose.Shadow && !AddsPeople)
            Strips.Add(box, HashCode.Combine(part, style.Indices, matrix));

        var distance = DistanceOf(style, box);
        var columns = Matrix4x4.Transpose(matrix);
        var extras = new Vector4(dress.LightTile, dress.Material?.Glow ?? 0, dress.Material?.Gloss ?? 0);
        var isAroundEye = Purpose == Purpose.Picture && box.Size.Length() > RoomSize && box.DistanceTo(Eye) < WallReach;
        style = style with
        {
            IsInsideOut = IsInsideOut(matrix),
            IsAroundEye = isAroundEye,
            IsInFront = Purpose == Purpose.Picture && AddsForeground,
        };
        var group = GroupOf(style, distance);
        entries.Add(new Entry(group, distance, new Instance(columns.X, columns.Y, columns.Z, tint, extras)));
        Bounds = Bounds.With(box);
    }

    /// <summary>
    /// The distance by which a thing is sorted. Adding the size of a solid one puts walls and floors last, when what
    /// stands before them has spared most of their pixels. A body hides its seat from the front, not from behind.
    /// </summary>
    float DistanceOf(in Style style, in Bounds box)
    {
        var way = box.Center - Eye;
        if (style.Blend != Blend.Solid) return way.Length();
        if (style.Body is not { } body) return way.Length() + box.Size.Length();
        return way.Length() + (Vector3.Dot(body.Object.Forward, way) < 0 ? BodyFromFront : BodyFromBehind);
    }

    static bool IsInsideOut(in Matrix4x4 matrix) =>
        Vector3.Dot(Vector3.Cross(matrix.X.AsVector3(), matrix.Y.AsVector3()), matrix.Z.AsVector3()) < 0;

    static (Style Style, Vector4 Tint) Resolve(MeshPart part, in Run run, in Dress dress)
    {
        var (paint, material) = (part.Paint, dress.Material);
        var texture = dress.Texture ?? material?.Texture ?? paint.Texture;
        var isLitScreen = paint.IsUnlit && texture != paint.Texture;
        var tint =
            dress.Tint * (material?.Color.ToLinear() ?? (isLitScreen ? Vector4.One : new Vector4(paint.Color, 1)));
        var blend = material is { Blend: not Blend.Solid } ? material.Blend : paint.Blend;
        var style = new Style
        {
            Part = part,
            Indices = (run.First, run.Count),
            Texture = texture,
            Mapping = texture is not null || material?.Gradient is not null ? material : null,
            Body = dress.Body,
            Mirror = dress.Mirror,
            Blend = blend == Blend.Solid && tint.W < 1 ? Blend.Clear : blend,
            IsUnlit = paint.IsUnlit || material?.Unlit == true,
            IsOutdoors = dress.IsOutdoors,
        };
        return (style, tint);
    }

    /// <summary>Large, near copies are sorted singly, as each hides much; others stay together in one call.</summary>
    Place PlaceOf(int entry)
    {
        var (group, distance, _) = entries[entry];
        var (style, nearest) = groups[group];
        if (style.Blend != Blend.Solid)
            return new Place(IsClear: true, (style.IsInFront ? HeldOver : 0) - distance, group, distance, entry);

        var hidesMuch = Purpose == Purpose.Picture && style.Part.Bounds.Size.Length() > SortedSinglyFrom;
        var rank = hidesMuch ? MathF.Max(nearest, MathF.Min(distance, SortedSinglyUpTo)) : nearest;
        return new Place(IsClear: false, rank, group, distance, entry);
    }

    int GroupOf(in Style style, float distance)
    {
        ref var number = ref CollectionsMarshal.GetValueRefOrAddDefault(groupOf, style, out var exists);
        if (!exists)
        {
            number = groups.Count;
            groups.Add(new Group(style, distance));
        }
        else if (distance < groups[number].Nearest)
        {
            groups[number] = new Group(style, distance);
        }
        return number;
    }

    readonly record struct Entry(int Group, float Distance, Instance Instance);

    readonly record struct Group(Style Style, float Nearest);

    readonly record struct Place(bool IsClear, float Rank, int Group, float Distance, int Entry) : IComparable<Place>
    {
        public int CompareTo(Place other) =>
            IsClear != other.IsClear ? IsClear.CompareTo(other.IsClear)
            : Rank != other.Rank ? Rank.CompareTo(other.Rank)
            : Group != other.Group ? Group - other.Group
            : Distance.CompareTo(other.Distance);
    }
}

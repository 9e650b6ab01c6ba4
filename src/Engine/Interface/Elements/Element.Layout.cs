using System.Runtime.InteropServices;

namespace Engine.Interface;

public partial class Element
{
    readonly List<Element> children = [];
    readonly List<SceneObject> knownObjects = [];
    int knownVersion;
    bool needsArranging = true;
    float measuredFor = float.NaN;
    Vector2? measured;

    /// <summary>The element it lies in; none for a canvas.</summary>
    public Element? Parent => this is Canvas ? null : Object.Parent?.Get<Element>();

    /// <summary>The root of its screen.</summary>
    public Canvas? Canvas => Object.GetInParents<Canvas>(includeInactive: true);

    /// <summary>Its rectangle in pixels of the window.</summary>
    public Rect ScreenRect
    {
        get
        {
            LayOutNow();
            return LastScreenRect;
        }
    }

    /// <summary>Its middle in pixels of the window.</summary>
    public Vector2 ScreenCenter => ToScreen(Size / 2);

    /// <summary>Its active children, in drawing order, as of the last layout.</summary>
    protected internal ReadOnlySpan<Element> Children => CollectionsMarshal.AsSpan(children);

    /// <summary>Its place in its parent as laid out, before its position, scale and turn.</summary>
    internal Rect Box { get; private set; }

    /// <summary>Its own rectangle in its own units, as of the last layout.</summary>
    protected Rect Area => new(Vector2.Zero, Box.Size);

    /// <summary>Its rectangle in pixels of the window, as of the last layout.</summary>
    internal Rect LastScreenRect
    {
        get
        {
            (var a, var b) = (PixelAt(Vector2.Zero), PixelAt(LastSize));
            return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
        }
    }

    internal bool Flows { get; private set; }

    bool IsPlaced { get; set; }

    Vector2 LastSize => IsPlaced ? Box.Size : Measure(new(float.PositiveInfinity));

    /// <summary>How far its children are shifted, as by scrolling.</summary>
    private protected virtual Vector2 ContentShift => Vector2.Zero;

    /// <summary>From its own units to those of its parent's content.</summary>
    internal Matrix3x2 LocalMatrix
    {
        get
        {
            var center = Style.Pivot * Box.Size;
            var scale = Object.LocalScale;
            var turn = Object.LocalRotation;
            Matrix3x2 matrix = Matrix3x2.CreateScale(scale.X, scale.Y, center);
            if (turn.Z != 0)
                matrix *= Matrix3x2.CreateRotation(2 * MathF.Atan2(turn.Z, turn.W), center);
            matrix.Translation += Box.Min + Position + new Vector2(Object.LocalPosition.X, Object.LocalPosition.Y);
            return matrix;
        }
    }

    Matrix3x2 CanvasMatrix => Parent is { } parent
        ? LocalMatrix * Matrix3x2.CreateTranslation(parent.ContentShift) * parent.CanvasMatrix
        : Matrix3x2.Identity;

    /// <summary>Lays out what has changed in its screen, without waiting for the end of the frame.</summary>
    public void LayOutNow() => Canvas?.LayOut();

    /// <summary>The size that its content would take with all the room in the world.</summary>
    public Vector2 MeasurePreferredSize()
    {
        LayOutNow();
        var size = Content(outerWidth: 100_000);
        Invalidate();
        return size;
    }

    /// <summary>The pixel of a point given in its own units, from its top left corner.</summary>
    public Vector2 ToScreen(Vector2 point)
    {
        LayOutNow();
        return PixelAt(point);
    }

    /// <summary>A pixel in its own units, from its top left corner.</summary>
    public Vector2 ToLocal(Vector2 pixel)
    {
        LayOutNow();
        return Matrix3x2.Invert(CanvasMatrix, out var inverse)
            ? Vector2.Transform(Canvas?.PointAt(pixel) ?? pixel, inverse)
            : Vector2.Zero;
    }

    /// <summary>The <see cref="Position"/> that would put its pivot on a pixel.</summary>
    public Vector2 PositionAt(Vector2 pixel) =>
        Parent is { } parent ? parent.ToLocal(pixel) - parent.ContentShift - Box.Min - Pivot * Box.Size : Position;

    /// <summary>The room its own content needs at this width; none if it has no content of its own.</summary>
    protected virtual Vector2? MeasureContent(float width) =>
        Style.Flow == Flow.None ? null : FlowLayout.Measure(this, width);

    /// <summary>Places the children that flow, in the area inside the padding.</summary>
    private protected virtual void ArrangeFlow(Rect area) => FlowLayout.Arrange(this, area);

    /// <summary>Asks for a new layout: its content has changed size.</summary>
    protected void Invalidate()
    {
        for (var element = this; element is not null; element = element.Parent)
            (element.needsArranging, element.measuredFor) = (true, float.NaN);
    }

    /// <summary>Notices children that came, went or moved, and brings stale styles up to date.</summary>
    internal void Synchronise()
    {
        if (knownVersion != Object.ChildrenVersion && !KnowsItsChildren())
            CollectChildren();
        knownVersion = Object.ChildrenVersion;
        bool hasFlow = Style.Flow != Flow.None;
        foreach (var child in children)
        {
            child.Flows = hasFlow && !child.Style.IsAnchored;
            child.Synchronise();
        }
    }

    internal bool IsSized(int axis) => (axis == 0 ? Style.Width : Style.Height).IsGiven;

    /// <summary>
    /// Whether it fills its row or column across: when told to, or when nothing else gives it a size.
    /// </summary>
    internal bool Stretches(int axis, Alignment alignment) =>
        !IsSized(axis) && (alignment == Alignment.Stretch || measured is null);

    internal float Limit(int axis, float length) =>
        Math.Max(Style.MinSize[axis], Math.Min(length, Style.MaxSize[axis]));

    /// <summary>The size it asks for in a parent with this much room.</summary>
    internal Vector2 Measure(Vector2 room)
    {
        float? given = Style.Width.Within(room.X);
        var content = Content(Limit(0, given ?? room.X));
        return new(Limit(0, given ?? content.X), Limit(1, Style.Height.Within(room.Y) ?? content.Y));
    }

    /// <summary>How high its content is at a width, whatever height it was given.</summary>
    internal float ContentHeight(float width) => Limit(1, Content(width).Y);

    /// <summary>A size with one side forced. Another width can wrap the content, and so change the height.</summary>
    internal Vector2 Resized(Vector2 size, int axis, float length, Vector2 room)
    {
        size[axis] = Limit(axis, length);
        if (axis == 0)
            size.Y = Limit(1, Style.Height.Within(room.Y) ?? Content(size.X).Y);
        return size;
    }

    /// <summary>Takes its place, and answers whether anything inside had to be laid out.</summary>
    internal bool Arrange(Rect box)
    {
        bool hasWork = needsArranging || box.Size != Box.Size;
        (Box, IsPlaced, needsArranging) = (box, true, false);
        if (!hasWork)
            return false;

        var inner = Area.Inside(Style.Padding);
        ArrangeFlow(inner);
        foreach (var child in children)
            if (!child.Flows)
                child.Arrange(child.PlaceByAnchors(child.Style.IsAnchored ? Area : inner));
        return true;
    }

    Vector2 PixelAt(Vector2 point)
    {
        point = Vector2.Transform(point, CanvasMatrix);
        return Canvas?.PixelOf(point) ?? point;
    }

    Rect PlaceByAnchors(Rect parent)
    {
        ref readonly var own = ref Style;
        (var corner, var room) = (parent.Min + own.Inset.Start, parent.Size - own.Inset.Total);
        Vector2 size = Measure(room), span = (own.AnchorMax - own.AnchorMin) * room;
        for (int axis = 0; axis < 2; axis++)
        {
            if (own.AnchorMin[axis] != own.AnchorMax[axis])
                size = Resized(size, axis, span[axis], room);
            else if (Stretches(axis, Alignment.Start))
                size[axis] = Limit(axis, room[axis]);
        }
        return new Rect(corner + own.AnchorMin * room + own.Pivot * (span - size), size);
    }

    Vector2 Content(float outerWidth)
    {
        var padding = Style.Padding.Total;
        if (outerWidth != measuredFor)
            (measured, measuredFor) = (MeasureContent(Math.Max(0, outerWidth - padding.X)), outerWidth);
        return (measured ?? Vector2.Zero) + padding;
    }

    bool KnowsItsChildren()
    {
        int known = 0;
        for (int i = 0; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (child.IsActiveSelf && (known == knownObjects.Count || knownObjects[known++] != child))
                return false;
        }
        return known == knownObjects.Count;
    }

    void CollectChildren()
    {
        knownObjects.Clear();
        children.Clear();
        for (int i = 0; i < Object.Children.Count; i++)
        {
            var child = Object.Children[i];
            if (!child.IsActiveSelf)
                continue;
            knownObjects.Add(child);
            var element = child.Get<Element>() ?? child.Add<Element>();
            if (element is Canvas)
                continue;
            element.MarkStyleStale();
            children.Add(element);
        }
        Invalidate();
    }
}

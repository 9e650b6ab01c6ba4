/*
 * Keeps a box as corner and size, and derives new boxes from it without changing it. Between and
 * Inside hold sizes at zero or more, while the constructors and Grown take negative ones as they
 * come.
 */
namespace Engine.Interface;

/// <summary>An upright rectangle, from its top left corner.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Size)
{
    public Rect(float x, float y, float width, float height) : this(new(x, y), new(width, height)) { }

    public Vector2 Max => Min + Size;
    public Vector2 Center => Min + Size / 2;

    public static Rect Around(Vector2 center, Vector2 size) => new(center - size / 2, size);

    /// <summary>
    /// Corners in the wrong order give an empty size at min, which is how Intersect answers for
    /// boxes that do not meet.
    /// </summary>
    public static Rect Between(Vector2 min, Vector2 max) => new(min, Vector2.Max(max - min, Vector2.Zero));

    /// <summary>
    /// The right and bottom edges are outside, so a point on a shared edge belongs to one neighbour
    /// only.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Min.X && point.Y >= Min.Y && point.X < Max.X && point.Y < Max.Y;

    public bool Overlaps(Rect other) =>
        Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

    public Rect Intersect(Rect other) => Between(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    public Rect Grown(float margin) => new(Min - new Vector2(margin), Size + new Vector2(2 * margin));

    public Rect Inside(Edges edges) => new(Min + edges.Start, Vector2.Max(Size - edges.Total, Vector2.Zero));

    public Rect Moved(float x, float y) => this with { Min = Min + new Vector2(x, y) };

    /// <summary>The smallest upright rectangle around this one after the transform.</summary>
    public Rect Transformed(in Matrix3x2 matrix)
    {
        // Each side adds its absolute reach on both axes: 40 by 10 after a quarter turn becomes 10
        // by 40.
        var extent = Vector2.Abs(new(matrix.M11, matrix.M12)) * Size.X
            + Vector2.Abs(new(matrix.M21, matrix.M22)) * Size.Y;
        return Around(Vector2.Transform(Center, matrix), extent);
    }
}

namespace Engine.Picture;

/// <summary>The lowest and highest corner of something drawn; unlike bounds, it can hold nothing.</summary>
public readonly record struct Box(Vector3 Min, Vector3 Max)
{
    /// <summary>Holds nothing, and adds nothing to another.</summary>
    public static Box Empty => new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    /// <summary>Whether it holds nothing.</summary>
    public bool IsEmpty => Min.X > Max.X;

    /// <summary>Its middle.</summary>
    public Vector3 Center => (Min + Max) / 2;

    /// <summary>From the middle to the highest corner.</summary>
    public Vector3 Half => (Max - Min) / 2;

    /// <summary>Grown to hold a point.</summary>
    public Box With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    /// <summary>Grown to hold another.</summary>
    public Box With(Box other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <summary>One of its corners, from 0 to 7.</summary>
    public Vector3 Corner(int number) =>
        new((number & 1) == 0 ? Min.X : Max.X, (number & 2) == 0 ? Min.Y : Max.Y, (number & 4) == 0 ? Min.Z : Max.Z);

    /// <summary>Metres from a point to its surface; 0 inside.</summary>
    public float DistanceTo(Vector3 point) => Vector3.Distance(point, Vector3.Clamp(point, Min, Max));

    /// <summary>The upright box that holds this one after a move, turn and stretch.</summary>
    public Box Transformed(in Matrix4x4 matrix)
    {
        var center = Vector3.Transform(Center, matrix);
        var half = Half;
        var reach = Vector3.Abs(matrix.X.AsVector3()) * half.X
            + Vector3.Abs(matrix.Y.AsVector3()) * half.Y
            + Vector3.Abs(matrix.Z.AsVector3()) * half.Z;
        return new Box(center - reach, center + reach);
    }
}

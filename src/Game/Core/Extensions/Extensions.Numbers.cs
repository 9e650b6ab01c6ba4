namespace Sunmerra.Core;

// Numbers, vectors and colours. Each gives a changed copy.
public static partial class Extensions
{
    const float SamePointDistance = 1e-5f;

    /// <summary>Whether two paths match point for point, within a distance.</summary>
    public static bool IsCloseToVector3List(
        this IReadOnlyList<Vector3>? first, IReadOnlyList<Vector3>? second, float tolerance) =>
        first is not null
        && first.Count == second?.Count
        && first.Zip(second, Vector3.Distance).All(distance => distance <= tolerance);

    /// <summary>Whether two paths differ by no more than rounding.</summary>
    public static bool IsPointsEqual(this IReadOnlyList<Vector3>? first, IReadOnlyList<Vector3>? second) =>
        first.IsCloseToVector3List(second, SamePointDistance);

    public static Vector3 Abs(this Vector3 vector) => Vector3.Abs(vector);

    public static Vector3 SetX(this Vector3 vector, float x) => vector with { X = x };

    public static Vector3 SetY(this Vector3 vector, float y) => vector with { Y = y };

    public static Vector3 SetZ(this Vector3 vector, float z) => vector with { Z = z };

    public static Color SetA(this Color color, float alpha) => color with { A = alpha };

    // Nothing here calls what follows.

    /// <summary>Whether two numbers lie no further apart than a range.</summary>
    public static bool EqualsRange(this float a, float b, float range) => Maths.IsAbout(a, b, range);

    /// <summary>A value carried over from one range into another, beyond their ends too.</summary>
    public static float Remap(this float value, float from1, float to1, float from2, float to2) =>
        (value - from1) * (to2 - from2) / (to1 - from1) + from2;

    public static Vector2 SetY(this Vector2 vector, float y) => vector with { Y = y };

    public static Vector3 AddY(this Vector3 vector, float y) => vector.SetY(vector.Y + y);

    public static Vector3 Multiply(this Vector3 vector, float factor) => vector * factor;

    public static Vector3 MultiplyX(this Vector3 vector, float factor) => vector.SetX(vector.X * factor);

    public static Vector3 MultiplyY(this Vector3 vector, float factor) => vector.SetY(vector.Y * factor);

    public static Vector3 MultiplyZ(this Vector3 vector, float factor) => vector.SetZ(vector.Z * factor);
}

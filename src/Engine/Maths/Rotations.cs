namespace Engine;

/// <summary>Rotations in degrees. In <c>a * b</c> the rotation b is applied first.</summary>
public static class Rotations
{
    /// <summary>Roll about z, then pitch about x, then yaw about y.</summary>
    public static Quaternion Euler(float pitch, float yaw, float roll) => Quaternion.CreateFromYawPitchRoll(
        yaw * Maths.DegreesToRadians, pitch * Maths.DegreesToRadians, roll * Maths.DegreesToRadians);

    /// <inheritdoc cref="Euler(float, float, float)"/>
    public static Quaternion Euler(Vector3 angles) => Euler(angles.X, angles.Y, angles.Z);

    public static Quaternion Yaw(float degrees) => About(Vector3.UnitY, degrees);

    public static Quaternion About(Vector3 axis, float degrees) =>
        Quaternion.CreateFromAxisAngle(axis.Normalized(), degrees * Maths.DegreesToRadians);

    /// <summary>The rotation without roll that turns z into a direction.</summary>
    public static Quaternion Look(Vector3 forward) => Euler(forward.Pitch(), forward.Yaw(), 0);

    /// <summary>The rotation that turns z into a direction and y as near as it can to another.</summary>
    public static Quaternion Look(Vector3 forward, Vector3 up)
    {
        var level = Look(forward);
        var seen = Quaternion.Conjugate(level).Turn(up);
        return level * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, MathF.Atan2(-seen.X, seen.Y));
    }

    /// <summary>The shortest rotation that turns one direction into another.</summary>
    public static Quaternion FromTo(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to).Normalized();
        return About(axis == Vector3.Zero ? Look(from).Turn(Vector3.UnitY) : axis, Maths.Angle(from, to));
    }

    public static float Angle(Quaternion a, Quaternion b) =>
        2 * MathF.Acos(Math.Min(1, MathF.Abs(Quaternion.Dot(a, b)))) * Maths.RadiansToDegrees;

    public static Vector3 Turn(this Quaternion rotation, Vector3 vector) => Vector3.Transform(vector, rotation);

    /// <summary>Pitch between −90 and 90, yaw and roll between −180 and 180.</summary>
    public static Vector3 ToEuler(this Quaternion rotation)
    {
        var (forward, right) = (rotation.Turn(Vector3.UnitZ), rotation.Turn(Vector3.UnitX));
        var isVertical = MathF.Abs(forward.Y) > 0.999999f;
        return isVertical
            ? new Vector3(forward.Pitch(), Maths.DeltaAngle(90, right.Yaw()), 0)
            : new Vector3(forward.Pitch(), forward.Yaw(),
                MathF.Atan2(right.Y, rotation.Turn(Vector3.UnitY).Y) * Maths.RadiansToDegrees);
    }
}

namespace Engine;

/// <summary>What <see cref="MathF"/> and <see cref="Vector3"/> lack. Angles are degrees.</summary>
public static class Maths
{
    public const float DegreesToRadians = MathF.PI / 180;
    public const float RadiansToDegrees = 180 / MathF.PI;

    public static float Clamp01(float value) => Math.Clamp(value, 0, 1);

    /// <summary>Blends between two values and never beyond them.</summary>
    public static float Lerp(float from, float to, float share) => float.Lerp(from, to, Clamp01(share));

    /// <summary>Where a value lies between two others, from 0 to 1; 0 if they are equal.</summary>
    public static float InverseLerp(float from, float to, float value) =>
        from == to ? 0 : Clamp01((value - from) / (to - from));

    /// <summary>The same as <see cref="InverseLerp"/>, eased in and out.</summary>
    public static float Ramp(float from, float to, float value) => SmoothStep(InverseLerp(from, to, value));

    /// <summary>Eases a share between 0 and 1 in and out.</summary>
    public static float SmoothStep(float share)
    {
        share = Clamp01(share);
        return share * share * (3 - 2 * share);
    }

    /// <summary>Rounds half to even.</summary>
    public static int RoundToInt(float value) => (int)MathF.Round(value);

    public static bool IsAbout(float a, float b, float tolerance = 1e-5f) => MathF.Abs(a - b) <= tolerance;

    /// <summary>Wraps a value into [0, length), also a negative one.</summary>
    public static float Repeat(float value, float length) => value - MathF.Floor(value / length) * length;

    /// <summary>The shortest turn from one angle to another, between −180 and 180.</summary>
    public static float DeltaAngle(float from, float to) => Repeat(to - from + 180, 360) - 180;

    public static float LerpAngle(float from, float to, float share) => from + DeltaAngle(from, to) * Clamp01(share);

    public static float MoveTowards(float from, float to, float most) =>
        MathF.Abs(to - from) <= most ? to : from + MathF.CopySign(most, to - from);

    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float most) =>
        Vector3.Distance(from, to) <= most ? to : from + (to - from).Normalized() * most;

    /// <summary>The share of the remaining way to go in one frame, at a rate that no frame time changes.</summary>
    public static float Approach(float rate, float seconds) => 1 - MathF.Exp(-rate * seconds);

    /// <summary>Follows a target like a critically damped spring, about <paramref name="lag"/> seconds late, and gets there.</summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float lag, float seconds)
    {
        var stiffness = 2 / Math.Max(lag, 1e-4f);
        var decay = MathF.Exp(-stiffness * seconds);
        var drift = (velocity + stiffness * (from - to)) * seconds;
        velocity = (velocity - stiffness * drift) * decay;
        var left = (from - to + drift) * decay;
        return MathF.Abs(left) < 1e-4f ? to : to + left;
    }

    /// <summary>The direction of a vector; zero for one too short to have any.</summary>
    public static Vector3 Normalized(this Vector3 vector) =>
        vector.LengthSquared() > 1e-12f ? Vector3.Normalize(vector) : Vector3.Zero;

    /// <inheritdoc cref="Normalized(Vector3)"/>
    public static Vector2 Normalized(this Vector2 vector) =>
        vector.LengthSquared() > 1e-12f ? Vector2.Normalize(vector) : Vector2.Zero;

    /// <summary>The vector without its height.</summary>
    public static Vector3 Flat(this Vector3 vector) => vector with { Y = 0 };

    /// <summary>The level direction of a vector, or another if it has hardly any.</summary>
    public static Vector3 FlatDirection(this Vector3 vector, Vector3 otherwise = default) =>
        vector.Flat().LengthSquared() > 1e-4f ? Vector3.Normalize(vector.Flat()) : otherwise;

    /// <summary>The heading of a direction: 0 along z, 90 along x.</summary>
    public static float Yaw(this Vector3 direction) => MathF.Atan2(direction.X, direction.Z) * RadiansToDegrees;

    /// <summary>How far a direction looks down.</summary>
    public static float Pitch(this Vector3 direction) =>
        MathF.Atan2(-direction.Y, direction.Flat().Length()) * RadiansToDegrees;

    /// <summary>The angle between two directions, from 0 to 180.</summary>
    public static float Angle(Vector3 a, Vector3 b) =>
        MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)) * RadiansToDegrees;
}

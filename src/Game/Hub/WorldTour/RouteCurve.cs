namespace Sunmerra.Hub;

/// <summary>A quadratic curve between two points of a screen, bowed upwards whichever way it runs.</summary>
public readonly record struct RouteCurve(Vector2 Start, Vector2 Control, Vector2 End)
{
    /// <param name="start">Where it begins.</param>
    /// <param name="end">Where it ends.</param>
    /// <param name="height">How far the control point lies from the middle; the curve rises half as far.</param>
    public static RouteCurve Between(Vector2 start, Vector2 end, float height)
    {
        var along = end - start;
        var side = along.LengthSquared() < 0.001f ? -Vector2.UnitY : Vector2.Normalize(new(along.Y, -along.X));
        return new(start, (start + end) / 2 + (side.Y > 0 ? -side : side) * height, end);
    }

    /// <summary>The point at a share of the way.</summary>
    public Vector2 PointAt(float share) =>
        Vector2.Lerp(Vector2.Lerp(Start, Control, share), Vector2.Lerp(Control, End, share), share);

    /// <summary>The direction of travel in degrees, clockwise from the right.</summary>
    public float HeadingAt(float share)
    {
        var tangent = Vector2.Lerp(Control - Start, End - Control, share);
        return float.RadiansToDegrees(MathF.Atan2(tangent.Y, tangent.X));
    }

    /// <summary>The length of the curve when it is cut into straight pieces.</summary>
    public float Length(int pieces)
    {
        var length = 0f;
        for (var piece = 0f; piece < pieces; piece++)
            length += Vector2.Distance(PointAt(piece / pieces), PointAt((piece + 1) / pieces));
        return length;
    }
}

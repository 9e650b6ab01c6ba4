namespace Engine.Timelines;

/// <summary>Smooth ways through keys of [seconds, x, y, z].</summary>
public static class Keys
{
    /// <summary>The value at a time. It never swings beyond its keys, so wheels on the ground stay on it.</summary>
    public static Vector3 At(ReadOnlySpan<Vector4> keys, float time)
    {
        if (keys.IsEmpty) return Vector3.Zero;
        if (time <= keys[0].X) return ValueOf(keys[0]);
        if (time >= keys[^1].X) return ValueOf(keys[^1]);

        var i = 0;
        while (keys[i + 1].X <= time) i++;
        var span = keys[i + 1].X - keys[i].X;
        var t = (time - keys[i].X) / span;
        return Vector3.Lerp(ValueOf(keys[i]), ValueOf(keys[i + 1]), Maths.SmoothStep(t))
            + (SlopeAt(keys, i) * (1 - t) - SlopeAt(keys, i + 1) * t) * (t * (1 - t) * span);
    }

    /// <summary>Whether each key lies after the one before.</summary>
    public static bool AreInOrder(Vector4[] keys) => keys.Zip(keys.Skip(1)).All(pair => pair.First.X < pair.Second.X);

    static Vector3 ValueOf(Vector4 key) => new(key.Y, key.Z, key.W);

    static Vector3 Rise(Vector4 from, Vector4 to) => (ValueOf(to) - ValueOf(from)) / (to.X - from.X);

    /// <summary>The harmonic mean of the rises on both sides; level where the way turns round or rests.</summary>
    static Vector3 SlopeAt(ReadOnlySpan<Vector4> keys, int i)
    {
        if (i == 0) return Rise(keys[0], keys[1]);
        if (i == keys.Length - 1) return Rise(keys[^2], keys[^1]);

        var (before, after, slope) = (Rise(keys[i - 1], keys[i]), Rise(keys[i], keys[i + 1]), Vector3.Zero);
        for (var axis = 0; axis < 3; axis++)
            if (before[axis] * after[axis] > 0)
                slope[axis] = 2 * before[axis] * after[axis] / (before[axis] + after[axis]);
        return slope;
    }
}

namespace Engine;

/// <summary>A value over time, given by points; level before the first and after the last.</summary>
[Authored]
public sealed class Curve
{
    /// <summary>Time and value of each point, in order of time.</summary>
    public Vector2[] Points { get; init; } = [new(0, 0), new(1, 1)];

    /// <summary>How the value gets from each point to the next.</summary>
    public Ease Ease { get; init; } = Ease.Linear;

    public float At(float time)
    {
        for (var i = 1; i < Points.Length; i++)
        {
            var (from, to) = (Points[i - 1], Points[i]);
            if (time < to.X) return float.Lerp(from.Y, to.Y, Ease.At(Maths.InverseLerp(from.X, to.X, time)));
        }
        return Points.Length > 0 ? Points[^1].Y : 0;
    }
}

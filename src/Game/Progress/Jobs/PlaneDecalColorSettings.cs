namespace Sunmerra.Progress;

/// <summary>The colours that the aircraft wears on one flight.</summary>
[Authored]
public sealed class PlaneDecalColorSettings
{
    /// <summary>The main colour.</summary>
    public Color Color1 { get; init; } = Color.White;

    /// <summary>Whether it blends into the second colour.</summary>
    public bool UseColorBlend { get; init; }

    /// <summary>The second colour.</summary>
    public Color Color2 { get; init; } = Color.White;

    /// <summary>Where the blend lies, 0 to 5.</summary>
    public float ColorLerpT { get; init => field = Math.Clamp(value, 0, 5); }

    /// <summary>Degrees by which the blend is turned.</summary>
    public float Rotation { get; init; }

    /// <summary>The lower and the upper edge of the blend.</summary>
    public Vector2 Smoothstep { get; init; } = new(0, 1);
}

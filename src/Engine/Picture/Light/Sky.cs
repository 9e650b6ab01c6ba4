namespace Engine.Picture;

/// <summary>What lies behind everything, and the light on whatever is <see cref="Outdoors"/>.</summary>
public sealed class Sky : Asset
{
    /// <summary>Straight up.</summary>
    [Authored] public Color Zenith { get; set; } = new(0.27f, 0.52f, 0.86f, 1);

    /// <summary>Some way above the horizon.</summary>
    [Authored] public Color Middle { get; set; } = new(0.40f, 0.66f, 0.93f, 1);

    /// <summary>At the horizon; far things fade into it.</summary>
    [Authored] public Color Horizon { get; set; } = new(0.72f, 0.85f, 0.95f, 1);

    /// <summary>The disc of the sun and the glow around it.</summary>
    [Authored] public Color SunGlow { get; set; } = new(1, 0.96f, 0.86f, 1);

    /// <summary>The lit side of clouds.</summary>
    [Authored] public Color Cloud { get; set; } = new(1, 0.98f, 0.95f, 1);

    /// <summary>Their shaded side.</summary>
    [Authored] public Color CloudShade { get; set; } = new(0.62f, 0.72f, 0.87f, 1);

    /// <summary>How much of the sky overhead is clouded.</summary>
    [Authored(Min = 0, Max = 1)] public float Cover { get; set; } = 0.4f;

    /// <summary>Metres at which far things have mostly faded into the horizon.</summary>
    [Authored(Min = 1)] public float Visibility { get; set; } = 4200;

    /// <summary>The light under this sky.</summary>
    [Authored]
    public Ambience Ambience { get; set; } = new()
    {
        SunDirection = new(-0.62f, 0.58f, 0.42f),
        Sun = new(2.3f, 2.0f, 1.6f),
        Above = new(0.62f, 0.76f, 0.98f),
        Below = new(0.34f, 0.36f, 0.34f),
        Sides = new(0.55f, 0.62f, 0.72f),
        Front = new(0.55f, 0.62f, 0.72f),
        Back = new(0.55f, 0.62f, 0.72f),
        Rim = new(0.1f),
        Exposure = 0.56f,
    };

    /// <summary>Multiplies what carries its own light outdoors, such as modelled clouds.</summary>
    [Authored] public Vector3 Glow { get; set; } = Vector3.One;

    /// <summary>The light that it makes in a room with windows, for those who swap skies.</summary>
    [Authored] public Mood? Mood { get; set; }
}

namespace Engine.Picture;

/// <summary>A small light that shines in all directions and casts no shadows. The nearest four count.</summary>
public sealed class Lamp : Component
{
    /// <summary>As many as the shaders can take.</summary>
    public const int MostAtOnce = 4;

    /// <summary>The colour of its light.</summary>
    [Authored] public Color Color { get; set; } = new(1, 0.86f, 0.66f, 1);

    /// <summary>How bright it is up close; 1 is about a lit room.</summary>
    [Authored(Min = 0)] public float Intensity { get; set; } = 1;

    /// <summary>Metres at which its light ends.</summary>
    [Authored(Min = 0.01f)] public float Range { get; set; } = 3;

    protected override void OnEnable() => World.Local<Stage>().Lamps.Add(this);

    protected override void OnDisable() => World.Local<Stage>().Lamps.Remove(this);
}

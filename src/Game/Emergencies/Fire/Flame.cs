using Engine.Picture;

namespace Sunmerra.Emergencies;

/// <summary>Makes a flame dance. Its glow and its light shrink with its object.</summary>
public sealed class Flame : Component
{
    /// <summary>Flickers a second, roughly.</summary>
    [Authored(Min = 0)] float speed = 5;

    /// <summary>The share by which it stretches.</summary>
    [Authored(Min = 0, Max = 1)] float stretch = 0.3f;

    /// <summary>Degrees a second by which it twists.</summary>
    [Authored] float twist = 170;

    /// <summary>What it lights the cabin with, if anything.</summary>
    [Authored] Lamp? lamp;

    [Child] SceneObject tongues = null!;
    [Child] Particles glow = null!;

    float fullGlow, fullLight;

    protected override void OnCreate() => (fullGlow, fullLight) = (glow.Size, lamp?.Intensity ?? 0);

    protected override void Step()
    {
        // Neighbours dance out of step, since each begins at a place of its own in the noise.
        float time = Clock.Time + Object.Id % 97, size = Object.WorldScale.Y;
        float flicker = stretch * Noise.Perlin(time * speed);
        tongues.LocalScale = new(1 - flicker / 2, 1 + flicker, 1 - flicker / 2);
        tongues.LocalEuler = new(0, time * twist % 360, 0);
        glow.Size = fullGlow * size;
        lamp?.Intensity = fullLight * size * (1 + flicker);
    }
}

using Engine.Picture;

namespace Sunmerra.Emergencies;

/// <summary>Makes a flame dance. All of it, and the light that it gives, shrinks with its object.</summary>
public sealed class Flame : Component
{
    /// <summary>How wide a tongue is for its height.</summary>
    const float Slimness = 0.76f;

    /// <summary>Flickers a second, roughly.</summary>
    [Authored(Min = 0)] float speed = 5;

    /// <summary>The share by which it stretches.</summary>
    [Authored(Min = 0, Max = 1)] float stretch = 0.25f;

    /// <summary>The share by which its light goes up and down.</summary>
    [Authored(Min = 0, Max = 1)] float flicker = 0.7f;

    /// <summary>What it lights the cabin with, if anything.</summary>
    [Authored] Lamp? lamp;

    [Child] Particles tongues = null!;
    [Child] Particles glow = null!;

    float fullLight;

    protected override void OnCreate() => fullLight = lamp?.Intensity ?? 0;

    protected override void Step()
    {
        // Neighbours dance out of step, since each begins at a place of its own in the noise.
        float leap = Noise.Perlin((Clock.Time + Object.Id % 97) * speed), size = Object.WorldScale.Y;
        tongues.Stretch = size * new Vector3(Slimness - stretch * leap / 2, 1 + stretch * leap, 1);
        glow.Stretch = new(size);
        lamp?.Intensity = fullLight * size * (1 + flicker * leap);
    }
}

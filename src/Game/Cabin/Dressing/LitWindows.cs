using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Lights the aircraft's windows, as they are seen from outside, by night.</summary>
public sealed class LitWindows : Component
{
    /// <summary>The sky under which they are lit.</summary>
    [Authored] Sky nightSky = null!;

    /// <summary>What they wear, and its two looks.</summary>
    [Authored] Material windows = null!, dark = null!, lit = null!;

    protected override void OnStart() =>
        windows.CopyFrom(World.All<Lighting>().Any(lighting => lighting.Sky == nightSky) ? lit : dark);
}

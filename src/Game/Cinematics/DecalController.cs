using Engine.Picture;
using Sunmerra.Progress;

namespace Sunmerra.Cinematics;

/// <summary>Paints the aircraft with the employer's logo and the current level's colours.</summary>
public sealed class DecalController : Component
{
    /// <summary>Gets the logo. It has colours of its own, so it is not the material that gets the level's.</summary>
    [Authored] Material logo = null!;

    /// <summary>Gets the colours: the first on all that wears it, the blend wherever a decal shows it.</summary>
    [Authored] Material livery = null!;

    /// <summary>Paints it anew.</summary>
    public void Init()
    {
        if (DataManager.InstanceIfExists is not { } data) return;

        logo.Texture = data.GetCurrentAirlineLogo() ?? logo.Texture;
        if (data.TryGetCurrentLevelDecalSettings(out var colors))
            (livery.Color, livery.Gradient) = (colors.Color1, BlendOf(colors));
    }

    protected override void OnStart() => Init();

    static ColorRamp? BlendOf(PlaneDecalColorSettings colors) => !colors.UseColorBlend ? null : new ColorRamp
    {
        Color = colors.Color2, Strength = colors.ColorLerpT, Rotation = colors.Rotation, Range = colors.Smoothstep,
    };
}

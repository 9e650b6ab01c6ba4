using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Cinematics;

/// <summary>Gives a cinematic the sky that the player has just seen through the cabin's windows.</summary>
public sealed class CabinSky : Component
{
    /// <summary>The lightings that take the sky.</summary>
    [Authored] Lighting[] lightings = [];

    protected override void OnCreate()
    {
        if (World.First<LevelSkyboxRandomizer>() is not { } cabin) return;
        foreach (var lighting in lightings) lighting.Sky = cabin.Sky;
    }
}

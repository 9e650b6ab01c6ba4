using Engine.Picture;
using Sunmerra.Cabin;

namespace Sunmerra.Cinematics;

/// <summary>Gives a cinematic the sky that the player has just seen through the cabin's windows.</summary>
public sealed class CabinSky : Component
{
    /// <summary>The lightings that take the sky.</summary>
    [Authored] Lighting[] lightings = [];

    /// <summary>The sky under which the aircraft's windows are lit.</summary>
    [Authored] Sky nightSky = null!;

    /// <summary>What the windows wear, and their two looks.</summary>
    [Authored] Material windows = null!, darkWindows = null!, litWindows = null!;

    protected override void OnCreate()
    {
        if (World.First<LevelSkyboxRandomizer>() is not { } cabin) return;
        foreach (var lighting in lightings) lighting.Sky = cabin.Sky;
        windows.CopyFrom(cabin.Sky == nightSky ? litWindows : darkWindows);
    }
}

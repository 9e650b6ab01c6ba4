using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Names the light and the camera with which pictures of a scene are taken. No scene here has one.</summary>
public sealed class ScreenshotLightControl : Component
{
    [Authored] public Lamp WhiteLight { get; private set; } = null!;

    [Authored] public Camera ScreenshotCamera { get; private set; } = null!;
}

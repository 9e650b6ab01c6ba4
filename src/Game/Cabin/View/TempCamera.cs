using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>
/// A stand-by camera for a scene that is opened alone. It gives way when there is another. No scene here has one.
/// </summary>
public sealed class TempCamera : Component
{
    protected override void OnCreate()
    {
        if (World.All<Camera>().Exists(camera => camera.ShowsOnScreen && camera.Object != Object)) Object.Destroy();
    }
}

using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Holds the field of view of the player's camera, for the volumes that change it.</summary>
public sealed class CameraFovControl : Component
{
    const float StartFov = 75;

    [Child(".")] Camera virtualCamera = null!;

    /// <summary>That of the player's camera, while there is one.</summary>
    public static CameraFovControl? Current => World.First<CameraFovControl>(includeInactive: true);

    /// <summary>
    /// Sets the field of view, in degrees across a picture of 4 to 3. Wider windows see more to the sides.
    /// </summary>
    public void OnFovChangeRequest(float request) =>
        virtualCamera.FieldOfView =
            2 * Maths.RadiansToDegrees * MathF.Atan(MathF.Tan(request / 2 * Maths.DegreesToRadians) * 3 / 4);

    protected override void OnStart() => OnFovChangeRequest(StartFov);
}

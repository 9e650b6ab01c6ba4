using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Holds the field of view of the player's camera, for the volumes that change it.</summary>
public sealed class CameraFovControl : Component
{
    const float StartFov = 75;

    /// <summary>Beyond this, a wider window shows more to the sides and a little less above and below.</summary>
    const float UsualAspect = 16f / 9;

    float requested = StartFov;
    float screenAspect;

    [Child(".")] Camera virtualCamera = null!;

    /// <summary>That of the player's camera, while there is one.</summary>
    public static CameraFovControl? Current => World.First<CameraFovControl>(includeInactive: true);

    /// <summary>Sets the field of view, in degrees across a picture of 3 to 2.</summary>
    public void OnFovChangeRequest(float request)
    {
        (requested, screenAspect) = (request, Camera.ScreenAspect);
        var spread = MathF.Tan(request / 2 * Maths.DegreesToRadians) * 2 / 3;
        if (screenAspect > UsualAspect) spread *= MathF.Sqrt(UsualAspect / screenAspect);
        virtualCamera.FieldOfView = 2 * Maths.RadiansToDegrees * MathF.Atan(spread);
    }

    protected override void OnStart() => OnFovChangeRequest(StartFov);

    protected override void Step()
    {
        if (screenAspect != Camera.ScreenAspect) OnFovChangeRequest(requested);
    }
}

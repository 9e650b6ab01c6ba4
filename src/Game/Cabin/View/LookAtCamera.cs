using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Turns a sign about the upright axis towards a camera. No scene here has one.</summary>
public sealed class LookAtCamera : Component
{
    /// <summary>The camera to face.</summary>
    [Authored] Camera? targetCamera;

    /// <summary>Whether it faces the main camera while it has none of its own.</summary>
    [Authored] bool useMainCamera = true;

    /// <summary>Whether it turns its back instead.</summary>
    [Authored] bool invertForward;

    /// <summary>Off to turn in the late step, when the camera has moved.</summary>
    [Authored] bool lookOnUpdate = true;

    protected override void Step()
    {
        if (lookOnUpdate) LookAtTarget();
    }

    protected override void LateStep()
    {
        if (!lookOnUpdate) LookAtTarget();
    }

    void LookAtTarget()
    {
        var camera = targetCamera.IfAlive() ?? (useMainCamera ? Camera.Main : null);
        if (camera is null) return;

        var direction = (camera.Object.Position - Object.Position).Flat();
        if (direction.LengthSquared() >= 1e-10f)
            Object.Rotation = Rotations.Look(invertForward ? -direction : direction);
    }
}

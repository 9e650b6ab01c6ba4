using Engine.Picture;

namespace Sunmerra.Core;

/// <summary>Has the driver build its shaders ahead. Each child is drawn in a way that the bare cabin is not.</summary>
public sealed class ShaderWarmupService : WarmupService
{
    /// <summary>Metres in front of the eye: near enough that no wall hides it.</summary>
    [Authored(Min = 0.1f)] float distance = 0.4f;

    protected override void Prepare(SceneObject specimen)
    {
        if (Camera.Main?.Object is { } eye)
            (specimen.Position, specimen.Rotation) = (eye.Position + eye.Forward * distance, eye.Rotation);
    }
}

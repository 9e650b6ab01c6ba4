using Engine.Picture;

namespace Sunmerra.Core;

/// <summary>
/// Has the driver build all shaders ahead, a share of them with each child. The children are drawn in ways that the
/// bare cabin is not, which also brings their meshes and pictures to the graphics card.
/// </summary>
public sealed class ShaderWarmupService : WarmupService
{
    /// <summary>Metres in front of the eye: near enough that no wall hides it.</summary>
    [Authored(Min = 0.1f)] float distance = 0.4f;

    /// <summary>Asks for this share of all shaders to be compiled with the next frame that is drawn.</summary>
    public static void WarmUpTo(float share) => World.Local<Stage>().WarmShare = share;

    protected override void Prepare(SceneObject specimen)
    {
        WarmUpTo((specimen.SiblingIndex + 1f) / Object.Children.Count);
        if (Camera.Main?.Object is { } eye)
            (specimen.Position, specimen.Rotation) = (eye.Position + eye.Forward * distance, eye.Rotation);
    }
}

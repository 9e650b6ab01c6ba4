namespace Sunmerra.PlayerBody;

/// <summary>Marks the head of the player's model, and tells the photo camera of it.</summary>
public sealed class CameraHeadBone : Component
{
    protected override void OnEnable() => CameraFrameCapture.Instance.RegisterHeadBone(Object);
}

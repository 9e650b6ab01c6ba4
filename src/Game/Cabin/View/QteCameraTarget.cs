namespace Sunmerra.Cabin;

/// <summary>Marks the pose from which the safety briefing is seen.</summary>
public sealed class QteCameraTarget : Component
{
    protected override void OnCreate() => ObjectManager.Instance.RegisterQteCameraTarget(this);

    protected override void OnDestroy() => ObjectManager.InstanceIfExists?.UnregisterQteCameraTarget(this);
}

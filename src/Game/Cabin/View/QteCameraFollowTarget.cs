using Engine.Picture;

namespace Sunmerra.Cabin;

/// <summary>Takes the view out of the player's head, with a camera of its own that is otherwise off.</summary>
public sealed class QteCameraFollowTarget : Component
{
    [Child(".")] Camera lens = null!;

    /// <summary>Looks from another object's pose until the scope ends.</summary>
    public void Visit(SceneObject pose, Scope scope)
    {
        var home = (Object.LocalPosition, Object.LocalRotation);
        Object.SetPose(pose.Position, pose.Rotation);
        lens.Enabled = true;
        scope.Add(() => (Object.LocalPosition, Object.LocalRotation) = home);
        scope.Add(() => lens.Enabled = false);
    }

    protected override void OnCreate() => ObjectManager.Instance.RegisterQteCameraFollowTarget(this);

    protected override void OnDestroy() => ObjectManager.InstanceIfExists?.UnregisterQteCameraFollowTarget(this);
}

/// <summary>Marks the pose from which the safety briefing is seen.</summary>
public sealed class QteCameraTarget : Component
{
    protected override void OnCreate() => ObjectManager.Instance.RegisterQteCameraTarget(this);

    protected override void OnDestroy() => ObjectManager.InstanceIfExists?.UnregisterQteCameraTarget(this);
}

using Engine.Bodies;
using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A place that ends a <see cref="WaitUISelection"/> when the player walks into it.</summary>
public class TaskTriggerObject : Component
{
    /// <summary>The place. It has to reach the height of the player's eyes.</summary>
    [Child(".")] Shape volume = null!;

    bool wasInside;

    /// <summary>The player has come in.</summary>
    public virtual void OnTriggeredEnter() => WaitUISelection.CompleteTask();

    /// <summary>The player has left.</summary>
    public virtual void OnTriggeredExit() { }

    /// <summary>The player is inside; called every frame. Being here before the task counts too.</summary>
    public virtual void OnTriggered() => WaitUISelection.CompleteTask();

    // Whoever stands here already when the task begins need not step out and in again.
    protected override void OnEnable() =>
        EventManager.Subscribe<TaskStart>(Consts.EventNames.TaskStart, _ => wasInside = false, WhileEnabled);

    // The player's body is on no layer that triggers would notice.
    protected override void Step()
    {
        var isInside = ObjectManager.InstanceIfExists?.FirstPersonController is { } player
            && volume.Bounds.Contains(player.CameraFollowTarget.Position);
        if (isInside && !wasInside) OnTriggeredEnter();
        else if (isInside) OnTriggered();
        else if (wasInside) OnTriggeredExit();
        wasInside = isInside;
    }
}

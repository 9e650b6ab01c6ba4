using Engine.Bodies;
using Engine.Interface;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A place that ends a <see cref="WaitUISelection"/> when the player walks into it.</summary>
public class TaskTriggerObject : Component
{
    /// <summary>The place. It has to reach the height of the player's eyes.</summary>
    [Child(".")] Shape volume = null!;

    /// <summary>Leads there during the wait.</summary>
    [Child(".")] Marker marker = null!;

    /// <summary>The wait that it ends. At other times it does nothing, so that no other wait ends here.</summary>
    [Authored] WaitUISelection task = null!;

    bool wasInside;

    /// <summary>The player has come in, or stood here already when the wait began.</summary>
    public virtual void OnTriggeredEnter() => WaitUISelection.CompleteTask();

    /// <summary>The player has left.</summary>
    public virtual void OnTriggeredExit() { }

    /// <summary>The player is inside; called every frame.</summary>
    public virtual void OnTriggered() { }

    protected override void OnCreate() => marker.Enabled = false;

    // The player's body is on no layer that triggers would notice.
    protected override void Step()
    {
        marker.Enabled = task.IsWaiting;
        var isInside = task.IsWaiting && ObjectManager.Instance.FirstPersonController is { } player
            && volume.Bounds.Contains(player.CameraFollowTarget.Position);
        if (isInside && !wasInside) OnTriggeredEnter();
        else if (isInside) OnTriggered();
        else if (wasInside) OnTriggeredExit();
        wasInside = isInside;
    }
}

using Engine.Bodies;
using Sunmerra.Core;

namespace Sunmerra.Tasks;

/// <summary>A place whose trigger volume ends a <see cref="WaitUISelection"/> when the player walks into it.</summary>
public class TaskTriggerObject : Component
{
    /// <summary>The place; a trigger.</summary>
    [Child(".")] Shape volume = null!;

    /// <summary>The player has come in.</summary>
    public virtual void OnTriggeredEnter() => WaitUISelection.CompleteTask();

    /// <summary>The player has left.</summary>
    public virtual void OnTriggeredExit() { }

    /// <summary>The player is inside; called every frame.</summary>
    public virtual void OnTriggered() { }

    protected override void OnCreate()
    {
        volume.Entered += visitor => ForPlayer(visitor)?.OnTriggeredEnter();
        volume.Stayed += visitor => ForPlayer(visitor)?.OnTriggered();
        volume.Exited += visitor => ForPlayer(visitor)?.OnTriggeredExit();
    }

    TaskTriggerObject? ForPlayer(Shape visitor) => Enabled && visitor.Object.Tag == Consts.Tags.Player ? this : null;
}

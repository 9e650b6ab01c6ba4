namespace Sunmerra.Tasks;

/// <summary>A place that ends a <see cref="WaitUISelection"/>: wire a trigger volume's events to it.</summary>
public class TaskTriggerObject : Component
{
    /// <summary>The player has come in.</summary>
    public virtual void OnTriggeredEnter() => WaitUISelection.CompleteTask();

    /// <summary>The player has left.</summary>
    public virtual void OnTriggeredExit() { }

    /// <summary>The player is inside.</summary>
    public virtual void OnTriggered() { }
}

using Engine.Bodies;

namespace Sunmerra.Cabin;

/// <summary>A volume that wants to know when a body with a <see cref="TriggerControl"/> passes through it.</summary>
public interface ITriggerable
{
    void OnTriggeredEnter(object? sender);

    void OnTriggeredExit();

    /// <summary>Called on every step of the bodies while it is inside.</summary>
    void OnTriggered();
}

/// <summary>Tells the volumes that its body enters, stays in and leaves.</summary>
public sealed class TriggerControl : Component
{
    [Child(".")] Shape body = null!;

    protected override void OnEnable()
    {
        body.Entered += OnEntered;
        body.Stayed += OnStayed;
        body.Exited += OnExited;
    }

    protected override void OnDisable()
    {
        body.Entered -= OnEntered;
        body.Stayed -= OnStayed;
        body.Exited -= OnExited;
    }

    static void OnEntered(Shape volume) => volume.Object.Get<ITriggerable>()?.OnTriggeredEnter(null);

    static void OnStayed(Shape volume) => volume.Object.Get<ITriggerable>()?.OnTriggered();

    static void OnExited(Shape volume) => volume.Object.Get<ITriggerable>()?.OnTriggeredExit();
}

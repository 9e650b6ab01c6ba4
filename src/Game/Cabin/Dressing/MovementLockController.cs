namespace Sunmerra.Cabin;

/// <summary>
/// A threshold at an end of the aisle, for cabins without zones. On the trigger beside it, and on the aisle's side of
/// it, the player keeps to the rail. No scene here has one.
/// </summary>
public sealed class MovementLockController : Component, ITriggerable
{
    /// <summary>Whether it is at the aisle's front end.</summary>
    [Authored] bool front;

    static PlayerWalk? Feet => ObjectManager.Instance.FirstPersonController?.Object.Get<PlayerWalk>();

    public void OnTriggeredEnter(object? sender) => Feet?.LockedX = true;

    public void OnTriggered()
    {
    }

    public void OnTriggeredExit()
    {
        if (Feet is not { } feet) return;
        bool isBehind = feet.Object.Position.Z < Object.Position.Z;
        feet.LockedX = front ? isBehind : !isBehind;
    }
}

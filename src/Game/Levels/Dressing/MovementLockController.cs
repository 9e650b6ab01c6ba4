using Engine.Bodies;
using Sunmerra.Interaction;

namespace Sunmerra.Levels;

/// <summary>A threshold at an end of the aisle, for cabins without zones: behind it the player keeps to the rail.</summary>
public sealed class MovementLockController : Component
{
    /// <summary>The trigger.</summary>
    [Authored] Shape volume = null!;

    /// <summary>Whether it is at the aisle's front end.</summary>
    [Authored] bool front;

    protected override void OnCreate()
    {
        volume.Entered += other => other.Object.Get<PlayerWalk>()?.LockedX = true;
        volume.Exited += other =>
            other.Object.Get<PlayerWalk>()?.LockedX = other.Object.Position.Z < Object.Position.Z == front;
    }
}

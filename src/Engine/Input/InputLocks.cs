namespace Engine;

/// <summary>What can be taken away from the player.</summary>
[Flags]
public enum Controls
{
    None = 0,
    Hands = 1,
    Eyes = 2,
    Feet = 4,

    /// <summary>The mouse is needed as a pointer, so it is not captured.</summary>
    Pointer = 8,

    Body = Hands | Eyes | Feet,
    All = Body | Pointer,
}

/// <summary>The one lock set. Each owner holds its own lock; one held by a destroyed entity is gone.</summary>
public static class InputLocks
{
    /// <summary>All that anybody has locked.</summary>
    public static Controls Locked
    {
        get
        {
            var locked = Controls.None;
            foreach (var (owner, controls) in Held)
            {
                if (owner is Entity { IsDestroyed: true }) Held.Remove(owner);
                else locked |= controls;
            }
            return locked;
        }
    }

    /// <summary>Who holds what; for finding out why the player cannot move.</summary>
    public static IReadOnlyDictionary<object, Controls> Holders => Held;

    static Table Held => World.Local<Table>();

    /// <summary>Sets what an owner locks, in place of what it locked before.</summary>
    public static void Take(object owner, Controls controls) => Held[owner] = controls;

    /// <summary>Locks until the scope is disposed.</summary>
    public static void Hold(Scope scope, Controls controls)
    {
        var owner = new object();
        Take(owner, controls);
        scope.Add(() => Release(owner));
    }

    public static void Release(object owner) => Held.Remove(owner);

    /// <summary>Whether any of these is locked.</summary>
    public static bool IsLocked(Controls controls) => (Locked & controls) != 0;

    sealed class Table : Dictionary<object, Controls>;
}

namespace Sunmerra.Core;

/// <summary>A component of which one instance per world is known to all other code.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    /// <summary>The instance, for code that cannot work without it. Throws when there is none.</summary>
    public static T Instance =>
        InstanceIfExists ?? throw new InvalidOperationException($"No {typeof(T).Name} exists in the loaded scenes.");

    /// <summary>
    /// The instance, or null while there is none: for tear-down, and for scenes that may lack it. Anywhere else a missing
    /// manager would lose a point or a payment without a word.
    /// </summary>
    public static T? InstanceIfExists =>
        World.Local<Registration>().Instance is { } instance && instance.IsAlive() ? instance : null;

    /// <summary>Whether this is the registered instance, and not a second copy.</summary>
    protected bool IsInstance => ReferenceEquals(InstanceIfExists, this);

    /// <summary>Becomes the instance, unless another already is.</summary>
    private protected bool TryRegister()
    {
        if (InstanceIfExists is null)
            Register();
        return IsInstance;
    }

    /// <summary>Becomes the instance, in place of any other.</summary>
    private protected void Register() => World.Local<Registration>().Instance = (T)this;

    sealed class Registration
    {
        public T? Instance { get; set; }
    }
}

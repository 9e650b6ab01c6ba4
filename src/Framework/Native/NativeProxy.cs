namespace Tervani.Native;

/// <summary>
/// A listener that is handed to the native side, which calls its public methods by name. They always run on the
/// thread that made the listener, so they may touch the world.
/// </summary>
/// <param name="interfaceName">The native interface that the listener stands for.</param>
public abstract class NativeProxy(string interfaceName)
{
    readonly SynchronizationContext home = SynchronizationContext.Current!;
    readonly int homeThread = Environment.CurrentManagedThreadId;

    /// <summary>For the native side, on any thread: calls one of the listener's methods.</summary>
    public void Invoke(string method, params ReadOnlySpan<object?> arguments)
    {
        var given = arguments.ToArray();
        if (Environment.CurrentManagedThreadId == homeThread) ByName.Call(this, method, given);
        else home.Post(_ => ByName.Call(this, method, given), null);
    }

    // Nothing here calls what follows.

    public string InterfaceName => interfaceName;
}

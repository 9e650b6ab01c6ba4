namespace Platform.Device;

/// <summary>
/// Plays the phone's main looper, its thread and that thread's handler of uncaught exceptions, all in one: the only
/// reason to ask for them is to crash the app on purpose.
/// </summary>
[NativeClass("android.os.Looper")]
public sealed class MainLooper : INativeClass
{
    /// <summary>For a crash reporter: the app is going down, with this message.</summary>
    public event Action<string>? Crashed;

    public MainLooper GetMainLooper() => this;

    public MainLooper GetThread() => this;

    public MainLooper GetUncaughtExceptionHandler() => this;

    public void UncaughtException(MainLooper thread, NativeException exception)
    {
        Log.Error($"Uncaught exception on the main thread: {exception.Message}");
        Crashed?.Invoke(exception.Message);
        World.Current.Quit();
    }
}

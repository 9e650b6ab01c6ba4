using Platform.Device;

namespace Platform.Vendors;

/// <summary>The phone's main loop and its thread in one: the way to the handler of uncaught errors.</summary>
[NativeClass("android.os.Looper")]
public sealed class MainLooper : INativeClass
{
    public MainLooper GetMainLooper() => this;

    public MainLooper GetThread() => this;

    public CrashReporter GetUncaughtExceptionHandler() => World.Local<CrashReporter>();
}

/// <summary>An error on the phone's side.</summary>
[NativeClass("java.lang.Exception")]
public sealed record Throwable(string Message) : INativeClass;

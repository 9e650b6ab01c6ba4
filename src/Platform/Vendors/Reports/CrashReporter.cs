using Platform.Device;

namespace Platform.Vendors;

/// <summary>Plays the crash reporter: with consent, every error that nobody caught goes into the journal.</summary>
[NativeClass("com.tervani.sdk.firebase.FCrashlytics")]
public sealed class CrashReporter : StandIn
{
    readonly ConsentGate gate = new();
    readonly OrderedDictionary<string, object?> keys = [];

    /// <summary>A component that fails does so in every frame; one report of it is enough.</summary>
    readonly HashSet<string> reported = [];

    public CrashReporter() : base("crashes")
    {
        World.Current.Logged += OnLogged;
        World.Local<MainLooper>().Crashed += message => Report("crash", message, null);
    }

    public void SetCrashlyticsCollectionEnabled(bool isEnabled) => gate.Decide(isEnabled);

    public void SetCustomKey(string key, object value) => keys[key] = value;

    public void SetUserId(string id) => keys["user"] = id;

    public void LogMessage(string message) => gate.Pass(() => Record("log", message));

    public void ReportException(string message) => Report("exception", message, null);

    void OnLogged(LogEntry entry)
    {
        if (entry.StackTrace is { } trace && reported.Add(trace)) Report("uncaught", entry.Message, trace);
    }

    void Report(string kind, string message, string? stackTrace)
    {
        var data = keys.ToList();
        if (stackTrace is not null) data.Add(new("stackTrace", stackTrace));
        gate.Pass(() => Record(kind, message, data));
    }
}

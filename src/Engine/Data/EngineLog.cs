namespace Engine;

/// <summary>The lines that the engine itself writes. They begin with its name, by which the log can be filtered.</summary>
static class EngineLog
{
    const string Name = "Engine: ";

    public static void Debug(string message) => Log.Debug(Name + message);

    public static void Info(string message) => Log.Info(Name + message);

    public static void Warning(string message) => Log.Warning(Name + message);

    public static void Error(string message) => Log.Error(Name + message);

    public static void Exception(Exception failure, string context = "Unhandled failure") =>
        Log.Exception(failure, Name + context);
}

namespace Engine;

public enum Severity { Debug, Info, Warning, Error }

/// <summary>One line of the log, with the stack trace of an exception where there was one.</summary>
public sealed record LogEntry(Severity Severity, string Message, string? StackTrace = null)
{
    public override string ToString() => $"{Severity}: {Message}{(StackTrace is null ? "" : "\n")}{StackTrace}";
}

/// <summary>The one log. Hosts and tests listen through <see cref="World.Logged"/>.</summary>
public static class Log
{
    public static void Debug(string message) => Write(new LogEntry(Severity.Debug, message));

    public static void Info(string message) => Write(new LogEntry(Severity.Info, message));

    public static void Warning(string message) => Write(new LogEntry(Severity.Warning, message));

    public static void Error(string message) => Write(new LogEntry(Severity.Error, message));

    public static void Exception(Exception failure, string context) =>
        Write(new LogEntry(Severity.Error, $"{context}: {failure.Message}", failure.ToString()));

    /// <summary>Makes a call whose failure must be logged and go no further.</summary>
    public static void Guard(Action? call)
    {
        try { call?.Invoke(); }
        catch (Exception failure) { EngineLog.Exception(failure); }
    }

    static void Write(LogEntry entry)
    {
        if (World.CurrentOrNone is { } world) world.Announce(entry);
        else if (entry.Severity >= Severity.Warning) Console.Error.WriteLine(entry);
    }
}

namespace Tervani.FilteredLogger;

/// <summary>Writes to the engine's log.</summary>
[FormerlyKnownAs("Tervani.FilteredLogger.Output.OrinOutput")]
public sealed class OrinOutput : ILoggerOutput
{
    public void Log(object? message, uint priority, Severity severity, Entity? context = null) =>
        Write(message, severity);

    /// <summary>The engine's log belongs to the main thread, so a worker's line gets there in the next frame.</summary>
    internal static void Write(object? message, Severity severity)
    {
        Action<string>? write = severity switch
        {
            Severity.Info => Engine.Log.Info,
            Severity.Warning => Engine.Log.Warning,
            Severity.Error => Engine.Log.Error,
            _ => null,
        };
        if (write is null) return;
        var text = message?.ToString() ?? JsonProperty.NullText;
        if (!ThreadUtility.IsMainThread && Surroundings.CurrentOrNone is { } home) home.Queue.Add(() => write(text));
        else write(text);
    }
}

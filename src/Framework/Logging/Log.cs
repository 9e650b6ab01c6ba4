using Tervani.FilteredLogger;
using Level = Tervani.FilteredLogger.Severity;

namespace Tervani;

/// <summary>
/// The framework's log, for any thread. The section "logger" says which lines pass; only those are put into words.
/// A message may be a function that returns the text.
/// </summary>
public static class Log
{
    public const uint DefaultPriority = 0;

    /// <summary>Whether category rules apply, at the price of a look at the call stack for each line.</summary>
    public static bool AutogenerateCategories
    {
        get => Logger?.AutogenerateCategories == true;
        set => Logger?.AutogenerateCategories = value;
    }

    internal static Logger? Logger => Surroundings.CurrentOrNone is { } surroundings
        ? surroundings.Logger ?? Build(surroundings)
        : null;

    /// <summary>Whether such a line would pass a configuration; without one, the configuration in charge.</summary>
    public static bool CanDisplayLog(
        Level severity, uint priority = DefaultPriority, ILoggerOutputConfig? config = null) =>
        Logger?.CanDisplayLog(config, priority, severity) != false;

    public static void Info(object? message, uint priority = DefaultPriority, Entity? context = null) =>
        Write(Level.Info, message, priority, context);

    public static void Warning(object? message, uint priority = DefaultPriority, Entity? context = null) =>
        Write(Level.Warning, message, priority, context);

    public static void Error(object? message, uint priority = DefaultPriority, Entity? context = null) =>
        Write(Level.Error, message, priority, context);

    public static void InfoFormat(string format, params object?[] arguments) =>
        InfoFormat(DefaultPriority, null, format, arguments);

    public static void WarningFormat(string format, params object?[] arguments) =>
        WarningFormat(DefaultPriority, null, format, arguments);

    public static void ErrorFormat(string format, params object?[] arguments) =>
        ErrorFormat(DefaultPriority, null, format, arguments);

    public static void InfoFormat(uint priority, Entity? context, string format, params object?[] arguments) =>
        Info(() => string.Format(format, arguments), priority, context);

    public static void WarningFormat(uint priority, Entity? context, string format, params object?[] arguments) =>
        Warning(() => string.Format(format, arguments), priority, context);

    public static void ErrorFormat(uint priority, Entity? context, string format, params object?[] arguments) =>
        Error(() => string.Format(format, arguments), priority, context);

    /// <summary>Builds the logger now, for workers that are about to start: they cannot.</summary>
    internal static void Prepare() => _ = Logger;

    static Logger? Build(Surroundings surroundings)
    {
        if (surroundings.IsBuildingLogger || !ThreadUtility.IsMainThread || ConfigTools.IsLoading) return null;
        surroundings.IsBuildingLogger = true;
        try { return surroundings.Logger = new Logger(ReflectionUtility.CreateAll<ILoggerOutputConfigLoader>()); }
        finally { surroundings.IsBuildingLogger = false; }
    }

    static void Write(Level severity, object? message, uint priority, Entity? context)
    {
        if (Logger is { } logger) logger.Log(message, priority, severity, context);
        else OrinOutput.Write(FilteredLogger.Logger.Built(message), severity);
    }

    // Nothing here calls what follows.

    /// <summary>False while the logger is being built. Lines written then go straight to the engine's log.</summary>
    public static bool IsCreated => Surroundings.CurrentOrNone is not { IsBuildingLogger: true };

    public static void AddConfig(ILoggerOutputConfig config) => Logger?.AddConfig(config);

    public static void RemoveConfig(ILoggerOutputConfig config) => Logger?.RemoveConfig(config);
}

namespace Tervani.FilteredLogger;

/// <summary>A place that lines are written to, from any thread. It is made without arguments.</summary>
public interface ILoggerOutput
{
    /// <param name="context">The object that the line is about, if any.</param>
    void Log(object? message, uint priority, Severity severity, Entity? context = null);
}

/// <summary>A filter, and the kind of output behind it.</summary>
public interface ILoggerOutputConfig
{
    IReadOnlyList<CategoryConfig>? Categories { get; }

    /// <summary>The severities that pass, before any category rule.</summary>
    Severity TypeFilter { get; }

    /// <summary>A class that is an <see cref="ILoggerOutput"/>.</summary>
    Type? OutputProviderType { get; }

    /// <summary>Whether it takes the place of the built-in output.</summary>
    bool DisableBuiltInOutput { get; }
}

/// <summary>A source of one output configuration, found by type when the logger is built.</summary>
public interface ILoggerOutputConfigLoader
{
    /// <summary>Raised with the new configuration and the old, which may be the same object.</summary>
    event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    bool AutogenerateCategories { get; }

    ILoggerOutputConfig? Load();
}

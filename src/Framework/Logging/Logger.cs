/*
 * Filters log lines per configuration and passes each one that survives to that configuration's
 * output. The constructor fills the entries from the loaders and subscribes to their changes,
 * which arrive as a removal followed by an addition. Log walks the entries, and Passes tests the
 * severity mask first, then the rule for the caller's categories. AddConfig and RemoveConfig build
 * a new array that Arrange stores, so a walk already under way keeps the array it began with.
 */
namespace Tervani.FilteredLogger;

/// <summary>Hands each line to every output whose filter lets it through.</summary>
sealed class Logger
{
    readonly IReadOnlyList<ILoggerOutputConfigLoader> loaders;
    /// <summary>
    /// Kept even while Arrange leaves it out of the entries, so that RemoveConfig can put it back.
    /// </summary>
    OutputConfiguration? builtIn;

    /// <summary>Replaced as a whole, so that other threads can log while it changes.</summary>
    volatile OutputConfiguration[] entries = [];

    public Logger(IReadOnlyList<ILoggerOutputConfigLoader> loaders)
    {
        this.loaders = loaders;
        foreach (var loader in loaders)
        {
            loader.LoggerOutputConfigChangedFrom += Replace;
            if (loader.Load() is { } config) AddConfig(config);
        }
        AutogenerateCategories = loaders.Count == 0 || loaders.Any(loader => loader.AutogenerateCategories);
    }

    public bool AutogenerateCategories { get; set; }

    OutputConfiguration? DefaultOutputConfiguration =>
        Array.Find(entries, entry => entry.Config.DisableBuiltInOutput) ?? builtIn;

    /// <summary>The message itself, or what it returns if it is a function.</summary>
    public static object? Built(object? message) => message is Func<string> builder ? builder() : message;

    public void Log(object? message, uint priority, Severity severity, Entity? context = null)
    {
        // Filled by the first entry that needs it and shared with the rest, so the caller's
        // categories are worked out once a line at most.
        string[]? categories = null;
        foreach (var entry in entries)
            if (entry.Output is not null && Passes(entry, priority, severity, ref categories))
                entry.Output.Log(Built(message), priority, severity, context);
    }

    public bool CanDisplayLog(ILoggerOutputConfig? config, uint priority, Severity severity)
    {
        string[]? categories = null;
        return (config is null ? DefaultOutputConfiguration : EntryOf(config)) is not { } entry
            || Passes(entry, priority, severity, ref categories);
    }

    public void AddConfig(ILoggerOutputConfig config)
    {
        if (EntryOf(config) is not null)
        {
            Log("You are trying to load already loaded config.", Tervani.Log.DefaultPriority, Severity.Warning);
            return;
        }
        var entry = new OutputConfiguration(config, OutputFor(config.OutputProviderType));
        if (config is BuiltInOutputConfig) builtIn ??= entry;
        Arrange([.. entries, entry]);
        // Logged only after the entry is listed, so the new output can show the warning too.
        if (entry.DuplicateCategories.Count > 0)
            Log(entry.DescribeDuplicates(), Tervani.Log.DefaultPriority, Severity.Warning);
    }

    public void RemoveConfig(ILoggerOutputConfig config)
    {
        if (EntryOf(config) is not { } gone) return;
        var rest = entries.Where(entry => entry != gone);
        // If two configurations replace the built-in output, removing one appends it here, but
        // Arrange drops it again because of the other.
        Arrange([.. config.DisableBuiltInOutput && builtIn is not null ? rest.Append(builtIn) : rest]);
    }

    /// <summary>Takes a new list, without the built-in output if any other replaces it.</summary>
    void Arrange(OutputConfiguration[] all) => entries = Array.Exists(all, entry => entry.Config.DisableBuiltInOutput)
        ? Array.FindAll(all, entry => entry != builtIn)
        : all;

    OutputConfiguration? EntryOf(ILoggerOutputConfig config) => Array.Find(entries, entry => entry.Config == config);

    /// <summary>Configurations that name the same kind share one output. A kind that is none gives none.</summary>
    ILoggerOutput? OutputFor(Type? kind) =>
        entries.Select(entry => entry.Output).FirstOrDefault(output => output is not null && output.GetType() == kind)
        ?? (kind is { IsAbstract: false } && kind.IsAssignableTo(typeof(ILoggerOutput))
            && kind.GetConstructor([]) is not null
            ? (ILoggerOutput?)ReflectionUtility.CreateInstance(kind)
            : null);

    bool Passes(OutputConfiguration entry, uint priority, Severity severity, ref string[]? categories)
    {
        if ((entry.Config.TypeFilter & severity) == 0) return false;
        if (!AutogenerateCategories || !entry.HasRules) return true;
        // A line without a matching rule passes. With a minimumPriority of 3, priority 3 passes
        // and 2 does not.
        return entry.RuleFor(categories ??= CallerCategories.OfThisCall()) is not { } rule
            || ((rule.logTypeFilter & severity) != 0 && priority >= rule.minimumPriority);
    }

    void Replace(ILoggerOutputConfig? newConfig, ILoggerOutputConfig? oldConfig)
    {
        // Removal comes first because both may be the same object, and AddConfig turns away one
        // that is still listed.
        if (oldConfig is not null) RemoveConfig(oldConfig);
        if (newConfig is not null) AddConfig(newConfig);
        AutogenerateCategories = loaders.Any(loader => loader.AutogenerateCategories);
    }
}

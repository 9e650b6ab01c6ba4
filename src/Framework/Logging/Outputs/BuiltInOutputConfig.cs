namespace Tervani.FilteredLogger;

/// <summary>Writes everything to the engine's log, for as long as no other configuration replaces it.</summary>
sealed class BuiltInOutputConfig : ILoggerOutputConfig
{
    public IReadOnlyList<CategoryConfig>? Categories => null;

    public Severity TypeFilter => Severity.Unfiltered;

    public Type OutputProviderType => typeof(OrinOutput);

    public bool DisableBuiltInOutput => false;
}

sealed class BuiltInOutputConfigLoader : ILoggerOutputConfigLoader
{
    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom
    {
        add { }
        remove { }
    }

    public bool AutogenerateCategories => false;

    public ILoggerOutputConfig Load() => new BuiltInOutputConfig();
}

namespace Tervani.FilteredLogger;

/// <summary>Which of the framework's lines are written, and where. By default: warnings and errors.</summary>
[FormerlyKnownAs("Tervani.FilteredLoggerConfigurator.LoggerConfiguratorConfigNode")]
public sealed class LoggerConfiguratorConfigNode : ConfigNode, ILoggerOutputConfig
{
    public const string ConfigKey = "logger";

    public BuildFilterSettings releaseBuildFilterSettings = ReleaseDefaults();

    /// <summary>Stored for other builds. The game reads neither.</summary>
    public BuildFilterSettings devBuildFilterSettings = new(), editorFilterSettings = new();

    public CategoryGroup predefinedCategories = PredefinedDefaults();

    public List<CategoryConfig> customCategories = [];

    public List<CategoryGroup> groupedCategories = [];

    public override string Key => ConfigKey;

    /// <summary>A patch can set anything to null, and the log must not be what fails then.</summary>
    public BuildFilterSettings CurrentBuildFilterSettings => releaseBuildFilterSettings ??= ReleaseDefaults();

    public IReadOnlyList<CategoryConfig> Categories =>
    [
        .. predefinedCategories?.categories ?? [],
        .. customCategories ?? [],
        .. groupedCategories?.SelectMany(group => group?.categories ?? []) ?? [],
    ];

    public Severity TypeFilter => CurrentBuildFilterSettings.typeFilter;

    public Type? OutputProviderType => CurrentBuildFilterSettings.OutputProviderType;

    public bool DisableBuiltInOutput => true;

    internal static BuildFilterSettings ReleaseDefaults() =>
        new() { typeFilter = Severity.Warning | Severity.Error, autogenerateCategories = false };

    internal static CategoryGroup PredefinedDefaults() => new() { name = "Predefined Categories" };
}

/// <summary>An output and the mask before it.</summary>
public sealed class BuildFilterSettings
{
    /// <summary>The full name of an <see cref="ILoggerOutput"/>.</summary>
    public string outputType = typeof(OrinOutput).FullName!;

    public Severity typeFilter = Severity.Unfiltered;

    /// <summary>Whether category rules apply.</summary>
    public bool autogenerateCategories = true;

    public Type? OutputProviderType
    {
        get => ReflectionUtility.GetTypeIncludingFormerNames(outputType);
        set => outputType = value?.FullName ?? "";
    }
}

/// <summary>Rules that belong together.</summary>
public sealed class CategoryGroup
{
    public string name = "New Group";

    public List<CategoryConfig> categories = [];
}

namespace Tervani.FilteredLogger;

/// <summary>The log's settings as they used to be stored, so that data which name that type still load.</summary>
[FormerlyKnownAs("Tervani.FilteredLoggerConfigurator.LoggerConfiguratorConfigNode, LoggerConfigurator")]
public sealed class LoggerConfiguratorLegacyJsonConfigNode : JsonConfigNode
{
    public BuildFilterSettings releaseBuildFilterSettings = LoggerConfiguratorConfigNode.ReleaseDefaults();

    public BuildFilterSettings devBuildFilterSettings = new(), editorFilterSettings = new();

    public CategoryGroup predefinedCategories = LoggerConfiguratorConfigNode.PredefinedDefaults();

    public List<CategoryConfig> customCategories = [];

    public List<CategoryGroup> groupedCategories = [];
}

namespace Tervani.FilteredLogger;

/// <summary>Gives the logger the section "logger", and tells it of every patch to that.</summary>
sealed class LoggerConfiguratorOutputLoader : ILoggerOutputConfigLoader
{
    LoggerConfiguratorConfigNode? node;

    public LoggerConfiguratorOutputLoader()
    {
        // A patch that brings the section, or a restart of the services, makes the configuration build a new node.
        Core.WillInitialize += Renew;
        Core.Config.ObjectChanged += Renew;
    }

    public event Action<ILoggerOutputConfig?, ILoggerOutputConfig?>? LoggerOutputConfigChangedFrom;

    public bool AutogenerateCategories => node?.CurrentBuildFilterSettings.autogenerateCategories == true;

    public static LoggerConfiguratorConfigNode LiveNode =>
        Core.Config.GetConfigNode<LoggerConfiguratorConfigNode>(LoggerConfiguratorConfigNode.ConfigKey);

    public ILoggerOutputConfig Load()
    {
        node?.UpdatedExternally -= TellPatched;
        node = LiveNode;
        node.UpdatedExternally += TellPatched;
        return node;
    }

    void Renew()
    {
        var old = node;
        if (Load() != old) LoggerOutputConfigChangedFrom?.Invoke(node, old);
    }

    void TellPatched() => LoggerOutputConfigChangedFrom?.Invoke(node, node);
}

namespace Tervani;

/// <summary>
/// The usual handler: applies the patch that the plug-ins' remote values hold, if there are plug-ins.
/// </summary>
[FormerlyKnownAs("Tervani.Initialization.PluginsRemoteConfigHandler")]
public sealed class PluginsRemoteConfigHandler : IRemoteConfigHandler
{
    readonly Scope subscriptions = new();
    string coreDiffKey = "";

    public bool IsAwaitable => false;

    public void Initialize(Action? configDownloaded)
    {
        coreDiffKey = Core.Config
            .GetConfigNode<PluginsRemoteHandlerConfig>(PluginsRemoteHandlerConfig.DefaultConfigKey).coreDiffKey;
        if (!string.IsNullOrEmpty(coreDiffKey))
        {
            Core.InitializationSucceeded += AwaitPlugins;
            subscriptions.Add(() => Core.InitializationSucceeded -= AwaitPlugins);
        }
        configDownloaded?.Invoke();
    }

    public void Deinitialize(Action finished)
    {
        subscriptions.Dispose();
        finished();
    }

    void AwaitPlugins()
    {
        if (Core.Plugins is not { } plugins) return;
        if (plugins.IsInitialized) ApplyDiff();
        plugins.InitializationSucceeded += ApplyDiff;
        subscriptions.Add(() => plugins.InitializationSucceeded -= ApplyDiff);
    }

    void ApplyDiff()
    {
        if (Core.Plugins?.GetRemoteValue(coreDiffKey) is { Length: > 0 } diff)
            ConfigTools.ApplyPatch(diff, permanent: true);
    }
}

/// <summary>The settings of the <see cref="PluginsRemoteConfigHandler"/>.</summary>
public sealed class PluginsRemoteHandlerConfig : ConfigNode
{
    public const string DefaultConfigKey = "PluginsRemoteHandlerConfig";

    /// <summary>The remote value that holds the patch; empty for none.</summary>
    public string coreDiffKey = "CORE_CONFIG_DIFF";

    public override string Key => DefaultConfigKey;
}

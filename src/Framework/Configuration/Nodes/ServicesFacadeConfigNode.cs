namespace Tervani;

/// <summary>How the framework starts.</summary>
public sealed class ServicesFacadeConfigNode : ConfigNode
{
    public const string ConfigKey = "servicesFacade";
    public const string CoreServicesConfigPath = ConfigKey + "/servicesConfig";

    /// <summary>Whether the services start by themselves after the first scene.</summary>
    public bool initializeCoreAutomatically = true;

    /// <summary>The full name of the <see cref="IRemoteConfigHandler"/>.</summary>
    public string remoteConfigHandlerTypeName = typeof(PluginsRemoteConfigHandler).FullName!;

    /// <summary>Stored for an editor. The game always starts the handler.</summary>
    public bool loadRemoteConfigOnInitializationInEditor = true;

    /// <summary>Whether the services wait for a handler that can be waited for.</summary>
    public bool waitForRemoteConfig;

    public ServicesConfig servicesConfig = new();

    /// <summary>Full names of services whose failure is forgiven, though they declare that it is not.</summary>
    public List<string> ignoredInitializationFailureTypes = [];

    public override string Key => ConfigKey;

    /// <summary>Read from the raw tree, so that no node is built where nothing starts.</summary>
    internal static bool StartsAutomatically(Config config) =>
        config.GetPropertyTree(ConfigKey)?.GetProperty(nameof(initializeCoreAutomatically)) is not { } setting
        || bool.TrueString.Equals(setting.Value, StringComparison.OrdinalIgnoreCase);
}

namespace Tervani;

/// <summary>The framework's facade: starts and stops the services, and finds them. Each world has its own.</summary>
public static class Core
{
    public static event Action WillInitialize
    {
        add => Events.WillInitialize += value;
        remove => Events.WillInitialize -= value;
    }

    public static event Action InitializationSucceeded
    {
        add => Events.InitializationSucceeded += value;
        remove => Events.InitializationSucceeded -= value;
    }

    public static event Action InitializationFailed
    {
        add => Events.InitializationFailed += value;
        remove => Events.InitializationFailed -= value;
    }

    public static event Action WillDeinitialize
    {
        add => Events.WillDeinitialize += value;
        remove => Events.WillDeinitialize -= value;
    }

    public static event Action Deinitialized
    {
        add => Events.Deinitialized += value;
        remove => Events.Deinitialized -= value;
    }

    /// <summary>Whether the last start succeeded.</summary>
    public static bool IsInitialized => Initializer.IsInitialized;

    /// <summary>Whether a start is under way, or waits for the remote configuration.</summary>
    public static bool IsInitializing => Initializer.IsInitializing;

    public static bool IsDeinitializing => Events.IsDeinitializing;

    public static bool IsShuttingDown => Events.IsShuttingDown;

    /// <summary>The live configuration. It outlasts a restart of the services, with every patch so far.</summary>
    public static Config Config => ConfigTools.LoadConfig();

    /// <summary>The parent of the framework's own objects. No scene load touches it; a stop empties it.</summary>
    public static SceneObject Scene => Events.Scene;

    public static IRemoteConfigHandler? RemoteConfigHandler => Initializer.RemoteConfigHandler;

    public static IFrameHostService? FrameHost => Initializer.Published<IFrameHostService>();

    public static ILoggerConfiguratorService? LoggerConfigurator => Initializer.Published<ILoggerConfiguratorService>();

    public static IActivityService? Activity => Initializer.Published<IActivityService>();

    public static IInputService? Input => Initializer.Published<IInputService>();

    public static IAssetsService? Assets => Initializer.Published<IAssetsService>();

    public static IDataService? Data => Initializer.Published<IDataService>();

    public static IStateService? States => Initializer.Published<IStateService>();

    public static IAudioService? Audio => Initializer.Published<IAudioService>();

    public static ILocalizationService? Localization => Initializer.Published<ILocalizationService>();

    public static ILocalizationService? Locale => Localization;

    public static IPluginsService? Plugins => Initializer.Published<IPluginsService>();

    public static IUIService? UI => Initializer.Published<IUIService>();

    static CoreLifecycle Events => World.Local<CoreLifecycle>();

    static CoreInitializer Initializer => Events.Booted().Initializer;

    /// <summary>
    /// Puts the framework into the current world. It boots when the first scene has loaded, or on being used before.
    /// </summary>
    public static void Install() => Events.Install();

    /// <summary>Starts all services, unless they run or are starting. The callback hears whether all did.</summary>
    public static void Initialize(Action<bool>? finished = null) => Events.Initialize(finished);

    /// <summary>Stops the services in reverse order and forgets them. They can be started again.</summary>
    public static void Deinitialize(Action? finished = null) => Events.Deinitialize(finished);

    /// <summary>
    /// Stops the services for the end of the program, leaving the framework's objects where they are.
    /// </summary>
    public static void ShutDown(bool clearServiceInstances, Action? finished = null) =>
        Events.ShutDown(clearServiceInstances, finished);

    /// <summary>
    /// The first service, in start order, that is a <typeparamref name="T"/>. It never waits, so the service may not
    /// have started yet; and finding none is normal.
    /// </summary>
    public static T? GetService<T>() where T : class => Initializer.GetService(typeof(T)) as T;

    // Nothing here calls what follows.

    public static IAdvertsService? Adverts => Initializer.Published<IAdvertsService>();

    /// <summary>The older name of <see cref="GetService{T}"/>.</summary>
    public static T? GetModule<T>() where T : class => GetService<T>();

    /// <summary>Hands "back" to the focused window, else to the states; failing both, the window is hidden.</summary>
    public static void RequestBack()
    {
        if ((UI?.FocusedWindow as IBackRequestHandler ?? States) is { } handler) handler.ProcessBackRequest();
        else UI?.HideCurrentFocusedWindow();
    }
}

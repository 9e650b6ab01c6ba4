namespace Tervani;

/// <summary>Creates all services, starts them one at a time, and stops them in reverse.</summary>
sealed class CoreInitializer
{
    readonly Dictionary<Type, ICoreService> published = [];
    readonly Dictionary<Type, ICoreService?> found = [];
    List<CoreServiceInitializer> records = [];
    Action<bool>? whenStarted;

    public bool IsInitialized { get; private set; }

    public bool IsInitializing { get; private set; }

    public bool IsDeinitializing { get; private set; }

    public IRemoteConfigHandler? RemoteConfigHandler { get; private set; }

    static ServicesFacadeConfigNode Settings =>
        Core.Config.GetConfigNode<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey);

    /// <summary>The service that is identified by this very type.</summary>
    public T? Published<T>() where T : class => published.GetValueOrDefault(typeof(T)) as T;

    public ICoreService? GetService(Type type)
    {
        if (!found.TryGetValue(type, out var service)) found[type] = service = Find(type);
        return service;
    }

    /// <exception cref="InvalidOperationException">The services wait for each other in a circle.</exception>
    public void Initialize(Action<bool> finished)
    {
        if (IsInitialized || IsInitializing)
        {
            Log.Warning(IsInitialized
                ? "Core is already initialized. Cannot initialize it again until it's deinitialized."
                : "Core is in process of initialization. Cannot Initialize it again until current initialization "
                    + "process fails or until it's deinitialized.");
            return;
        }
        (IsInitializing, whenStarted) = (true, finished);
        var isWaitedFor = StartRemoteConfigHandler();
        if (isWaitedFor) return;
        StartServices();
        if (!ConfigTools.IsConfigFileUnchanged) Core.Plugins?.LogEvent("core_config_hash_mismatch");
    }

    public void Deinitialize(bool clearInstances, Action finished)
    {
        if (!IsInitialized || IsDeinitializing)
        {
            Log.Warning(IsInitialized
                ? "Core is being deinitialized. Cannot start another deinitialization process until current one is "
                    + "finished."
                : "Cannot start deinitialization process until Core is initialized.");
            finished();
            return;
        }
        IsDeinitializing = true;
        Log.InfoFormat("Deinitializing Core class of type '{0}'", typeof(Core));
        StopFrom(records.Count - 1, () =>
        {
            if (RemoteConfigHandler is null) Reset();
            else RemoteConfigHandler.Deinitialize(Reset);
        });

        void Reset()
        {
            if (clearInstances) published.Clear();
            Core.Config.ClearWeakReferences();
            Exceptions.Deinitialize();
            found.Clear();
            (records, RemoteConfigHandler, IsDeinitializing, IsInitialized) = ([], null, false, false);
            finished();
        }
    }

    ICoreService? Find(Type type) => records.Find(record => record.ServiceType.IsAssignableTo(type))?.ServiceInstance;

    /// <summary>True if the handler will start the services, once it has its configuration.</summary>
    bool StartRemoteConfigHandler()
    {
        // After a failed start the handler is still at work.
        if (RemoteConfigHandler is not null) return false;
        var isWaiting = false;
        try
        {
            RemoteConfigHandler =
                ReflectionUtility.CreateAs<IRemoteConfigHandler>(Settings.remoteConfigHandlerTypeName);
            isWaiting = RemoteConfigHandler is { IsAwaitable: true } && Settings.waitForRemoteConfig;
            var isWaitedFor = isWaiting;
            RemoteConfigHandler?.Initialize(isWaitedFor ? Arrived : null);
            return isWaitedFor;
        }
        catch (Exception failure)
        {
            Log.ErrorFormat("Exception while initializing the remote config handler:\n{0}", failure);
            return !IsInitializing;
        }

        void Arrived()
        {
            if (!isWaiting) return;
            isWaiting = false;
            StartServices();
        }
    }

    void StartServices()
    {
        Exceptions.Initialize(Core.Config.GetPropertyTree(DiagnosticsConfig.ConfigKey));

        // A failed start leaves its services as they are, and the next attempt goes on with them.
        if (records.Count > 0 || TryCreateServices()) StartFrom(0);
        else Finish(false);
    }

    bool TryCreateServices()
    {
        try
        {
            if (new ServicePlan(Core.Config).InStartOrder() is not { } ordered) return false;
            records = ordered;
        }
        catch (InvalidOperationException)
        {
            // As after any start that fails.
            ConfigTools.DeleteLastConfigPatch();
            IsInitializing = false;
            throw;
        }
        foreach (var record in records)
        {
            record.CreateServiceInstance();
            if (record.ServiceInstance is { } service) published[record.ServiceIdentifyingType] = service;
            found.Clear();
        }
        return true;
    }

    void StartFrom(int index)
    {
        if (index == records.Count)
        {
            Finish(true);
            return;
        }
        var record = records[index];
        record.InitializeService(hasStarted =>
        {
            Log.InfoFormat("Initialize service of type '{0}'", record.ServiceType);
            if (hasStarted || !IsIndispensable(record))
            {
                StartFrom(index + 1);
                return;
            }
            Log.ErrorFormat(
                "Core initialization failed. Service that failed to initialize is '{0}'", record.ServiceType);
            Finish(false);
        });
    }

    static bool IsIndispensable(CoreServiceInitializer record) =>
        record.FailsTheStart
        && Settings.ignoredInitializationFailureTypes?.Contains(record.ServiceType.FullName!) != true;

    void Finish(bool succeeded)
    {
        Log.InfoFormat("'{0}' initialization finished with {1}.", nameof(Core), succeeded ? "success" : "failure");

        // A patch may be the reason, and its correction would arrive only after a start that succeeds.
        if (!succeeded) ConfigTools.DeleteLastConfigPatch();
        (IsInitialized, IsInitializing, var finished, whenStarted) = (succeeded, false, whenStarted, null);
        finished?.Invoke(succeeded);
    }

    void StopFrom(int index, Action allStopped)
    {
        if (index < 0)
        {
            allStopped();
            return;
        }
        Log.InfoFormat("Deinitialize service of type '{0}'", records[index].ServiceType);
        records[index].DeinitializeService(() => StopFrom(index - 1, allStopped));
    }
}

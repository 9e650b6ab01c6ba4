namespace Tervani;

/// <summary>
/// What stands behind <see cref="Core"/> in one world: the boot, and the events around start and stop.
/// </summary>
sealed class CoreLifecycle
{
    bool isBootDue;
    SceneObject? scene;

    public event Action? WillInitialize, InitializationSucceeded, InitializationFailed, WillDeinitialize, Deinitialized;

    public CoreInitializer Initializer { get; } = new();

    public bool IsDeinitializing { get; private set; }

    public bool IsShuttingDown { get; private set; }

    public SceneObject Scene
    {
        get
        {
            if (scene.IsAlive()) return scene;
            scene = new SceneObject(nameof(Core));
            scene.KeepAcrossScenes();
            return scene;
        }
    }

    public void Install()
    {
        Surroundings.PassOnToWorkers();
        BootRehearsal.Begin();
        isBootDue = true;
        Scenes.Loaded += AfterFirstScene;

        void AfterFirstScene(Scene first, LoadMode mode)
        {
            Scenes.Loaded -= AfterFirstScene;
            if (World.Current.Options.IsStepped) Booted();
            else BootAfterTheFirstPicture().Forget();
        }

        async Task BootAfterTheFirstPicture()
        {
            await Wait.NextFrame(World.Current.Lifetime);
            Booted();
        }
    }

    /// <summary>Boots if that is still to be done. A failure is logged: the game must go on without services.</summary>
    public CoreLifecycle Booted()
    {
        if (!isBootDue) return this;
        isBootDue = false;
        Engine.Log.Guard(() =>
        {
            if (ServicesFacadeConfigNode.StartsAutomatically(Core.Config)) Initialize(null);
        });
        return this;
    }

    public void Initialize(Action<bool>? finished)
    {
        isBootDue = false;
        if (Initializer.IsInitialized || Initializer.IsInitializing) return;
        Surroundings.PassOnToWorkers();
        Raise(WillInitialize);
        Initializer.Initialize(succeeded =>
        {
            if (succeeded) Core.States?.StartUp();
            Raise(succeeded ? InitializationSucceeded : InitializationFailed);
            finished?.Invoke(succeeded);
        });
    }

    public void Deinitialize(Action? finished)
    {
        BeginStop();
        if (Core.States is { } states) states.ShutDown(StopServices);
        else StopServices();

        void StopServices()
        {
            foreach (var child in Scene.Children.ToList()) child.Destroy();
            Initializer.Deinitialize(clearInstances: true, () => EndStop(finished));
        }
    }

    public void ShutDown(bool clearInstances, Action? finished)
    {
        IsShuttingDown = true;
        BeginStop();
        Initializer.Deinitialize(clearInstances, () => EndStop(finished));
    }

    /// <summary>One listener that fails must not keep the news from the others.</summary>
    static void Raise(Action? listeners)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners)) Engine.Log.Guard(listener);
    }

    void BeginStop()
    {
        Raise(WillDeinitialize);
        IsDeinitializing = true;
    }

    void EndStop(Action? finished)
    {
        IsDeinitializing = IsShuttingDown = false;
        Raise(Deinitialized);
        finished?.Invoke();
    }
}

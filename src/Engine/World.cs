namespace Engine;

/// <summary>Everything that changes while a game runs. It belongs to the thread that made it.</summary>
public sealed class World : IDisposable
{
    public const int UsualFrameRate = 60;
    public const string TemporaryFolderName = "temporary";

    [ThreadStatic] static World? current;
    static int slotCount;

    readonly World? outer = current;
    readonly SynchronizationContext? outerContext = SynchronizationContext.Current;
    readonly CancellationTokenSource life = new();
    readonly List<WorldSystem> systems = [];
    readonly List<SceneObject?> suspensions = [];
    object?[] locals = new object?[64];

    /// <summary>Whether this frame began suspended: one that has begun to run also runs to its end.</summary>
    bool isHeld;

    public World(WorldOptions options)
    {
        current = this;
        Options = options;
        Random = new Random(options.Seed);
        SynchronizationContext.SetSynchronizationContext(Scheduler.Context);
        Scenes = new SceneSet();
        Content = new ContentStore(options.Content);
    }

    /// <summary>The world of this thread.</summary>
    public static World Current => current ?? throw new InvalidOperationException("No world runs on this thread.");

    /// <summary>Null on a worker's thread.</summary>
    public static World? CurrentOrNone => current;

    public WorldOptions Options { get; }

    public TypeRegistry Types => Options.Types;

    /// <summary>Where saves and settings go.</summary>
    public string DataFolder => Options.DataFolder;

    /// <summary>What a host pushes keys and the pointer into.</summary>
    public InputFeed InputFeed { get; } = new();

    /// <summary>The size of the picture in pixels; the host keeps it true.</summary>
    public Vector2 ScreenSize { get; set; } = new(1280, 720);

    /// <summary>The most frames a second that a window runs.</summary>
    public int FrameRate { get; set; } = UsualFrameRate;

    /// <summary>Owns work that shall last as long as the program.</summary>
    public CancellationToken Lifetime => life.Token;

    public bool HasFocus { get; private set; } = true;

    public bool IsPaused { get; private set; }

    public bool IsSuspended => suspensions.Count > 0;

    public bool WantsToQuit { get; private set; }

    /// <summary>Why the program cannot go on, if it cannot. From then on no progress may be written.</summary>
    public string? GaveUpBecause { get; private set; }

    /// <summary>Raised once at the end, while everything is still alive. Jobs started here are waited for.</summary>
    public event Action? Quitting;

    public event Action<bool>? FocusChanged;

    /// <summary>Raised with true when the window is put away, with false when it returns.</summary>
    public event Action<bool>? PauseChanged;

    /// <summary>Hears every line of the log.</summary>
    public event Action<LogEntry>? Logged;

    internal Clocks Clocks { get; } = new();
    internal Scheduler Scheduler { get; } = new();
    internal Lifecycle Lifecycle { get; } = new();
    internal ComponentIndex Index { get; } = new();
    internal SceneSet Scenes { get; }
    internal ContentStore Content { get; }
    internal Random Random { get; }

    /// <summary>This world's one instance of a class, made on first use. Cheap enough for every frame.</summary>
    public static T Local<T>() where T : class, new()
    {
        var world = Current;
        var slot = Slot<T>.Number;
        return slot < world.locals.Length && world.locals[slot] is T known ? known : world.Adopt(slot, new T());
    }

    /// <summary>A new list of the components of a type in the loaded scenes, oldest first.</summary>
    public static List<T> All<T>(bool includeInactive = false) where T : class =>
        Current.Index.All<T>(typeof(T), includeInactive);

    /// <summary>The oldest component of a type in the loaded scenes, if there is one.</summary>
    public static T? First<T>(bool includeInactive = false) where T : class =>
        Current.Index.First(typeof(T), includeInactive) as T;

    /// <summary>Runs one frame that took <paramref name="seconds"/> of real time.</summary>
    public void Step(float seconds)
    {
        Clocks.Advance(seconds, IsSuspended);
        InputFeed.BeginFrame();
        RunSystems(Phase.Input, Phase.Input);
        Scheduler.ResumeWaits();
        var runs = !(isHeld = IsSuspended);
        if (runs) Scenes.Step();
        Lifecycle.Step();
        Scheduler.StepRoutinesAndTweens();
        if (runs) RunSystems(Phase.Ways, Phase.Figures);
        Lifecycle.LateStep();
        if (runs) RunSystems(Phase.Cameras, Phase.Cameras);
        RunSystems(Phase.Layout, Phase.Storage);
        Lifecycle.DestroyDoomed();
        Scheduler.CollectJobs(waitForAll: Options.IsStepped);
    }

    /// <summary>Stops components, routines, tweens and game time until the result is disposed.</summary>
    /// <param name="except">A page that goes on meanwhile, with all below it, by the unscaled clock.</param>
    public IDisposable Suspend(SceneObject? except = null)
    {
        suspensions.Add(except);
        return new Scope().Add(() => suspensions.Remove(except));
    }

    /// <summary>Asks the host to end after this frame.</summary>
    public void Quit() => WantsToQuit = true;

    /// <summary>Quits because going on would do harm, with one sentence for the player.</summary>
    public void GiveUp(string why)
    {
        GaveUpBecause ??= why;
        Quit();
    }

    /// <summary>For hosts: tells whether the window has the keyboard, and whether it is put away.</summary>
    public void SetWindowState(bool hasFocus, bool isPaused)
    {
        var (focusChanged, pauseChanged) = (hasFocus != HasFocus, isPaused != IsPaused);
        (HasFocus, IsPaused) = (hasFocus, isPaused);
        if (focusChanged) FocusChanged?.Invoke(hasFocus);
        if (pauseChanged) PauseChanged?.Invoke(isPaused);
    }

    /// <summary>Ends the world: destroys every object, runs every clean-up and waits for writes.</summary>
    public void Dispose()
    {
        if (life.IsCancellationRequested) return;
        try
        {
            Log.Guard(Quitting);
            Scheduler.FinishJobs();
            life.Cancel();
            Scenes.DestroyAll();
            Scheduler.ResumeWaits();
            Scheduler.FinishJobs();
            foreach (var local in locals.OfType<IDisposable>()) Log.Guard(local.Dispose);
        }
        finally
        {
            // The thread may be one of the pool, and its next job must not find a world there.
            SynchronizationContext.SetSynchronizationContext(outerContext);
            current = outer;
        }
    }

    /// <summary>Whether an object or component has to sit this frame out.</summary>
    internal bool Holds(Entity entity)
    {
        if (!isHeld) return false;
        var place = entity as SceneObject ?? (entity as Component)?.Object;
        foreach (var page in suspensions)
            if (page is not null && place?.IsInside(page) == true) return false;
        return true;
    }

    internal void Announce(LogEntry entry) => Logged?.Invoke(entry);

    T Adopt<T>(int slot, T local) where T : class
    {
        if (slot >= locals.Length) Array.Resize(ref locals, slot * 2);
        locals[slot] = local;
        if (local is WorldSystem system) systems.Add(system);
        return local;
    }

    void RunSystems(Phase first, Phase last)
    {
        for (var phase = first; phase <= last; phase++)
        {
            for (var i = 0; i < systems.Count; i++)
            {
                if (systems[i].Phase != phase) continue;
                try { systems[i].Step(); }
                catch (Exception failure) { EngineLog.Exception(failure, $"{systems[i]} failed"); }
            }
        }
    }

    static class Slot<T>
    {
        public static readonly int Number = Interlocked.Increment(ref slotCount);
    }
}

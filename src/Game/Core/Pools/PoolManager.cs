namespace Sunmerra.Core;

/// <summary>One pool per template, for things that come and go often.</summary>
public sealed class PoolManager : LazyPersistentSingleton<PoolManager>
{
    readonly Dictionary<Template, Entry> entries = [];
    readonly Dictionary<Component, (Entry From, Scene In)> handedOut = [];

    /// <summary>
    /// Sets up the pool of a template. The first registration wins, but that of a scene's pool gives way to a new one
    /// once its scene is gone: its callbacks belong to objects of that scene.
    /// </summary>
    public void Register<T>(
        Template template,
        bool persistentAcrossScenes = false,
        bool toggleActive = true,
        Action<T>? onGet = null,
        Action<T>? onRelease = null)
        where T : Component
    {
        if (entries.TryGetValue(template, out var entry) && !entry.IsReplaceable)
            return;
        entry?.Pool.Clear();
        var root = entry?.Root ?? new SceneObject($"Pool_{template.Name}", Object);
        var pool =
            new PrefabPool<T>(template, root) { ToggleActive = toggleActive, OnGet = onGet, OnRelease = onRelease };
        entries[template] = new Entry(pool, root, persistentAcrossScenes);
    }

    /// <summary>Hands out an instance, below <paramref name="parent"/> if one is given.</summary>
    public T Get<T>(Template template, SceneObject? parent = null)
        where T : Component
    {
        var instance = PoolOf<T>(template).Get(parent);
        handedOut[instance] = (entries[template], Scenes.Active);
        return instance;
    }

    /// <summary>Makes sure that at least <paramref name="count"/> instances are free.</summary>
    public void Prewarm<T>(Template template, int count)
        where T : Component => PoolOf<T>(template).Prewarm(count);

    /// <summary>Takes back what <see cref="Get{T}"/> handed out.</summary>
    public void Release(Component? instance)
    {
        if (instance is null || !instance.IsAlive())
            return;
        if (handedOut.Remove(instance, out var loan))
            loan.From.Pool.Release(instance);
        else
            Log.Warning($"[PoolManager] Release called for untracked instance: {instance.Object.Name}");
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        if (!IsInstance)
            return;
        Scenes.ActiveChanged += OnActiveSceneChanged;
        WhileAlive.Add(() => Scenes.ActiveChanged -= OnActiveSceneChanged);
        Scenes.Unloaded += OnSceneUnloaded;
        WhileAlive.Add(() => Scenes.Unloaded -= OnSceneUnloaded);
    }

    PrefabPool<T> PoolOf<T>(Template template)
        where T : Component
    {
        if (!entries.ContainsKey(template))
            Register<T>(template);
        return entries[template].Pool as PrefabPool<T>
            ?? throw new InvalidOperationException($"The pool of '{template.Name}' does not hold {typeof(T).Name}.");
    }

    // A scene becomes the active one only after its objects have started, registered and taken instances. So only
    // free instances go: registrations and whatever is handed out stay good.
    void OnActiveSceneChanged(Scene former, Scene active)
    {
        foreach (var entry in entries.Values.Where(entry => !entry.IsPersistent))
        {
            entry.Pool.Clear();
            entry.IsReplaceable = true;
        }
        foreach (var instance in handedOut.Keys.Where(instance => !instance.IsAlive()).ToArray())
            handedOut.Remove(instance);
    }

    // What was taken without a parent lies under the pool's root, and would follow the player into the next scene.
    void OnSceneUnloaded(Scene scene)
    {
        foreach (var (instance, (from, takenIn)) in handedOut)
        {
            if (takenIn == scene && !from.IsPersistent && instance.IsAlive() && instance.Object.Parent == from.Root)
                instance.Object.Destroy();
        }
    }

    sealed class Entry(PrefabPool pool, SceneObject root, bool isPersistent)
    {
        public PrefabPool Pool => pool;
        public SceneObject Root => root;
        public bool IsPersistent => isPersistent;
        public bool IsReplaceable { get; set; }
    }
}

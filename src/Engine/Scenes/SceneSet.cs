namespace Engine;

/// <summary>The scenes of one world and the loads under way.</summary>
sealed class SceneSet
{
    readonly List<SceneLoad> loads = [];
    Scene active;

    public SceneSet()
    {
        Survivors.Holder.SetActive(true);
        active = Open(new Scene("Empty"));
    }

    public event Action<Scene, LoadMode>? SceneLoaded;

    public event Action<Scene>? SceneUnloaded;

    public event Action<Scene, Scene>? ActiveChanged;

    public List<Scene> Loaded { get; } = [];

    /// <summary>Holds what is kept across scenes.</summary>
    public Scene Survivors { get; } = new("Survivors");

    /// <summary>Never active: a clone waits here until it is complete.</summary>
    public Scene Backstage { get; } = new("Backstage");

    /// <summary>Whether a load that will replace all scenes is under way.</summary>
    public bool IsReplacing => loads.Exists(static load => load.Mode == LoadMode.Single);

    public bool IsLoading => loads.Count > 0;

    public bool AreHidden { get; set; }

    public bool AreReady { get; set; } = true;

    /// <summary>Set by a window: whether it has all that a scene will show. Until then the scene waits outside.</summary>
    public Predicate<Scene>? IsSent { get; set; }

    public Scene Active
    {
        get => active.Holder.IsAlive() ? active : Survivors;
        set
        {
            if (value == active) return;
            (var former, active) = (active, value);
            Log.Guard(() => ActiveChanged?.Invoke(former, value));
        }
    }

    public SceneLoad Load(string name, LoadMode mode)
    {
        var load = new SceneLoad(name, mode);
        loads.Add(load);
        return load;
    }

    /// <summary>Loads activate in the order they were asked for, except that one held back lets others pass.</summary>
    public void Step()
    {
        var isTurn = true;
        for (var i = 0; i < loads.Count; i++)
        {
            var load = loads[i];
            if (load.Scene.Holder.IsDoomed) load.Abandon();
            var canEnter = load.IsReady && IsSent?.Invoke(load.Scene) != false;
            if (canEnter && load.AllowActivation && isTurn) Activate(load);
            else load.Build();
            if (load.IsDone) loads.RemoveAt(i--);
            else isTurn &= !load.AllowActivation;
        }
    }

    public void DestroyAll()
    {
        UnloadAll();
        Survivors.Holder.DestroyNow();
    }

    void Activate(SceneLoad load)
    {
        var former = active;
        if (load.Mode == LoadMode.Single)
        {
            UnloadAll();
            active = load.Scene;
        }
        Open(load.Scene);
        load.IsDone = true;
        if (load.Mode == LoadMode.Single) Log.Guard(() => ActiveChanged?.Invoke(former, load.Scene));
        Log.Guard(() => SceneLoaded?.Invoke(load.Scene, load.Mode));
    }

    Scene Open(Scene scene)
    {
        Loaded.Add(scene);
        scene.Holder.SetActive(true);
        return scene;
    }

    /// <summary>Forgets a scene whose objects have just been destroyed.</summary>
    public void Close(Scene scene)
    {
        if (!Loaded.Remove(scene)) return;
        if (scene == active && Loaded.Find(other => !other.Holder.IsDoomed) is { } heir) Active = heir;
        Log.Guard(() => SceneUnloaded?.Invoke(scene));
    }

    /// <summary>The newest scene goes first, since it may stand on the older ones.</summary>
    void UnloadAll()
    {
        foreach (var scene in Loaded) scene.Holder.Doom(Entity.Ending.Told);
        while (Loaded.Count > 0) Loaded[^1].Holder.DestroyNow();
    }
}

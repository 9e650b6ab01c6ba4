namespace Engine;

/// <summary>Whether a scene replaces those that are loaded or comes on top of them.</summary>
public enum LoadMode { Single, Additive }

/// <summary>Loads and unloads the scenes of the current world.</summary>
public static class Scenes
{
    /// <summary>The scene that gets new root objects.</summary>
    public static Scene Active
    {
        get => Set.Active;
        set => Set.Active = value;
    }

    /// <summary>The loaded scenes, oldest first.</summary>
    public static ReadOnlyList<Scene> All => new(Set.Loaded);

    /// <summary>
    /// Whether a loading screen hides them. What would hold up a frame of play is done meanwhile: shaders, uploads and
    /// the collection of garbage. What is left when it goes is done at once, so let it wait until they
    /// <see cref="AreReady"/>.
    /// </summary>
    public static bool AreHidden
    {
        get => Set.AreHidden;
        set => Set.AreHidden = value;
    }

    /// <summary>Whether a window has all that the first picture of a new scene needs, and the player's first turn.</summary>
    public static bool AreReady
    {
        get => Set.AreReady;
        set => Set.AreReady = value;
    }

    /// <summary>Raised after a scene's creations and enables, before its starts.</summary>
    public static event Action<Scene, LoadMode> Loaded
    {
        add => Set.SceneLoaded += value;
        remove => Set.SceneLoaded -= value;
    }

    /// <summary>Raised after a scene's objects are destroyed.</summary>
    public static event Action<Scene> Unloaded
    {
        add => Set.SceneUnloaded += value;
        remove => Set.SceneUnloaded -= value;
    }

    /// <summary>Raised with the former and the new active scene.</summary>
    public static event Action<Scene, Scene> ActiveChanged
    {
        add => Set.ActiveChanged += value;
        remove => Set.ActiveChanged -= value;
    }

    static SceneSet Set => World.Current.Scenes;

    /// <summary>Whether the content has a scene of this name.</summary>
    public static bool Exists(string name) => World.Current.Options.Content.Scenes.ContainsKey(name);

    /// <summary>The loaded scene of this name, if any.</summary>
    public static Scene? Find(string name) => Set.Loaded.Find(scene => scene.Name == name);

    /// <summary>Begins a load, which goes on over the next frames. One of an unknown name has failed.</summary>
    public static SceneLoad Load(string name, LoadMode mode = LoadMode.Single) => Set.Load(name, mode);

    /// <summary>Destroys a scene at the end of this frame; the task ends when it is gone.</summary>
    public static async Task Unload(Scene scene)
    {
        scene.Holder.Destroy();
        await Wait.NextFrame(World.Current.Lifetime);
    }
}

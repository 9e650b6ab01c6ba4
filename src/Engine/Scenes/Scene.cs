namespace Engine;

/// <summary>Objects that are loaded and unloaded together.</summary>
public sealed class Scene
{
    internal Scene(string name)
    {
        Name = name;
        Holder = new SceneObject(this);
    }

    public string Name { get; }

    /// <summary>True from its activation until it is unloaded.</summary>
    public bool IsLoaded => Holder.IsActive;

    public ReadOnlyList<SceneObject> Roots => Holder.Children;

    /// <summary>Cancelled when the scene is unloaded.</summary>
    public CancellationToken Lifetime => Holder.Lifetime;

    internal SceneObject Holder { get; }

    /// <summary>An object of this scene by name or path, at any depth.</summary>
    public SceneObject? Find(string path) => Holder.FindDeep(path);

    public override string ToString() => Name;
}

namespace Sunmerra.Core;

/// <summary>A single instance that survives scene loads. A copy that arrives later removes its own object.</summary>
public abstract class PersistentSingleton<T> : Singleton<T> where T : PersistentSingleton<T>
{
    /// <summary>Overrides call this first, and do their own work only when <c>IsInstance</c>.</summary>
    protected override void OnCreate()
    {
        if (TryRegister())
            Object.KeepAcrossScenes();
        else
            Object.Destroy();
    }
}

/// <summary>A persistent single instance that comes into being when it is first asked for.</summary>
public abstract class LazyPersistentSingleton<T> : PersistentSingleton<T> where T : LazyPersistentSingleton<T>, new()
{
    /// <summary>The instance; made now if there is none yet.</summary>
    public static new T Instance => InstanceIfExists ?? World.First<T>() ?? new SceneObject(typeof(T).Name).Add<T>();
}

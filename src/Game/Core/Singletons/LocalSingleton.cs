namespace Sunmerra.Core;

/// <summary>A single instance that lives and dies with its scene. A second one is a mistake in the content.</summary>
public abstract class LocalSingleton<T> : Singleton<T> where T : LocalSingleton<T>
{
    /// <summary>Overrides call this first.</summary>
    protected override void OnCreate()
    {
        if (!TryRegister())
            Log.Error($"Major problem , Multiple instance of the same object detected {Object.Name}");
    }
}

/// <summary>A scene's single instance that, asked for too early, is stood in for until the real one arrives.</summary>
public abstract class LazyLocalSingleton<T> : LocalSingleton<T> where T : LazyLocalSingleton<T>, new()
{
    bool isPlaceholder;

    /// <summary>The instance; a placeholder is made now if there is none yet.</summary>
    public static new T Instance => InstanceIfExists ?? World.First<T>() ?? MakePlaceholder();

    /// <summary>Overrides call this first.</summary>
    protected override void OnCreate()
    {
        if (InstanceIfExists is { } placeholder && placeholder.isPlaceholder)
        {
            Register();
            placeholder.Object.Destroy();
        }

        base.OnCreate();
    }

    static T MakePlaceholder()
    {
        var placeholder = new SceneObject(typeof(T).Name).Add<T>();
        placeholder.isPlaceholder = true;
        return placeholder;
    }
}

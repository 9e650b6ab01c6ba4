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

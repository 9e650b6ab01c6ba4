namespace Tervani;

/// <summary>Keeps the named objects through which a phone's plug-ins call back.</summary>
public static class NativeProxyUtility
{
    public const string NativeProxyParentName = "NativeProxyParent";

    public static SceneObject NativeProxyParent
    {
        get
        {
            if (Known.Parent.IsAlive()) return Known.Parent;
            Known.Parent = new SceneObject(NativeProxyParentName);
            Known.Parent.KeepAcrossScenes();
            return Known.Parent;
        }
    }

    static Proxies Known => World.Local<Proxies>();

    public static T? GetNativeProxy<T>(string name) where T : Component =>
        Known.ByName.GetValueOrDefault((typeof(T), name)).IfAlive() as T;

    sealed class Proxies
    {
        public SceneObject? Parent { get; set; }

        public Dictionary<(Type, string), Component> ByName { get; } = [];
    }

    // Nothing here calls what follows.

    /// <summary>The proxy of this name and type. A new one is enabled only after the initializer has seen it.</summary>
    public static T GetOrAddNativeProxy<T>(
        string name, Action<T, Component[]>? initializer = null, params Type[] additionalComponents)
        where T : Component, new()
    {
        if (GetNativeProxy<T>(name) is { } known) return known;
        var holder = new SceneObject(name, NativeProxyParent);
        holder.SetActive(false);
        var proxy = holder.Add<T>();
        foreach (var type in additionalComponents) holder.Add(type);
        Known.ByName[(typeof(T), name)] = proxy;
        initializer?.Invoke(proxy, [.. holder.Components]);
        holder.SetActive(true);
        return proxy;
    }

    /// <summary>Destroys a proxy; false if there was none.</summary>
    public static bool RemoveNativeProxy<T>(string name) where T : Component
    {
        if (!Known.ByName.Remove((typeof(T), name), out var proxy)) return false;
        proxy.IfAlive()?.Object.Destroy();
        return true;
    }
}

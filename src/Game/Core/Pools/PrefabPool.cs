namespace Sunmerra.Core;

/// <summary>What the <see cref="PoolManager"/> needs of a pool, whatever it holds.</summary>
public abstract class PrefabPool
{
    /// <summary>Puts an instance back.</summary>
    public abstract void Release(Component instance);

    /// <summary>Destroys the free instances.</summary>
    public abstract void Clear();
}

/// <summary>Reusable instances of one template. Free ones rest below <paramref name="root"/>.</summary>
public sealed class PrefabPool<T>(Template template, SceneObject root) : PrefabPool
    where T : Component
{
    const int MostFreeInstances = 10_000;

    readonly Stack<T> free = new();

    /// <summary>Whether instances are inactive while they are free.</summary>
    public bool ToggleActive { get; init; } = true;

    /// <summary>Called after an instance is handed out.</summary>
    public Action<T>? OnGet { get; init; }

    /// <summary>Called after an instance is put back.</summary>
    public Action<T>? OnRelease { get; init; }

    /// <summary>
    /// Hands out a free instance, or else a new one, below <paramref name="parent"/> if one is given.
    /// </summary>
    public T Get(SceneObject? parent = null)
    {
        var instance = TakeFree() ?? template.Spawn(root).Require<T>();
        if (parent is not null)
            instance.Object.SetParent(parent, keepWorldPose: false);
        if (ToggleActive)
            instance.Object.SetActive(true);
        OnGet?.Invoke(instance);
        return instance;
    }

    public override void Release(Component instance)
    {
        if (ToggleActive)
            instance.Object.SetActive(false);
        instance.Object.SetParent(root, keepWorldPose: false);
        OnRelease?.Invoke((T)instance);
        if (free.Count < MostFreeInstances)
            free.Push((T)instance);
        else
            instance.Object.Destroy();
    }

    /// <summary>Makes sure that at least <paramref name="count"/> instances are free.</summary>
    public void Prewarm(int count)
    {
        var instances = new List<T>();
        while (instances.Count < count)
            instances.Add(Get());
        instances.ForEach(Release);
    }

    public override void Clear()
    {
        while (TakeFree() is { } instance)
            instance.Object.Destroy();
    }

    T? TakeFree()
    {
        while (free.TryPop(out var instance))
            if (instance.IsAlive())
                return instance;
        return null;
    }

    // Nothing here calls what follows.

    /// <summary>How many instances are free.</summary>
    public int CountInactive => free.Count;
}

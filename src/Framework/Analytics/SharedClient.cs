namespace Tervani.Analytics;

/// <summary>A world's one implementation of a contract: found by type on first use, and never replaced.</summary>
sealed class SharedClient<T> where T : class
{
    T? client;

    /// <param name="missing">The error if nothing implements the contract.</param>
    public static T Get(string missing) => World.Local<SharedClient<T>>().client ??= Create(missing);

    static T Create(string missing)
    {
        var type = ReflectionUtility.GetInheritingTypes(typeof(T)).FirstOrDefault()
            ?? throw new InvalidOperationException(missing);
        Log.Info($"Created: {type}");
        return (T)ReflectionUtility.CreateInstance(type)!;
    }
}

namespace Sunmerra.Core;

/// <summary>
/// The bus on which the parts of the game meet. Events are known by name (<see cref="Consts.EventNames"/>) and are
/// delivered inside the raising call, in the order of subscription. A plain raise reaches only plain listeners, a
/// raise with a payload only the listeners of that payload type.
/// </summary>
public static class EventManager
{
    static Registries Current => World.Local<Registries>();

    /// <summary>Adds a listener; with a scope, it is removed when the scope ends.</summary>
    public static void Subscribe(string name, Action listener, Scope? scope = null)
    {
        ReportIfDeaf(name, null);
        Current.Plain.Add(name, listener, scope);
    }

    /// <summary>Adds a listener for one payload type; with a scope, it is removed when the scope ends.</summary>
    public static void Subscribe<T>(string name, Action<T> listener, Scope? scope = null)
    {
        ReportIfDeaf(name, typeof(T));
        Current.WithPayload.Add(name, listener, scope);
    }

    /// <summary>Adds a listener to the event that is called like its payload.</summary>
    public static void Subscribe<T>(Action<T> listener, Scope? scope = null) where T : struct =>
        Subscribe(Payloads.EventOf<T>(), listener, scope);

    /// <summary>Removes the earliest subscription of the same method on the same owner, if there is one.</summary>
    public static void Unsubscribe(string name, Action listener) => Current.Plain.Remove(name, listener);

    /// <inheritdoc cref="Unsubscribe(string, Action)"/>
    public static void Unsubscribe<T>(string name, Action<T> listener) => Current.WithPayload.Remove(name, listener);

    /// <summary>Calls the plain listeners. One that fails is logged and the others still hear.</summary>
    public static void Trigger(string name)
    {
        foreach (var listener in Current.Plain[name])
        {
            try
            {
                ((Action)listener)();
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"A listener of {name} failed");
            }
        }
    }

    /// <summary>Raises the event that is called like its payload.</summary>
    public static void Trigger<T>(T payload) where T : struct => Trigger(Payloads.EventOf<T>(), payload);

    /// <summary>Hands a payload to its listeners. One that fails is logged and the others still hear.</summary>
    public static void Trigger<T>(string name, T payload)
    {
        foreach (var listener in Current.WithPayload[name])
        {
            try
            {
                (listener as Action<T>)?.Invoke(payload);
            }
            catch (Exception failure)
            {
                Log.Exception(failure, $"{listener.Target} failed on {name} in {listener.Method.Name}");
            }
        }
    }

    /// <summary>How many plain listeners an event has.</summary>
    public static int Count(string name) => Current.Plain[name].Length;

    /// <summary>How many payload listeners an event has, of whatever type.</summary>
    public static int CountWithPayload(string name) => Current.WithPayload[name].Length;

    /// <summary>Removes every subscription.</summary>
    public static void Clear()
    {
        Current.Plain.Clear();
        Current.WithPayload.Clear();
    }

    static void ReportIfDeaf(string name, Type? expected)
    {
        if (Payloads.Of(name) is { } carried && carried != expected)
            Log.Error($"A listener waits in vain: {name} carries {carried.Name}, not {expected?.Name ?? "nothing"}.");
    }

    sealed class Registries
    {
        public ListenerTable Plain { get; } = new();

        public ListenerTable WithPayload { get; } = new();
    }
}

/// <summary>
/// Listeners by event name. A change replaces the name's array instead of editing it, so a delivery under way goes
/// on undisturbed and a raise has nothing to copy.
/// </summary>
sealed class ListenerTable
{
    readonly Dictionary<string, Delegate[]> listeners = new(StringComparer.Ordinal);

    public Delegate[] this[string name] => listeners.GetValueOrDefault(name, []);

    public void Add(string name, Delegate listener, Scope? scope)
    {
        listeners[name] = [.. this[name], listener];
        scope?.Add(() => Remove(name, listener));
    }

    public void Remove(string name, Delegate listener)
    {
        var before = this[name];
        var index = Array.IndexOf(before, listener);
        if (index < 0)
            return;

        if (before.Length == 1)
            listeners.Remove(name);
        else
            listeners[name] = [.. before.AsSpan(0, index), .. before.AsSpan(index + 1)];
    }

    public void Clear() => listeners.Clear();
}

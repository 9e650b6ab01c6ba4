namespace Sunmerra.Core;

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

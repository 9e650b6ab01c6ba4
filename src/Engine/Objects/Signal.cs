using System.Reflection;

namespace Engine;

/// <summary>An event that content can wire to operations. Clones keep the wires and lose the listeners.</summary>
public sealed class Signal
{
    Wire[] wires = [];
    Action? listeners;

    /// <summary>Whether a raise would reach anybody.</summary>
    public bool IsHeard => wires.Length > 0 || listeners is not null;

    public void Add(Action listener) => listeners += listener;

    public void Remove(Action listener) => listeners -= listener;

    /// <summary>Listens until the scope is disposed.</summary>
    public void Listen(Scope scope, Action listener)
    {
        Add(listener);
        scope.Add(() => Remove(listener));
    }

    /// <summary>Calls the wired operations, then the listeners, each in the order of adding.</summary>
    public void Raise()
    {
        foreach (var wire in wires)
            if (wire.Target.IsAlive())
                wire.Operation.Invoke(wire.Target, BindingFlags.DoNotWrapExceptions, null, wire.Arguments, null);
        listeners?.Invoke();
    }

    internal static Signal Wired(IEnumerable<Wire> wires) => new() { wires = [.. wires] };

    internal Signal CopyWires(Func<Entity, Entity> retarget) =>
        Wired(wires.Select(wire => wire with { Target = retarget(wire.Target) }));

    internal sealed record Wire(Entity Target, MethodInfo Operation, object?[] Arguments);
}

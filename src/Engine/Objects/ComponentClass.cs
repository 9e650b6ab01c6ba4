using System.Collections.Concurrent;
using System.Reflection;

namespace Engine;

/// <summary>What the frame loop needs to know about a class of component, found out once.</summary>
sealed record ComponentClass(int Order, bool Steps, bool StepsLate)
{
    static readonly ConcurrentDictionary<Type, ComponentClass> Known = new();

    public static ComponentClass Of(Type type) => Known.GetOrAdd(type, static type => new ComponentClass(
        type.GetCustomAttribute<OrderAttribute>()?.Number ?? 0, Overrides(type, "Step"), Overrides(type, "LateStep")));

    static bool Overrides(Type type, string call) =>
        type.GetMethod(call, BindingFlags.Instance | BindingFlags.NonPublic, [])?.DeclaringType != typeof(Component);
}

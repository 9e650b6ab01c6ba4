using System.Collections.Frozen;
using System.Reflection;

namespace Sunmerra.Core;

/// <summary>Which payload belongs to which of the game's events.</summary>
static class Payloads
{
    static readonly FrozenDictionary<string, Type> ByEvent = FindAll();

    /// <summary>The event that carries a payload.</summary>
    public static string EventOf<T>() => Known<T>.EventName;

    /// <summary>What an event carries; null for a plain event, and for a name that the game does not know.</summary>
    public static Type? Of(string eventName) => ByEvent.GetValueOrDefault(eventName);

    static string EventCarrying(Type type) => type.GetCustomAttribute<EventNameAttribute>()?.Name ?? type.Name;

    static FrozenDictionary<string, Type> FindAll()
    {
        var names = typeof(Consts.EventNames).GetFields().Select(field => field.GetRawConstantValue()).ToHashSet();
        return typeof(Payloads).Assembly.GetTypes().Where(type => type is { IsValueType: true, IsEnum: false })
            .Where(type => names.Contains(type.Name) || type.IsDefined(typeof(EventNameAttribute)))
            .ToFrozenDictionary(EventCarrying);
    }

    static class Known<T>
    {
        public static readonly string EventName = EventCarrying(typeof(T));
    }
}

/// <summary>Marks a payload whose event is not called like the payload's type.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class EventNameAttribute(string name) : Attribute
{
    public string Name => name;
}

namespace Sunmerra.Core;

/// <summary>Marks a payload whose event is not called like the payload's type.</summary>
[AttributeUsage(AttributeTargets.Struct)]
public sealed class EventNameAttribute(string name) : Attribute
{
    public string Name => name;
}

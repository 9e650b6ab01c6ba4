namespace Platform.Device;

/// <summary>
/// Makes a class answer to the name of a phone's class. Its public methods and properties can then be reached through
/// the bridge; the "static" ones belong to the world's one instance of it, <c>World.Local</c>.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class NativeClassAttribute(string name) : Attribute
{
    public string Name => name;
}

namespace Engine;

/// <summary>
/// Components with lower numbers are created, started and stepped first. Without one the number is 0.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class OrderAttribute(int number) : Attribute
{
    public int Number => number;
}

namespace Engine;

/// <summary>Marks a member that a clone takes over from its original, though content does not set it.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class ClonedAttribute : Attribute;

/// <summary>Marks a member that content sets; on a class or struct, all of its public ones.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property | AttributeTargets.Class | AttributeTargets.Struct)]
public class AuthoredAttribute : ClonedAttribute
{
    /// <summary>The least that a number may be.</summary>
    public double Min { get; set; } = double.NegativeInfinity;

    /// <summary>The most that a number may be.</summary>
    public double Max { get; set; } = double.PositiveInfinity;
}

/// <summary>
/// Binds a member to the descendant of its name, in any case, or of the given path, unless content sets it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class ChildAttribute(string? path = null) : AuthoredAttribute
{
    public string? Path => path;
}

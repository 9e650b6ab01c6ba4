namespace Tervani;

/// <summary>A name under which configurations and stored files may still know this type.</summary>
[AttributeUsage(AttributeTargets.Class | AttributeTargets.Interface | AttributeTargets.Struct | AttributeTargets.Enum,
    AllowMultiple = true, Inherited = false)]
public sealed class FormerlyKnownAsAttribute(string previousName) : Attribute
{
    /// <summary>The full name, with a comma and the assembly if it was stored so.</summary>
    public string PreviousName => previousName;
}

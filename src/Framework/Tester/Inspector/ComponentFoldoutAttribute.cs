namespace Tervani.Tester;

/// <summary>Names a class of component that an <see cref="IComponentFoldout"/> draws.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class ComponentFoldoutAttribute(Type type, bool overridable = false) : Attribute
{
    public Type Type { get; } = type;

    /// <summary>Whether it gives way to another declaration for the same class.</summary>
    public bool Overridable { get; } = overridable;
}

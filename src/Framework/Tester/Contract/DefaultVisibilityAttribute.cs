namespace Tervani.Tester;

/// <summary>Whether a panel is shown when the configuration does not say. One without this mark is.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DefaultVisibilityAttribute(bool enabledByDefault) : Attribute
{
    public bool EnabledByDefault { get; } = enabledByDefault;
}

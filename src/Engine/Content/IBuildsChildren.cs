namespace Engine;

/// <summary>A component that makes children from its authored fields, which the file can then change by name.</summary>
public interface IBuildsChildren
{
    /// <summary>Called once by the loader, before anything is created. Clones copy the children instead.</summary>
    void BuildChildren();
}

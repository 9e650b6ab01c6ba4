namespace Sunmerra.Flow;

/// <summary>
/// Marks a text of a task that names a class of cabin objects, so that the content check can test it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class BaseObjectTypeAttribute : Attribute
{
    /// <summary>What the named class has to derive from.</summary>
    public virtual Type Family => typeof(ITaskTarget);
}

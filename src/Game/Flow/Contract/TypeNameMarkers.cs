using Sunmerra.Cabin;

namespace Sunmerra.Flow;

/// <summary>
/// Marks a text of a task that names a class of cabin objects, so that the content check can test it.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class BaseObjectTypeAttribute : Attribute
{
    /// <summary>What the named class has to derive from.</summary>
    public virtual Type Family => typeof(BaseObject);
}

/// <summary>Marks a text that names a class of things which the player can put down or let go of.</summary>
public sealed class ReleasableObjectTypeAttribute : BaseObjectTypeAttribute
{
    /// <inheritdoc/>
    public override Type Family => typeof(IReleasable);
}

/// <summary>Marks a text that names a class of release areas.</summary>
public sealed class ReleaseAreaTypeAttribute : BaseObjectTypeAttribute
{
    /// <inheritdoc/>
    public override Type Family => typeof(ReleaseAreaGrid);
}

using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Marks a text that names a class of things which the player can put down or let go of.</summary>
public sealed class ReleasableObjectTypeAttribute : BaseObjectTypeAttribute
{
    public override Type Family => typeof(IReleasable);
}

/// <summary>Marks a text that names a class of release areas.</summary>
public sealed class ReleaseAreaTypeAttribute : BaseObjectTypeAttribute
{
    public override Type Family => typeof(ReleaseAreaGrid);
}

using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Shuts every cabin door that is still open.</summary>
public sealed class AutoCloseDoor : InstantTask
{
    /// <inheritdoc/>
    protected override void Run(TaskRunner runner) => TaskTypes.Objects<DoorObject>().ForEach(door => door.CloseDoor());
}

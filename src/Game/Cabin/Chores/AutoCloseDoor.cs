using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>Shuts every cabin door that is still open.</summary>
public sealed class AutoCloseDoor : InstantTask
{
    protected override void Run(TaskRunner runner) =>
        TaskTargets.Objects<DoorObject>().ForEach(door => door.CloseDoor());
}

using Sunmerra.Flow;

namespace Sunmerra.Cleaning;

/// <summary>Has the floor dirty from the start of a flow that holds this task.</summary>
public sealed class ActivateVacuumDirtTask : InstantTask
{
    public static void ActivateAll()
    {
        foreach (var vacuum in World.All<VacuumCleanerHoldable>().ToList()) vacuum.ActivateDirtyAreas();
    }

    public override void PrepareWorldAtFlowStart() => ActivateAll();

    protected override void Run(TaskRunner runner) { }
}

using Sunmerra.Cleaning;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>The player cleans up after everybody whose bag came too late.</summary>
public sealed class VomitSpillCleaningTask : BaseTaskSo
{
    public override string TargetObjectTypeName => nameof(PassengerSpillSpot);

    public override bool IsDisabledByPassengerConfig => !VomitFailTracker.HasAny;

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var spots = VomitFailTracker.GetFailedPassengers().Select(PassengerSpillSpot.FindForPassenger)
            .OfType<PassengerSpillSpot>().Distinct().ToList();
        using var run = BeginRun();
        run.Scope.Add(VomitFailTracker.Clear);
        if (spots.Count == 0) return;
        spots.ForEach(spot => spot.SetDirty(true, PassengerSpillKind.Vomit));
        await DirtSpot.UntilAllAreClean(run, spots, token);
    }
}

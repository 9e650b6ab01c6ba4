using Sunmerra.Cleaning;
using Sunmerra.Flow;

namespace Sunmerra.Emergencies;

/// <summary>The player cleans up after everybody whose bag came too late.</summary>
public sealed class VomitSpillCleaningTask : BaseTaskSo
{
    public override string TargetObjectTypeName => nameof(PassengerSpillSpot);

    public override bool IsDisabledByPassengerConfig => !VomitFailTracker.HasAny;

    public override Task RunAsync(TaskRunner runner, CancellationToken token) => RunCleanupAsync(TaskName, token);

    /// <summary>Waits until their puddles are gone, counting them in the row of that name.</summary>
    public static async Task RunCleanupAsync(string rowName, CancellationToken token)
    {
        var spots = VomitFailTracker.GetFailedPassengers().Select(PassengerSpillSpot.FindForPassenger)
            .OfType<PassengerSpillSpot>().Distinct().ToList();
        using var run = new TaskRun(rowName);
        run.Scope.Add(VomitFailTracker.Clear);
        if (spots.Count == 0) return;
        spots.ForEach(spot => spot.SetDirty(true, PassengerSpillKind.Vomit));
        await DirtSpot.UntilAllAreClean(run, spots, token);
    }
}

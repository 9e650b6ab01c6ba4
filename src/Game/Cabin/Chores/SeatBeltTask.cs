using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>A few seated passengers have their belts open; the player fastens them.</summary>
public sealed class SeatBeltTask : FixtureTask<SeatBeltBehavior>
{
    /// <summary>The least number of belts opened at a time.</summary>
    [Authored] public int MinBeltsToTrigger { get; init; } = 1;

    /// <summary>The most belts opened at a time.</summary>
    [Authored] public int MaxBeltsToTrigger { get; init; } = 3;

    public override string TargetObjectTypeName => nameof(SeatBeltBehavior);

    protected override (int Fewest, int Most) Wanted => (MinBeltsToTrigger, MaxBeltsToTrigger);

    protected override List<SeatBeltBehavior> FindCandidates()
    {
        var seats = SeatController.All;
        var belts = seats.Where(seat => seat.IsOccupied)
            .Select(seat => seat.SeatBelt?.Get<SeatBeltBehavior>())
            .OfType<SeatBeltBehavior>()
            .ToList();

        if (seats.Count == 0)
            Log.Warning("SeatBeltTask: no SeatController in the scene, task skipped.");
        else if (belts.Count == 0)
            Log.Warning("SeatBeltTask: no seat occupied by a passenger, or no SeatBeltBehavior added, task skipped.");
        return belts;
    }

    protected override void Arm(List<SeatBeltBehavior> chosen, TaskRun run) => chosen.ForEach(belt => belt.Activate());

    protected override string Announce(int count, int poolSize) =>
        $"SeatBeltTask: {count} belts chosen (pool of occupied seats: {poolSize}).";
}

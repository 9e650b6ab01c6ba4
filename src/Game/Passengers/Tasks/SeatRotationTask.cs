/*
 * Gives the base task its candidate seat backs, preferring occupied seats, and lays down those
 * chosen.
 */
using Sunmerra.Cabin;
using Sunmerra.Flow;

namespace Sunmerra.Passengers;

/// <summary>A few seat backs are laid back; the player puts them upright.</summary>
public sealed class SeatRotationTask : FixtureTask<SeatObjectBehavior>
{
    /// <summary>The most seats laid back at a time.</summary>
    [Authored] public int MaxSeatsToRotate { get; init; } = 3;

    public override string TargetObjectTypeName => nameof(SeatObjectBehavior);

    protected override (int Fewest, int Most) Wanted => (1, MaxSeatsToRotate);

    protected override List<SeatObjectBehavior> FindCandidates()
    {
        // An empty seat passes the last test, because a null occupant doesn't match the pattern.
        var free = AllFixtures().FindAll(back =>
            !back.IsServeReclined && !back.IsSleepReclined && Occupant(back) is not { HoldsExclusivePose: true });
        // Empty seats never top up a short list: with ten free backs, two of them occupied, only
        // those two are returned, even if three may be laid back.
        var occupied = free.FindAll(back => Occupant(back) is not null);
        return occupied.Count > 0 ? occupied : free;
    }

    protected override void Arm(List<SeatObjectBehavior> chosen, TaskRun run) => chosen.ForEach(back => back.LayDown());

    protected override string Announce(int count, int poolSize) =>
        $"SeatRotationTask: {count} seats chosen (pool: {poolSize}, occupied preferred).";

    /// <summary>
    /// Null means either an empty seat or no SeatController among the parents.
    /// </summary>
    static NpcPassenger? Occupant(SeatObjectBehavior back) => back.Object.GetInParents<SeatController>()?.SittingNpc;
}

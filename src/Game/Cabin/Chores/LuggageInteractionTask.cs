using Sunmerra.Core;
using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>What the player does to the overhead bins.</summary>
public enum LuggageInteractionMode
{
    Open,
    Close,
}

/// <summary>Leaves a few overhead bins to the player; all the others open or close by themselves.</summary>
public sealed class LuggageInteractionTask : FixtureTask<LuggageBehavior>
{
    /// <summary>The least number of bins left to the player.</summary>
    [Authored] public int MinLuggageToTrigger { get; init; } = 1;

    /// <summary>The most bins left to the player.</summary>
    [Authored] public int MaxLuggageToTrigger { get; init; } = 3;

    /// <summary>Whether those nearest the cabin door are left, instead of random ones.</summary>
    [Authored] public bool PickClosestToCabinDoor { get; init; }

    /// <summary>What is done to the bins.</summary>
    [Authored] public LuggageInteractionMode Mode { get; init; } = LuggageInteractionMode.Close;

    public override string TargetObjectTypeName => nameof(LuggageBehavior);

    protected override (int Fewest, int Most) Wanted => (MinLuggageToTrigger, MaxLuggageToTrigger);

    bool Closes => Mode == LuggageInteractionMode.Close;

    /// <summary>Where the cabin door is: of several, the one with the smallest z, then the smallest x.</summary>
    public static bool TryGetCabinDoorPosition(out Vector3 position)
    {
        var doors = TaskTargets.Objects<DoorObject>().ConvertAll(door => door.Object.Position);
        position = doors.OrderBy(door => MathF.Round(door.Z, 4)).ThenBy(door => door.X).FirstOrDefault();
        return doors.Count > 0;
    }

    public override void ForceComplete()
    {
        if (CurrentRun is not { } run) return;
        foreach (var bin in run.Unused.OfType<LuggageBehavior>().Where(bin => bin.IsAlive())) Switch(bin);
        base.ForceComplete();
        run.Complete();
    }

    protected override List<LuggageBehavior> FindCandidates() => AllFixtures().FindAll(bin => bin.IsOpen || !Closes);

    protected override void Rank(List<LuggageBehavior> pool)
    {
        var isNearFirst = TryGetCabinDoorPosition(out var door) && PickClosestToCabinDoor;
        if (!isNearFirst) base.Rank(pool);

        // Whoever is sent to a bin should find a bag in it.
        List<LuggageBehavior> ranked = [.. pool
            .OrderBy(bin => bin.HoldsBag ? 0 : 1)
            .ThenBy(bin => isNearFirst ? Vector3.DistanceSquared(bin.Object.Position, door) : 0)];
        pool.Clear();
        pool.AddRange(ranked);
    }

    protected override void Arm(List<LuggageBehavior> chosen, TaskRun run)
    {
        foreach (var bin in TaskTargets.Objects<LuggageBehavior>().Except(chosen)) Switch(bin);
        foreach (var bin in chosen)
        {
            if (!Closes) bin.ForceClose();
            bin.Activate();
        }

        // The bins hang where the progress bar is drawn.
        IPlayerDisplay.Current?.SetProgressHudVisible(false);
        run.Scope.Add(() => IPlayerDisplay.Current?.SetProgressHudVisible(true));
    }

    protected override string Announce(int count, int poolSize) => Closes
        ? $"LuggageInteractionTask: {count} open bins left to the player (to close), the rest close by themselves."
        : $"LuggageInteractionTask: {count} bins left to the player (to open), the rest open by themselves.";

    void Switch(LuggageBehavior bin)
    {
        if (Closes) bin.ForceClose();
        else bin.ForceOpen();
    }
}

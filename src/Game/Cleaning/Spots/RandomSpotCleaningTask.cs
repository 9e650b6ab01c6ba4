using Sunmerra.Flow;
using Sunmerra.Passengers;

namespace Sunmerra.Cleaning;

/// <summary>Makes a few spots dirty, and waits until the player has cleaned them.</summary>
public abstract class RandomSpotCleaningTask : BaseTaskSo
{
    /// <summary>The fewest spots, on a level that has no passenger counts.</summary>
    [Authored] public int MinSpotsToClean { get; init; } = 1;

    /// <summary>The most spots, on such a level.</summary>
    [Authored] public int MaxSpotsToClean { get; init; } = 3;

    public override bool IsDisabledByPassengerConfig => LevelCount < 1;

    /// <summary>The most spots that the level in play allows.</summary>
    protected abstract int LevelCount { get; }

    /// <summary>What the log calls the chosen spots.</summary>
    protected abstract string Chosen { get; }

    /// <summary>What the log says when there is nothing to choose from.</summary>
    protected abstract string NoneFound { get; }

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        if (PassengerAssignmentService.ResolveConfig() is not null && LevelCount < 1) return;
        List<DirtSpot> pool = [.. Candidates().Distinct()];
        if (pool.Count == 0)
        {
            Log.Warning($"{GetType().Name}: {NoneFound}");
            return;
        }

        int count = DrawCount(pool.Count);
        Chance.Shuffle(pool);
        var spots = pool[..count];
        Log.Info($"{GetType().Name}: {count} {Chosen} chosen (pool: {pool.Count}).");

        using var run = BeginRun();
        spots.ForEach(spot => spot.SetDirty(true));
        await DirtSpot.UntilAllAreClean(run, spots, token);
    }

    /// <summary>The spots that could get dirty now.</summary>
    protected abstract IEnumerable<DirtSpot> Candidates();

    int DrawCount(int available)
    {
        var (fewest, most) = LevelCount >= 1 ? (1, LevelCount) : (MinSpotsToClean, MaxSpotsToClean);
        fewest = Math.Clamp(fewest, 1, available);
        return Chance.Range(fewest, Math.Clamp(most, fewest, available) + 1);
    }
}

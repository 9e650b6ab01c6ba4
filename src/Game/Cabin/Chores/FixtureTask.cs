using Sunmerra.Flow;

namespace Sunmerra.Cabin;

/// <summary>
/// A chore on a handful of the cabin's fixtures: some are picked and put out of order, and the player sees to each.
/// The kinds differ in which fixtures can be picked, how many, and what "out of order" means.
/// </summary>
public abstract class FixtureTask<TFixture> : BaseTaskSo where TFixture : InteractableObject
{
    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var pool = FindCandidates();
        if (pool.Count == 0) return;

        var fewest = Math.Clamp(Wanted.Fewest, 1, pool.Count);
        var count = Chance.Range(fewest, Math.Clamp(Wanted.Most, fewest, pool.Count) + 1);
        Rank(pool);
        var chosen = pool[..count];
        Log.Info(Announce(count, pool.Count));

        using var run = BeginRun();
        run.ActivateSoft(typeof(TFixture));
        Arm(chosen, run);
        await run.UntilEachIsUsed(chosen, token);
    }

    /// <summary>What the player did not get to stays out of order, but is no target any more.</summary>
    public override void ForceComplete()
    {
        foreach (var fixture in CurrentRun?.Unused ?? []) fixture.IfAlive()?.SetTaskTargetAvailable(false);
    }

    /// <summary>How many fixtures the author asks for; the pool's size and a least of one bound both.</summary>
    protected abstract (int Fewest, int Most) Wanted { get; }

    /// <summary>The fixtures that could be picked now.</summary>
    protected abstract List<TFixture> FindCandidates();

    /// <summary>Puts those first that are to be picked.</summary>
    protected virtual void Rank(List<TFixture> pool) => Chance.Shuffle(pool);

    /// <summary>Puts the picked fixtures out of order and makes them targets.</summary>
    protected abstract void Arm(List<TFixture> chosen, TaskRun run);

    /// <summary>The log's line about the pick.</summary>
    protected abstract string Announce(int count, int poolSize);

    /// <summary>All fixtures of the sort; warns when the cabin has none.</summary>
    protected List<TFixture> AllFixtures()
    {
        var all = TaskTargets.Objects<TFixture>();
        if (all.Count == 0)
            Log.Warning($"{GetType().Name}: no {typeof(TFixture).Name} found in the scene, task skipped.");
        return all;
    }
}

/*
 * Lays random forgotten items at random spawn points and waits until each has been collected. It
 * starts once the basket is held or the round is skipped, and shares its items and flags with the
 * tasks before and after it through ForgottenItemRuntime. SpawnItems fills the shared list,
 * RunAsync counts the collecting, and ForceComplete settles whatever is left.
 */
using Sunmerra.Flow;

namespace Sunmerra.Care;

/// <summary>The round's second step: things lie about the cabin, and the player gathers them into the basket.</summary>
public sealed class CollectForgottenItemsTask : BaseTaskSo
{
    /// <summary>What can be left behind; by default the shipped things.</summary>
    [Authored] public LostItemDatabaseSo? Database { get; init; }

    /// <summary>How many things; never two of a kind, nor two in one place.</summary>
    [Authored(Min = 1)] public int RequiredCount { get; init; } = 3;

    public override string TargetObjectTypeName => nameof(ForgottenItemCollectable);

    static ForgottenItemRuntime Round => ForgottenItemRuntime.Current;

    public override Task WaitUntilActionableAsync(CancellationToken token) =>
        TaskRun.Until(() => Round.IsBasketReady, token);

    public override async Task RunAsync(TaskRunner runner, CancellationToken token)
    {
        var round = Round;
        round.CollectionComplete = false;
        round.DestroySpawnedItems();
        using var run = BeginRun();
        // The return task waits for this flag, so it is set on the way out of a skipped, empty or
        // cancelled run too.
        run.Scope.Add(() => round.CollectionComplete = true);
        if (round.Skipped) return;

        run.ShowProgress(0, RequiredCount);
        SpawnItems();
        if (round.SpawnedItems.Count == 0)
        {
            Log.Warning("CollectForgottenItemsTask: no forgotten items spawned.");
            return;
        }

        run.Activate(typeof(ForgottenItemCollectable));
        await run.UntilEach(round.SpawnedItems, WhenCollected, token);

        void WhenCollected(ForgottenItemCollectable item, Action count)
        {
            item.OnCollect += count;
            // Items outlive the run, so the handler must come off with it.
            run.Scope.Add(() => item.OnCollect -= count);
        }
    }

    public override void ForceComplete()
    {
        // Forced before anything was laid, the round still lays its items, so that the basket ends
        // up filled.
        if (!Round.Skipped && Round.SpawnedItems.Count == 0) SpawnItems();
        Round.SpawnedItems.ForEach(item => item.IfAlive()?.SettleImmediate());
        Round.CollectionComplete = true;
        CurrentRun?.Complete();
    }

    void SpawnItems()
    {
        var (things, spots) = (Database ?? LostItemDatabaseSo.Resolve(), LostItemSpawnPoint.GetActivePoints().ToList());
        List<LostItemDefinition> chosen = [];
        // The third check also fills the list of chosen items. If any check fails the list stays
        // empty, and the loop below lays nothing.
        var lack = things is null ? "LostItemDatabase missing"
            : spots.Count == 0 ? "no LostItemSpawnPoint in scene"
            : things.TryGetRandomUniqueDefinitions(RequiredCount, chosen, requireCollectable: true) ? null
            : "no valid lost-item definitions";
        if (lack is not null) Log.Warning($"CollectForgottenItemsTask: {lack}.");

        Chance.Shuffle(spots);
        // Zip stops at the shorter list: with three items and two spots, two are laid, each on its
        // own spot.
        foreach (var (definition, spot) in chosen.Zip(spots))
        {
            var item = spot.Lay<ForgottenItemCollectable>(definition)!;
            item.Configure(definition.ItemType);
            Round.SpawnedItems.Add(item);
        }
    }
}

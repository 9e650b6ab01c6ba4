namespace Tervani.Ads;

/// <summary>Several providers that prepare side by side.</summary>
sealed class PrepareRace<T>(SelectionContext<T> context, IEnumerable<IAdUnitProvider<T>> runners, int timeoutMs)
    where T : IAdResult
{
    readonly OrderedDictionary<IAdUnitProvider<T>, Task<bool>> tasks =
        new(runners.Select(runner => KeyValuePair.Create(runner, context.Prepare(runner, timeoutMs))));

    /// <summary>Whether there is nothing more to expect of a provider, ready or not.</summary>
    public bool IsResolved(IAdUnitProvider<T>? provider) => provider is null || OutcomeOf(provider).IsCompleted;

    public Task OutcomeOf(IAdUnitProvider<T> provider) => tasks.GetValueOrDefault(provider) ?? Task.CompletedTask;

    /// <summary>The first to have an outcome; of several that have one, the best paying.</summary>
    public async Task<IAdUnitProvider<T>> FirstResolved()
    {
        await Task.WhenAny(tasks.Values);
        return tasks.Keys.First(IsResolved);
    }

    /// <summary>
    /// Asks a judge again after each outcome, until it names a winner or no outcome is left to wait for.
    /// </summary>
    public async Task<IAdUnitProvider<T>?> Winner(Func<IAdUnitProvider<T>?> judge)
    {
        while (true)
        {
            if (judge() is { } winner) return winner;
            var running = tasks.Values.Where(task => !task.IsCompleted).ToList();
            if (running.Count == 0) return null;
            await Task.WhenAny(running);
        }
    }
}

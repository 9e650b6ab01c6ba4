/*
 * Asks the enabled sources for key and value pairs side by side and merges the answers into one
 * dictionary, which the lifecycle controller awaits before it starts the vendor's kit.
 * GetAdditionalData sends a source through AskInTime if a limit applies to it, else through Ask,
 * and both rely on Fetch. A source that fails costs at most its own pairs, so the start still gets
 * the rest.
 */
namespace Tervani.Attribution;

/// <summary>Gathers the pairs that go with the report of the start, from all sources side by side.</summary>
sealed class AppsFlyerAdditionalDataController
{
    const string Name = nameof(AppsFlyerAdditionalDataController);

    List<IAttributionAdditionalDataSource>? sources;

    /// <summary>
    /// The list is built once and kept, so Enabled is read only on the first call. The lifecycle
    /// controller also calls this while it waits for consent, so the sources already exist when
    /// they are asked.
    /// </summary>
    public List<IAttributionAdditionalDataSource> CreateDataSources()
    {
        if (sources is not null) return sources;
        sources = ReflectionUtility.CreateAll<IAttributionAdditionalDataSource>().FindAll(source => source.Enabled);
        this.Note($"Created '{sources.Count}' data sources");
        return sources;
    }

    /// <summary>Never ends within the call. Of two values for one key, the one that came first stays.</summary>
    /// <param name="timeoutSeconds">For the sources that can time out; at 0 they cannot.</param>
    public async Task<Dictionary<string, string>> GetAdditionalData(float timeoutSeconds)
    {
        this.Note();
        var gathered = new Dictionary<string, string>();
        // ConvertAll starts the requests before any of them is waited for here. Each merges its
        // own answer as soon as it has one, so a quick source beats a slow one to a shared key,
        // whatever their order in the list.
        var asked = CreateDataSources().ConvertAll(async source => ApplySourceAdditionalData(
            timeoutSeconds > 0 && source is IAttributionAdditionalDataSourceWithTimeout fallback
                ? await AskInTime(source, fallback, timeoutSeconds)
                : await Ask(source),
            gathered));
        await Wait.Until(() => asked.TrueForAll(task => task.IsCompleted), World.Current.Lifetime);
        // Ask turns ordinary exceptions into an empty list, so a fault here comes from elsewhere,
        // such as a fallback that throws. Cancelled tasks do not count as faulted and are not
        // logged.
        foreach (var failed in asked.Where(task => task.IsFaulted))
            Log.Error("Failed to fetch additional data from attribution data source: "
                + $"{failed.Exception}. Calling callback with whatever data was successfully fetched");
        this.Note("Running callback");
        return gathered;
    }

    static async Task<List<(string, string)>?> Ask(IAttributionAdditionalDataSource source)
    {
        try
        {
            return await Fetch(source);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"Exception when getting additional data from data source '{source.GetType().Name}':'{failure}'");
            return [];
        }
    }

    static async Task<List<(string, string)>?> AskInTime(
        IAttributionAdditionalDataSource source, IAttributionAdditionalDataSourceWithTimeout fallback, float seconds)
    {
        Log.Info($"{Name} :: GetAdditionalData will time out after '{seconds}' for '{source.GetType().Name}");
        var (answer, deadline) = (Fetch(source), Clock.RealTime + seconds);
        // With a limit of 5 the wait ends at the answer or after 5 seconds. A failed fetch ends it
        // too and leads to the fallback as well. An answer that comes later is dropped, because
        // only the result of this method is merged.
        await Wait.Until(() => answer.IsCompleted || Clock.RealTime >= deadline, World.Current.Lifetime);
        if (answer.IsCompletedSuccessfully) return answer.Result;

        Log.Warning($"{Name} additional data retrieval failed from '{source}' - timeout");
        return fallback.GetAdditionalDataAfterTimeout();
    }

    /// <summary>
    /// As an async method it turns an exception from Initialize into a failed task, which AskInTime
    /// can then answer with the fallback.
    /// </summary>
    static async Task<List<(string, string)>?> Fetch(IAttributionAdditionalDataSource source)
    {
        source.Initialize();
        var pairs = await source.GetAdditionalDataAsync();
        Log.Info($"{Name} additional data retrieved successfully from '{source}'");
        return pairs;
    }

    void ApplySourceAdditionalData(List<(string, string)>? pairs, Dictionary<string, string> gathered)
    {
        if (pairs is null) this.Warn("Additional data source returned null.");
        foreach (var (key, value) in pairs ?? [])
        {
            if (gathered.TryAdd(key, value)) continue;
            Log.Warning($"{Name} failed to add additional data key '{key}' with value '{value}' to dictionary because "
                + "key was already added");
        }
    }
}

/*
 * Fetches from the publisher's server and from the remote values side by side, and applies the
 * merge of both caches when either ends. Initialize queues Start, which sets off FollowWeb and, if
 * its service exists, FollowValues. Each raises its own finished flag, and CheckCompletion calls
 * the waiting callbacks once both are up. The subscriptions last until Deinitialize disposes the
 * scope.
 */
namespace Tervani.Remote;

/// <summary>
/// Applies the publisher's diff merged with the one among the remote values, which wins. Both are kept, so whichever
/// arrives is merged with the last known of the other.
/// </summary>
public sealed class WebConfiguratorAndFirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    const string PreLog = "Web Configurator and Firebase Remote Config Handler";
    const string KeptDiffKey = "firebaseConfigDiffHandlerCache";

    readonly Scope whileInitialized = new();
    Action? initializationCallback;
    bool wasInitialized, isWebFinished, areValuesFinished;

    public bool IsAwaitable => false;

    public void Initialize(Action? configDownloaded)
    {
        // Added before the check below, so a second call made while the first is under way joins
        // it.
        initializationCallback += configDownloaded;
        Log.Info(wasInitialized ? $"{PreLog} config already initializing" : $"{PreLog} starting initialization");
        if (!wasInitialized) AfterStart.Run(Start, whileInitialized);
        wasInitialized = true;
    }

    public void Deinitialize(Action finished)
    {
        whileInitialized.Dispose();
        finished();
    }

    static string? MergedDiff()
    {
        var (web, kept) = (ConfigDiffCache.GetCachedConfigDiff(), Preferences.GetString(KeptDiffKey));
        // Equal texts need no merge, and if only one of the two can be read as a diff, that one is
        // used alone.
        if (kept == web || RemoteDiff.Read(kept) is not { } winning) return web;
        if (RemoteDiff.Read(web) is not { } merged) return kept;
        // The order decides who wins: with a=1, b=2 from the web and b=3 kept, b ends as 3.
        merged.Update(winning);
        return Json.GetJsonFromPropertyTree(merged);
    }

    void Start()
    {
        if (Core.GetService<WebConfiguratorService>() is not { } web) return;
        FollowWeb(web);
        if (Core.GetService<IFirebaseRemoteConfigService>() is { } values) FollowValues(values);
        else
            Log.Warning("Web Configurator and Firebase remote handler could not find Firebase remote config service. "
                + "It is recommended to either install Firebase or use another remote config handler.");
    }

    void FollowWeb(WebConfiguratorService service)
    {
        service.ConfigDiffDownloaded += ApplyMerged;
        whileInitialized.Add(() => service.ConfigDiffDownloaded -= ApplyMerged);
        service.DownloadConfigDiff((isSuccess, text) =>
        {
            // After a success the event has already applied the merge, as the service raises it
            // before this callback.
            if (!isSuccess) ApplyMerged(null);
            isWebFinished = true;
            CheckCompletion();
        });

        // The argument goes unused because the service caches the text before raising the event,
        // and MergedDiff reads it there.
        void ApplyMerged(string? downloaded) => service.ApplyConfigDiff(MergedDiff());
    }

    void FollowValues(IFirebaseRemoteConfigService service)
    {
        service.RemoteConfigUpdated += OnUpdated;
        whileInitialized.Add(() => service.RemoteConfigUpdated -= OnUpdated);
        service.FetchRemoteConfig(KeepAndApply, ApplyMerged);

        void OnUpdated(IReadOnlyDictionary<string, string> values, IReadOnlyList<string> keys) => KeepAndApply(values);

        void KeepAndApply(IReadOnlyDictionary<string, string> values)
        {
            // If the key is missing, an empty text replaces the diff kept before, which then no
            // longer takes part in the merge.
            Preferences.SetString(KeptDiffKey, values.GetValueOrDefault(service.GetCoreDiffKey() ?? "", ""));
            ApplyMerged();
        }

        void ApplyMerged()
        {
            RemoteDiff.Apply(MergedDiff());
            areValuesFinished = true;
            CheckCompletion();
        }
    }

    void CheckCompletion()
    {
        // Later updates of the values come through here again; the callbacks are cleared before
        // they are called, so none runs twice.
        if (!isWebFinished || !areValuesFinished) return;
        (var callback, initializationCallback) = (initializationCallback, null);
        callback?.Invoke();
    }
}

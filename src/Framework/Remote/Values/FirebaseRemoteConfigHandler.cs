/*
 * Gets the configuration patch from the remote values while the app starts. If the facade waits
 * for the remote config, the client is started ahead of its service and the fetch follows its
 * ready event; otherwise the fetch is left to AfterStart. Both ways meet in GetRemoteConfig, which
 * applies the diff and then reports back. The scope untilFetching holds what is pending until the
 * fetch begins or the handler is deinitialized.
 */
using Tervani.Analytics;

namespace Tervani.Remote;

/// <summary>Fetches the remote values at the start, and makes the diff among them the permanent patch.</summary>
public sealed class FirebaseRemoteConfigHandler : IRemoteConfigHandler
{
    const string NoKey =
        "Core remote config key is empty in Firebase Remote Config Config Node. Cannot download remote diff.";

    readonly Scope untilFetching = new();

    /// <summary>The services cannot wait for a fetch that waits for the consent which one of them asks.</summary>
    public bool IsAwaitable => !FirebaseRemoteConfigConfigNode.Live.delayFetchUntilConsent;

    static IFirebaseRemoteConfig Client => FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;

    public void Initialize(Action? configDownloaded)
    {
        var key = FirebaseRemoteConfigConfigNode.Live.coreDiffKey;
        var facade = Core.Config.GetConfigNode<ServicesFacadeConfigNode>(ServicesFacadeConfigNode.ConfigKey);
        if (string.IsNullOrEmpty(key))
        {
            // A start that waits for the patch cannot go on without a key, so this throws.
            // Otherwise the caller is told at once that the step is over, with nothing patched.
            if (facade.waitForRemoteConfig) throw new InvalidOperationException(NoKey);
            Log.Warning(NoKey);
            configDownloaded?.Invoke();
        }
        else if (facade.waitForRemoteConfig)
        {
            StartClientEarly(() => GetRemoteConfig(key, configDownloaded));
        }
        else
        {
            AfterStart.Run(() => GetRemoteConfig(key, configDownloaded), untilFetching);
        }
    }

    public void Deinitialize(Action finished)
    {
        untilFetching.Dispose();
        finished();
    }

    void StartClientEarly(Action whenReady)
    {
        Log.Info("Waiting for config.");
        FirebaseWrapper.Firebase.Initialize();
        // Subscribed before Initialize, so that the ready event cannot be missed. The removal goes
        // into the scope, which makes it run on either way out.
        Client.FirebaseRemoteConfigInitializedSuccessful += whenReady;
        untilFetching.Add(() => Client.FirebaseRemoteConfigInitializedSuccessful -= whenReady);
        Client.Initialize();
    }

    void GetRemoteConfig(string key, Action? finished)
    {
        // Drops the subscription first, so that another ready event does not start a second fetch.
        untilFetching.Dispose();
        Log.Info("Fetching remote config.");
        Client.FetchRemoteConfig(
            values =>
            {
                // The patch comes before the callback, so whoever waited sees the patched
                // configuration. Overrides are already laid over these values: an enabled one for
                // this key replaces the fetched diff.
                ApplyDiff(values, key);
                finished?.Invoke();
            },
            () =>
            {
                // A failure also calls back, so the start goes on with the configuration it has.
                Log.Error("Downloading Firebase Remote Config failed.");
                finished?.Invoke();
            });
    }

    static void ApplyDiff(IReadOnlyDictionary<string, string> values, string key)
    {
        if (!values.TryGetValue(key, out var diff))
        {
            Log.Warning($"Cannot apply remote diff from Firebase Remote Config. No Core Config diff with key: {key}");
            return;
        }
        RemoteDiff.Apply(diff);
        Log.Info("Core Config patched with remote diff from Firebase Remote Config.");
    }
}

/*
 * Offers the shared client under the service interface and keeps no state of its own. Properties,
 * events and fetches are passed straight to the client, so code that uses the client directly, as
 * the handler does before the services exist, sees the same map and joins the same fetch.
 */
using Tervani.Analytics;

namespace Tervani.Remote;

/// <summary>Makes the device's client for remote values a service.</summary>
[RequiredServices(typeof(IFirebaseService), typeof(IFrameHostService))]
public sealed class FirebaseRemoteConfigService : CoreService, IFirebaseRemoteConfigService
{
    /// <summary>
    /// Handlers are stored in the client, not here, so deinitializing the service does not remove
    /// them; each subscriber has to do that itself.
    /// </summary>
    public event Action? FirebaseRemoteConfigInitializedSuccessful
    {
        add => Client.FirebaseRemoteConfigInitializedSuccessful += value;
        remove => Client.FirebaseRemoteConfigInitializedSuccessful -= value;
    }

    public event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded
    {
        add => Client.RemoteConfigLoadingSucceeded += value;
        remove => Client.RemoteConfigLoadingSucceeded -= value;
    }

    public event Action? RemoteConfigLoadingFailed
    {
        add => Client.RemoteConfigLoadingFailed += value;
        remove => Client.RemoteConfigLoadingFailed -= value;
    }

    public event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated
    {
        add => Client.RemoteConfigUpdated += value;
        remove => Client.RemoteConfigUpdated -= value;
    }

    public bool IsRemoteConfigInitialized => Client.IsRemoteConfigInitialized;

    public bool IsRemoteConfigLoaded => Client.IsRemoteConfigLoaded;

    public bool IsFetching => Client.IsFetching;

    public Dictionary<string, string> RemoteConfig => Client.RemoteConfig;

    static IFirebaseRemoteConfig Client => FirebaseRemoteConfigWrapper.FirebaseRemoteConfig;

    public void FetchRemoteConfig() => Client.FetchRemoteConfig();

    public void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? successCallback, Action? failCallback) =>
        Client.FetchRemoteConfig(successCallback, failCallback);

    public Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync() => Client.FetchRemoteConfigAsync();

    public string? GetCoreDiffKey() => FirebaseRemoteConfigConfigNode.Live.coreDiffKey;

    /// <summary>
    /// The handler may have started the client already; a client built on
    /// NativeFirebaseRemoteConfig then returns at once and does not raise its ready event again.
    /// </summary>
    protected override void Initialize() => Client.Initialize();

    /// <summary>
    /// Cancels a running fetch: its callbacks are not called, and its task gives null.
    /// </summary>
    protected override void Deinitialize() => Client.Deinitialize();
}

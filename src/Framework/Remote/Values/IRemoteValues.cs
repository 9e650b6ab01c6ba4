namespace Tervani.Remote;

/// <summary>What the service of remote values and the client behind it have in common.</summary>
public interface IRemoteValues
{
    event Action? FirebaseRemoteConfigInitializedSuccessful;

    /// <summary>Raised for <see cref="FetchRemoteConfig()"/>, and whenever overrides have been laid over.</summary>
    event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded;

    /// <summary>Raised for <see cref="FetchRemoteConfig()"/>.</summary>
    event Action? RemoteConfigLoadingFailed;

    /// <summary>The server has pushed a change: all values, and the keys that changed or went.</summary>
    event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated;

    bool IsRemoteConfigInitialized { get; }

    /// <summary>Whether there is at least one value.</summary>
    bool IsRemoteConfigLoaded { get; }

    /// <summary>Also while a fetch waits for consent.</summary>
    bool IsFetching { get; }

    /// <summary>Always the same map, so whoever holds it sees later changes.</summary>
    Dictionary<string, string> RemoteConfig { get; }

    /// <summary>The older form, which answers through the two loading events.</summary>
    void FetchRemoteConfig();

    /// <summary>Fetches, or joins the fetch that is under way. One that is cancelled calls neither back.</summary>
    void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? successCallback, Action? failCallback);

    /// <summary>The same; its answer is null if the fetch failed or was cancelled.</summary>
    Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync();
}

using Tervani.Analytics;
using Tervani.Native;

namespace Tervani.Remote;

/// <summary>The half of the client that is alike on every device: one map, and one fetch at a time.</summary>
/// <typeparam name="TFetchData">What the native side delivers.</typeparam>
public abstract class NativeFirebaseRemoteConfig<TFetchData> : IFirebaseRemoteConfig
{
    const string PreLog = "[FirebaseRemoteConfig]";

    readonly Scope whileStarted = new();
    FirebaseAsyncFetchOperation? operation;
    bool isStarted, ignoreCacheForCurrentFetch;

    public event Action? FirebaseRemoteConfigInitializedSuccessful, RemoteConfigLoadingFailed;

    public event Action<Dictionary<string, string>>? RemoteConfigLoadingSucceeded;

    public event Action<IReadOnlyDictionary<string, string>, IReadOnlyList<string>>? RemoteConfigUpdated;

    /// <summary>Whether the native side has reported that it is ready.</summary>
    public bool IsInitialized { get; private set; }

    public bool IsRemoteConfigInitialized => IsInitialized;

    public bool IsRemoteConfigLoaded => RemoteConfig.Count > 0;

    public bool IsFetching => operation is { IsCompleted: false };

    public Dictionary<string, string> RemoteConfig { get; } = [];

    static FirebaseRemoteConfigConfigNode Node => FirebaseRemoteConfigConfigNode.Live;

    /// <summary>Read from the bridge, not the service: a handler may fetch before the services exist.</summary>
    static bool MayFetch => !Node.delayFetchUntilConsent || FirebaseWrapper.Firebase.HasAskedForConsent;

    public void Initialize()
    {
        if (isStarted) return;
        isStarted = true;
        World.Current.Quitting += CancelFetchOperation;
        whileStarted.Add(() => World.Current.Quitting -= CancelFetchOperation);
        OnInitialize();
    }

    public void Deinitialize()
    {
        CancelFetchOperation();
        whileStarted.Dispose();
        isStarted = IsInitialized = false;
    }

    public void FetchRemoteConfig() => FetchRemoteConfig(
        _ =>
        {
            ChekUseOverrideValues();
            OnFirebaseRemoteConfigFetchSuccessful();
        },
        OnFirebaseRemoteConfigFetchFailed);

    public void FetchRemoteConfig(Action<IReadOnlyDictionary<string, string>>? successCallback, Action? failCallback)
    {
        Log.Info($"{PreLog} FetchRemoteConfig.");
        var joined = PrepareFetchOperation();
        joined.Succeeded += successCallback;
        joined.Failed += failCallback;
    }

    public Task<IReadOnlyDictionary<string, string>?> FetchRemoteConfigAsync()
    {
        Log.Info($"{PreLog} Called FetchRemoteConfigAsync.");
        return PrepareFetchOperation().Task;
    }

    internal void OnInitializeSucceeded()
    {
        Log.Info($"{PreLog} OnInitializeSucceeded.");
        IsInitialized = true;
        FirebaseRemoteConfigInitializedSuccessful?.Invoke();
    }

    internal void OnFetchSucceeded(TFetchData data)
    {
        Log.Info($"{PreLog} OnFetchSucceeded.");
        if (!ParseDataFromResult(data))
        {
            operation?.SignalFail();
            return;
        }
        if (ignoreCacheForCurrentFetch) ForcedFetch.MarkDone();
        ignoreCacheForCurrentFetch = false;
        ChekUseOverrideValues();
        operation?.SignalSuccess(RemoteConfig);
    }

    internal void OnFetchFailed(string? error)
    {
        Log.Error($"{PreLog} OnFetchFailed.{(string.IsNullOrEmpty(error) ? "" : "\n")}{error}");
        operation?.SignalFail();
    }

    /// <summary>Starts the native side, which reports when it is ready.</summary>
    protected abstract void OnInitialize();

    /// <param name="ignoreCache">Whether to ask the server however fresh the last answer is.</param>
    protected abstract void NativeFetchCall(bool ignoreCache);

    /// <summary>Fills the map from a fetch; false if that leaves nothing to use.</summary>
    protected abstract bool ParseDataFromResult(TFetchData data);

    /// <summary>Announces a pushed change that has been made to the map. Overrides are not laid over it.</summary>
    protected void OnFirebaseRemoteConfigUpdate(IReadOnlyList<string> changedKeys)
    {
        Log.Info($"{PreLog} OnFirebaseRemoteConfigUpdate.");
        RemoteConfigUpdated?.Invoke(RemoteConfig, changedKeys);
    }

    FirebaseAsyncFetchOperation PrepareFetchOperation()
    {
        if (operation is { IsCompleted: false }) return operation;
        var ignoreCache = ignoreCacheForCurrentFetch = ForcedFetch.IsDue();
        Log.Info($"Created new {nameof(FirebaseAsyncFetchOperation)}");
        StartWhenAllowed(operation = new FirebaseAsyncFetchOperation(() => NativeFetchCall(ignoreCache))).Forget();
        return operation;
    }

    async Task StartWhenAllowed(FirebaseAsyncFetchOperation fetch)
    {
        if (!MayFetch) Log.Warning($"{PreLog} Waiting for consent. Fetch will be started when consent is granted.");

        // At least a frame, so that not even a failure comes before the caller has added its callbacks.
        await Wait.Until(() => MayFetch, World.Current.Lifetime);
        try
        {
            fetch.Start();
        }
        catch (NativeCallException failure)
        {
            OnFetchFailed(failure.Message);
        }
    }

    void CancelFetchOperation() => operation?.Cancel();

    void ChekUseOverrideValues()
    {
        if (!Node.UseOverrideValues) return;
        foreach (var pair in Node.overrideValues.Where(pair => pair.Enabled))
            RemoteConfig[pair.key!] = pair.value ?? "";
        Log.Info($"{PreLog} Loaded {RemoteConfig.Count} override values.");
        OnFirebaseRemoteConfigFetchSuccessful();
    }

    void OnFirebaseRemoteConfigFetchSuccessful()
    {
        Log.Info($"{PreLog} {nameof(OnFirebaseRemoteConfigFetchSuccessful)}.");
        RemoteConfigLoadingSucceeded?.Invoke(RemoteConfig);
    }

    void OnFirebaseRemoteConfigFetchFailed()
    {
        Log.Info($"{PreLog} {nameof(OnFirebaseRemoteConfigFetchFailed)}.");
        RemoteConfigLoadingFailed?.Invoke();
    }
}

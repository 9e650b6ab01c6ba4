/*
 * Connects the base class's fetch logic to the wrapper on the Android side. Calls go out through
 * Native; answers come back through AndroidNativeProxy, which parses each result before the client
 * sees it. A fetch refills the map or keeps it, while an update edits it in place and then
 * announces the keys.
 */
using Tervani.Native;

namespace Tervani.Remote;

/// <summary>The client for remote values on a phone.</summary>
public sealed class AndroidFirebaseRemoteConfig : NativeFirebaseRemoteConfig<AndroidFetchData>
{
    /// <summary>Seconds within which a fetch is answered with the values of the last one.</summary>
    const long MinimumFetchInterval = 3600;

    static INativeObject Native =>
        Phone.Class("com.tervani.firebase.remoteconfig.FirebaseRemoteConfigWrapper").Call<INativeObject>("getInstance");

    internal void OnValuesUpdated(AndroidFetchData data)
    {
        // Removals run last, so a key in both lists ends up gone: with a and b changed and b
        // removed, the map keeps a, and Union reports a and b once each.
        foreach (var (key, value) in data.ChangedEntries) RemoteConfig[key] = value;
        foreach (var key in data.RemovedKeys) RemoteConfig.Remove(key);
        OnFirebaseRemoteConfigUpdate([.. data.ChangedEntries.Select(entry => entry.Key).Union(data.RemovedKeys)]);
    }

    protected override void OnInitialize()
    {
        // The listener must be in place before initialize can report to it.
        Native.Call("setOrinProxyListener", new AndroidNativeProxy(this));
        Native.Call("initialize", MinimumFetchInterval);
    }

    protected override void NativeFetchCall(bool ignoreCache) => Native.Call("fetch", ignoreCache);

    protected override bool ParseDataFromResult(AndroidFetchData data)
    {
        // Without newly fetched data a filled map stays as it is, but an empty one is still filled
        // from the entries. If it remains empty, the false returned here makes the base class
        // signal a failure.
        if (!data.Fetched && IsRemoteConfigLoaded) return true;
        RemoteConfig.Clear();
        foreach (var (key, value) in data.ChangedEntries) RemoteConfig[key] = value;
        return IsRemoteConfigLoaded;
    }
}

sealed class AndroidNativeProxy(AndroidFirebaseRemoteConfig client)
    : NativeProxy("com.tervani.firebase.remoteconfig.orinproxy.JavaNativeProxy")
{
    public void InitializeSucceeded() => client.OnInitializeSucceeded();

    public void FetchSucceeded(INativeObject result)
    {
        // Unreadable data must still end the fetch, or it would stay running and later callers
        // would join it.
        if (TryParse(result, "fetch") is { } data) client.OnFetchSucceeded(data);
        else FetchFailed();
    }

    public void FetchFailed() => client.OnFetchFailed(null);

    public void UpdateValues(INativeObject result)
    {
        if (TryParse(result, "update") is { } data) client.OnValuesUpdated(data);
    }

    static AndroidFetchData? TryParse(INativeObject result, string occasion)
    {
        try
        {
            return AndroidFetchData.Parse(result);
        }
        catch (NativeCallException failure)
        {
            Log.Warning($"Firebase Remote Config failed to {occasion}. Error: {failure.Message}");
            return null;
        }
    }
}

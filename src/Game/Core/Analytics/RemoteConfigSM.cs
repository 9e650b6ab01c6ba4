using System.Diagnostics.CodeAnalysis;
using Tervani.Remote;

namespace Sunmerra.Core;

/// <summary>The game's copy of the remote values, fetched once each time its scene is loaded.</summary>
public sealed class RemoteConfigSM : LocalSingleton<RemoteConfigSM>
{
    const string TesterButtonKey = "testergui_enabled";

    /// <summary>Opens the tester overlay. It stays hidden unless a remote value asks for it.</summary>
    [Authored] SceneObject? testerGUIButton;

    Dictionary<string, string> remoteConfigData = [];

    /// <summary>Never waits: until the fetch has answered there are no values.</summary>
    public bool TryGetRemoteConfigValue(string key, [NotNullWhen(true)] out string? value) =>
        remoteConfigData.TryGetValue(key, out value);

    protected override void OnStart() =>
        Tervani.Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(OnFetchSuccessful, null);

    void OnFetchSuccessful(IReadOnlyDictionary<string, string> values)
    {
        if (!this.IsAlive()) return;
        remoteConfigData = new(values);
        foreach (var (key, value) in values) Log.Debug($"Key: {key}, Value: {value}");
        if (values.GetValueOrDefault(TesterButtonKey) == "true") testerGUIButton?.SetActive(true);
    }
}

namespace Tervani.Remote;

/// <summary>Whose values an editor fetches, if any.</summary>
public enum RemoteConfigEditorMode { Disabled, UseAndroidConfiguration, UseWebglConfiguration, UseIosConfiguration }

/// <summary>When remote values are fetched, and what a tester may lay over them.</summary>
public sealed class FirebaseRemoteConfigConfigNode : ConfigNode
{
    public const string ConfigKey = "core_firebaseRemoteConfig";
    public const string ValueOverrideEnablePrefsKey = "firebaseRemoteConfig_override_enable";

    /// <summary>Holds every fetch back until the player has been asked, whatever the answer.</summary>
    public bool delayFetchUntilConsent;

    /// <summary>Has the first fetch of a new version go to the server, however fresh the last one is.</summary>
    public bool forceFetchAfterApplicationUpdate;

    /// <summary>Stored for an editor. The game always fetches.</summary>
    public RemoteConfigEditorMode remoteConfigEditorMode;

    public string? appId, apiKey, projectId;

    /// <summary>The key of the value that holds a patch for the configuration.</summary>
    public string? coreDiffKey = "CORE_CONFIG_DIFF";

    /// <summary>Whether a tester can switch the overrides on.</summary>
    public bool useOverrideValues = true;

    public List<OverrideKeyValuePair> overrideValues = [];

    public static FirebaseRemoteConfigConfigNode Live =>
        Core.Config.GetConfigNode<FirebaseRemoteConfigConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    /// <summary>Whether the overrides apply. They don't until a tester says so, for this installation.</summary>
    public bool UseOverrideValues
    {
        get => useOverrideValues && Preferences.GetInt(ValueOverrideEnablePrefsKey) == 1;
        set
        {
            Preferences.SetInt(ValueOverrideEnablePrefsKey, value ? 1 : 0);
            Log.Info($"[FirebaseRemoteConfig] remembering override flag {value}");
            Preferences.Save();
        }
    }
}

/// <summary>A value that takes the place of the fetched one.</summary>
public sealed class OverrideKeyValuePair
{
    public string? key = "", value = "";
    public bool enabled = true;

    public bool Enabled => enabled && !string.IsNullOrEmpty(key);

    public override string ToString() => $"{key}: {value}{(Enabled ? "" : " (Disabled)")}";
}

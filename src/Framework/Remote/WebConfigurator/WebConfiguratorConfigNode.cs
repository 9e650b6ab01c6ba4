using Tervani.Native;

namespace Tervani.Remote;

/// <summary>Where and how the publisher's diff is asked for.</summary>
public sealed class WebConfiguratorConfigNode : ConfigNode
{
    public const string ConfigKey = "ConfigServiceConfigNode";

    /// <summary>The publisher's ids of the platforms, by their names here.</summary>
    public static readonly IReadOnlyDictionary<string, string> PlatformNamesMappings = new Dictionary<string, string>
    {
        ["iOS"] = "ios", ["macOS"] = "macos", ["tvOS"] = "tvos", ["Android"] = "android-gp",
        ["Amazon"] = "android-amazon", ["Samsung"] = "android-samsung", ["SamsungTV"] = "samsung-tv",
        ["Linux"] = "linux", ["WindowsStandalone"] = "windows-standalone", ["WSAPlayer"] = "wsa-player",
    };

    /// <summary>For each platform, the configuration that the publisher holds for this build.</summary>
    public List<PlatformVersionConfig>? platformVersionConfigs;

    public bool useCustomVersionName;
    public string? customVersionName;
    public string? panelApplicationId = "";
    public WebRequestConfiguration webRequestConfiguration = new();
    public bool waitForConsentBeforeDiffDownload = true;

    /// <summary>Whether a remote value may switch the download off.</summary>
    public bool enableFirebaseFallback;

    public static WebConfiguratorConfigNode Live => Core.Config.GetConfigNode<WebConfiguratorConfigNode>(ConfigKey);

    public override string Key => ConfigKey;

    public string PlatformName => Platform.CurrentPlatformName;

    /// <summary>Setting it sets the custom name.</summary>
    public string? ApplicationVersionName
    {
        get => useCustomVersionName ? customVersionName : Phone.Facts.AppVersion;
        set
        {
            customVersionName = value;
            if (!useCustomVersionName)
                Log.WarningFormat("Setting version name, but the '{0}' is disabled, so this value will not be used. "
                    + "Enable '{0}' manually.", nameof(useCustomVersionName));
        }
    }

    /// <summary>Null, with a warning, unless the publisher holds one for this platform and this very version.</summary>
    public string? GetVersionConfigUuid(string platformName)
    {
        var entry = platformVersionConfigs?.Find(entry => entry.platformName == platformName);
        if (entry is not null && entry.versionName == ApplicationVersionName) return entry.platformVersionConfigUuid;

        Log.Warning(entry is null
            ? $"Version Config was not uploaded for platform '{platformName}'"
            : $"Version Config was uploaded for version '{entry.versionName}', which is different from current version "
                + $"'{ApplicationVersionName}'");
        return null;
    }

    // Nothing here calls what follows.

    /// <summary>Notes which configuration the publisher holds for a platform.</summary>
    public void SetVersionConfigUuid(string platformName, string versionName, string uuid)
    {
        var entry = (platformVersionConfigs ??= []).Find(entry => entry.platformName == platformName);
        if (entry is null) platformVersionConfigs.Add(entry = new() { platformName = platformName });
        (entry.versionName, entry.platformVersionConfigUuid) = (versionName, uuid);
    }
}

public sealed class PlatformVersionConfig
{
    public string? platformName, versionName, platformVersionConfigUuid;
}

public sealed class WebRequestConfiguration
{
    /// <summary>It ends in a slash: the paths are simply appended.</summary>
    [JsonDisableRemoteChanges] public string? requestUrl = "https://config.tervani.example/api/v1/";

    [JsonDisableRemoteChanges] public string? getDiffEndpoint = "runtime/get-diff";
    [JsonDisableRemoteChanges] public string? getDiffByNameEndpoint = "runtime/get-diff-by-name";

    [JsonDisableRemoteChanges]
    public string? cancelExperimentDiffDistributionEndpoint = "runtime/cancel-diff-distribution";

    public int timeoutSeconds = 10;
}

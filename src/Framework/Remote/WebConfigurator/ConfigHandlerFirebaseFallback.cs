namespace Tervani.Remote;

/// <summary>The remote switch by which the publisher's own server can be taken out of use.</summary>
static class ConfigHandlerFirebaseFallback
{
    const string SwitchKey = "ENABLE_TERVANI_REMOTE_CONFIG";

    /// <summary>True unless the switch says otherwise; null if the remote values cannot be had.</summary>
    public static async Task<bool?> AllowsDownload()
    {
        if (Core.GetService<IFirebaseRemoteConfigService>() is { } service)
            return (await service.FetchRemoteConfigAsync())?.IsOn(SwitchKey, whenMissing: true);

        Log.Error("Firebase fallback is enabled, but implementation of 'IFirebaseRemoteConfigService' "
            + "could not be found.");
        return null;
    }
}

namespace Tervani.Remote;

/// <summary>Remote values may ask for one upload of the patch, or for the menu that uploads it.</summary>
public sealed class UploadConfig
{
    const string UploadedKey = "uploadConfig";

    public void Initialize() =>
        AfterStart.Run(() => Core.GetService<IFirebaseRemoteConfigService>()?.FetchRemoteConfig(Obey, null));

    static void Obey(IReadOnlyDictionary<string, string> values)
    {
        if (values.IsOn("SEND_CONFIG") && !Preferences.Has(UploadedKey))
        {
            Preferences.SetString(UploadedKey, "UPLOADED");
            UploadConfigDiffService.UploadIfRunning();
        }
        if (values.IsOn("ENABLE_SEND_CONFIG_MENU")) Content.Template("SecretMenu").Spawn();
    }
}

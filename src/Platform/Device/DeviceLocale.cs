namespace Platform.Device;

/// <summary>The phone's language and country, from the device profile.</summary>
[NativeClass("java.util.Locale")]
public sealed class DeviceLocale : INativeClass
{
    public DeviceLocale GetDefault() => this;

    public string GetLanguage() => DeviceProfile.Current.Language;

    public string GetCountry() => DeviceProfile.Current.Country;
}

namespace Platform.Device;

/// <summary>
/// Plays the app's activity and the phone's package manager in one: the only reason to ask for the first is to learn
/// from the second whether an app is installed.
/// </summary>
[NativeClass(Tervani.Native.Phone.PlayerClass)]
public sealed class PackageManager : INativeClass
{
    public PackageManager CurrentActivity => this;

    public PackageManager GetPackageManager() => this;

    /// <summary>Null unless the device profile lists the app.</summary>
    public object? GetLaunchIntentForPackage(string packageId) =>
        DeviceProfile.Current.InstalledApps.Contains(packageId) ? packageId : null;
}

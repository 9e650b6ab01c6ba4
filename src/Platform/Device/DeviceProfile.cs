using Tervani.Native;

namespace Platform.Device;

/// <summary>The phone that this desktop plays. Nothing in it is read from the real machine.</summary>
[Authored]
public sealed class DeviceProfile : Asset, IDeviceFacts
{
    public static DeviceProfile Current => Content.Asset<DeviceProfile>(nameof(DeviceProfile));

    public string PackageId { get; set; } = "";

    public string AppVersion { get; set; } = "";

    public string ProductName { get; set; } = "";

    public string CompanyName { get; set; } = "";

    public string Installer { get; set; } = "";

    public string OsVersion { get; set; } = "";

    public string Model { get; set; } = "";

    public Vector2 ScreenSize { get; set; } = new(2340, 1080);

    public float Dpi { get; set; } = 420;

    public Vector4 ScreenInsets { get; set; }

    /// <summary>Without it, none of the publisher's servers can be reached.</summary>
    public bool IsInternetReachable { get; set; } = true;

    public bool IsDebugBuild { get; set; }

    /// <summary>The packages of other apps on the phone. No house ad promotes them.</summary>
    public List<string> InstalledApps { get; set; } = [];

    /// <summary>Two letters, such as "en".</summary>
    public string Language { get; set; } = "en";

    /// <summary>Two letters, such as "GB".</summary>
    public string Country { get; set; } = "GB";

    /// <summary>The part of the country where that has rules of its own, such as "USTX".</summary>
    public string Region { get; set; } = "";

    public string AdvertisingId { get; set; } = "";

    /// <summary>Whether the phone's owner has switched ad tracking off in its settings.</summary>
    public bool LimitsAdTracking { get; set; }

    /// <summary>What the app asks the phone for when it starts.</summary>
    public List<string> Permissions { get; set; } = [];
}

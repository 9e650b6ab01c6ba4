namespace Tervani.Native;

/// <summary>What the device and the installed app say about themselves without being asked for leave.</summary>
public interface IDeviceFacts
{
    /// <summary>The app's identifier in its store.</summary>
    string PackageId { get; }

    string AppVersion { get; }

    string ProductName { get; }

    string CompanyName { get; }

    /// <summary>The store that installed the app; empty if none did.</summary>
    string Installer { get; }

    /// <summary>Two letters, such as "en".</summary>
    string Language { get; }

    /// <summary>Two letters, such as "GB".</summary>
    string Country { get; }

    string OsVersion { get; }

    string Model { get; }

    /// <summary>The whole screen in pixels, however large the game's window is.</summary>
    Vector2 ScreenSize { get; }

    /// <summary>Pixels to the inch.</summary>
    float Dpi { get; }

    /// <summary>Pixels that notches and round corners hide: left, top, right, bottom.</summary>
    Vector4 ScreenInsets { get; }

    /// <summary>Whether there is a network at all. It promises no answer from anybody.</summary>
    bool IsInternetReachable { get; }

    bool IsDebugBuild { get; }
}

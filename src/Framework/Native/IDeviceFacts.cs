namespace Tervani.Native;

/// <summary>What the device and the installed app say about themselves without being asked for leave.</summary>
public interface IDeviceFacts
{
    /// <summary>The app's identifier in its store.</summary>
    string PackageId { get; }

    string AppVersion { get; }

    string OsVersion { get; }

    string Manufacturer { get; }

    string Model { get; }

    /// <summary>Pixels to the inch.</summary>
    float Dpi { get; }

    int MemoryMegabytes { get; }

    int ProcessorCount { get; }
}

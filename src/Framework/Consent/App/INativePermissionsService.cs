namespace Tervani.Consent;

public enum PermissionStatus { Granted, Denied }

/// <summary>How the request for one permission ended. A dismissed one is denied.</summary>
public sealed record NativePermission(string Name, PermissionStatus Status);

/// <summary>The permissions that the device grants while the app runs.</summary>
[ServiceIdentifyingType]
public interface INativePermissionsService : ICoreService
{
    event Action<NativePermission>? PermissionRequestCompleted;

    bool IsPermissionGranted(string permission);

    /// <summary>For any thread. The outcome comes through <see cref="PermissionRequestCompleted"/>.</summary>
    void RequestRuntimePermission(string permission);
}

/*
 * Ties permission requests to one proxy, which raises their outcomes. Initialize hands that proxy
 * to the plug-in's requester, while RequestRuntimePermission invokes a single request on it. The
 * proxy passes the request to the device's permission interface and raises the event from
 * whichever handler is called.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Has the phone's requester ask for the app's permissions at the start, and single ones on request.</summary>
public sealed class AndroidNativePermissionsService : CoreService, INativePermissionsService
{
    readonly AndroidPermissionsProxy nativeProxy = new();

    /// <summary>
    /// Handlers are attached to the proxy itself, so it has to stay the same instance.
    /// </summary>
    public event Action<NativePermission>? PermissionRequestCompleted
    {
        add => nativeProxy.PermissionRequestCompleted += value;
        remove => nativeProxy.PermissionRequestCompleted -= value;
    }

    public bool IsPermissionGranted(string permission) =>
        Phone.Sdk<IDevicePermissions>().HasUserAuthorizedPermission(permission);

    /// <summary>
    /// Invoke takes the method by name; nameof keeps that name right after a rename.
    /// </summary>
    public void RequestRuntimePermission(string permission) =>
        nativeProxy.Invoke(nameof(nativeProxy.RequestPermission), permission);

    protected override void Initialize() => Phone.New("com.tervani.nativepermissions.PermissionRequester")
        .Call("requestAllPermissions", Phone.Facts.PackageId, nativeProxy);

    protected override void Deinitialize() { }
}

sealed class AndroidPermissionsProxy() : NativeProxy("com.tervani.nativepermissions.PermissionProxy")
{
    public event Action<NativePermission>? PermissionRequestCompleted;

    /// <summary>
    /// The lambda parameters hold the permission's name, not a flag; the handler that runs
    /// determines the status.
    /// </summary>
    public void RequestPermission(string permission) => Phone.Sdk<IDevicePermissions>().RequestUserPermission(
        permission,
        granted => PermissionRequestCompleted?.Invoke(new NativePermission(granted, PermissionStatus.Granted)),
        denied => PermissionRequestCompleted?.Invoke(new NativePermission(denied, PermissionStatus.Denied)));
}

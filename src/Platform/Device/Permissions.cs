using Tervani.Consent;
using Tervani.Native;

namespace Platform.Device;

/// <summary>Plays the phone's permissions. A desktop has none to withhold: they are granted and remembered.</summary>
public sealed class Permissions() : StandIn("permissions"), IDevicePermissions
{
    public bool HasUserAuthorizedPermission(string permission) => Preferences.GetInt(KeyOf(permission)) == 1;

    public void RequestUserPermission(string permission, Action<string> granted, Action<string> denied)
    {
        Answer("request", Grant, () => denied(permission));

        void Grant()
        {
            Preferences.SetInt(KeyOf(permission), 1);
            granted(permission);
        }
    }

    static string KeyOf(string permission) => $"standIn_permissions_{permission}";
}

/// <summary>Has every permission of the device profile asked for that is not granted yet.</summary>
[NativeClass("com.tervani.nativepermissions.PermissionRequester")]
public sealed class PermissionRequester() : StandIn("permissions")
{
    public void RequestAllPermissions(string packageName, NativeProxy listener) => Answer("requestAll", () =>
    {
        foreach (var permission in DeviceProfile.Current.Permissions)
            if (!Phone.Sdk<IDevicePermissions>().HasUserAuthorizedPermission(permission))
                listener.Invoke("RequestPermission", permission);
    });
}

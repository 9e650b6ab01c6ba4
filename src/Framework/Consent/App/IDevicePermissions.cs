namespace Tervani.Consent;

/// <summary>The device's own check and request of a permission.</summary>
public interface IDevicePermissions
{
    bool HasUserAuthorizedPermission(string permission);

    /// <summary>Later calls one of the two handlers with the permission's name.</summary>
    void RequestUserPermission(string permission, Action<string> granted, Action<string> denied);
}

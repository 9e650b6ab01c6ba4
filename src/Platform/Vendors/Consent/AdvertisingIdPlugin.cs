/*
 * Answers a fetch through the listener's one callback, where either the identifier or the error is
 * null.
 */
using Platform.Device;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>Tells the advertising identifier of the device profile, and whether its owner limits tracking.</summary>
[NativeClass("com.tervani.gaid.GoogleAdvertisingId")]
public sealed class AdvertisingIdPlugin() : StandIn("advertisingId")
{
    public void FetchAdvertisingIdInfo(NativeProxy listener)
    {
        var device = DeviceProfile.Current;
        // An owner who limits tracking is a success too: the listener gets the all-zero GUID in
        // place of the identifier, and no error.
        Answer("fetch",
            () => Tell(device.LimitsAdTracking ? Guid.Empty.ToString() : device.AdvertisingId, null),
            () => Tell(null, "The identifier cannot be read."),
            () => Tell("", null));

        void Tell(string? id, string? error) =>
            listener.Invoke("AdvertisingIdInfoReceived", device.LimitsAdTracking, id, error);
    }
}

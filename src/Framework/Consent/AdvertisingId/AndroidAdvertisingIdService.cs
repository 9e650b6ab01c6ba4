/*
 * Calls the Android plug-in and brings its answer back into the request logic of the base class.
 * The fetch hands over a new proxy, whose callback finds the registered service and passes the
 * result to OnAdvertisingIdInfoReceived. If the call fails, the fetch reports a denied result
 * itself, so that the request still ends.
 */
using Tervani.Native;

namespace Tervani.Consent;

/// <summary>Gets the advertising identifier from the phone's plug-in.</summary>
public sealed class AndroidAdvertisingIdService : AdvertisingIdService
{
    protected override void FetchAdvertisingIdInfo()
    {
        Log.Info($"{nameof(AndroidAdvertisingIdService)}::FetchAdvertisingIdInfo");
        try
        {
            Phone.Class("com.tervani.gaid.GoogleAdvertisingId")
                .Call("fetchAdvertisingIdInfo", new AndroidAdvertisingIdNativeProxy());
        }
        catch (NativeCallException failure)
        {
            // Attribution and ads wait for a decision, and without the plug-in there is no identifier to allow.
            Log.Error($"{nameof(AndroidAdvertisingIdService)}::FetchAdvertisingIdInfo {failure.Message}");
            OnAdvertisingIdInfoReceived(new AdvertisingIdInfo(false, null, ConsentStatus.Denied, failure.Message));
        }
    }
}

sealed class AndroidAdvertisingIdNativeProxy() : NativeProxy("com.tervani.gaid.orinproxy.OrinProxyListener")
{
    public void AdvertisingIdInfoReceived(bool isLimitAdTrackingEnabled, string? id, string? errorMessage)
    {
        Log.Info($"{nameof(AndroidAdvertisingIdNativeProxy)}::AdvertisingIdInfoReceived isLimitAdTrackingEnabled: "
            + $"{isLimitAdTrackingEnabled} id: {id} errorMessage: {errorMessage}");
        // The limit flag alone decides the status. Whether the id can be used is a separate
        // question for IsUsable, which is false with an error message or an empty id.
        var status = isLimitAdTrackingEnabled ? ConsentStatus.Denied : ConsentStatus.Granted;
        Core.GetService<AndroidAdvertisingIdService>()
            ?.OnAdvertisingIdInfoReceived(new AdvertisingIdInfo(true, id, status, errorMessage));
    }
}

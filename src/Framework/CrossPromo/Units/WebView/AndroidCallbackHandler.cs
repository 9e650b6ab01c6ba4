using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Hears the web view's events, and passes each on as ad id, event id and data.</summary>
public sealed class AndroidCallbackHandler(Action<string?, string?, string?> callback)
    : NativeProxy("com.tervani.crosspromotion.WebViewAdEventListener")
{
    public void OnAdEventReceived(string? adId, string? eventId, string? data) => callback(adId, eventId, data);
}

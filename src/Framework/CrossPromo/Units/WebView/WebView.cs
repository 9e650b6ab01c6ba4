using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>The phone's plug-in that shows pages, and the language of its events.</summary>
static class WebView
{
    /// <summary>Stands in a page where the address of its picture or clip belongs.</summary>
    public const string AssetPathKey = "$asset_path_0$";

    public static INativeObject Of(AdUnit adUnit) => Phone.Class($"com.tervani.crosspromotion.WebView{adUnit}");

    /// <summary>Opens a full-screen page, in which each key of the display content is replaced by its value.</summary>
    public static void Show(
        AdUnit adUnit, string adId, string? pagePath, string displayContent, Action<string?, string?, string?> listener)
    {
        var view = Of(adUnit);
        view.Call($"Show{adUnit}", adId, pagePath, displayContent);
        view.Call("SetAdEventListener", new AndroidCallbackHandler(listener));
    }

    public static bool IsTrue(string? data) => bool.TryParse(data, out var value) && value;

    /// <summary>An event's data; null if the page has sent something else.</summary>
    public static T? Read<T>(string? data) where T : class
    {
        try { return string.IsNullOrEmpty(data) ? null : Json.DeserializeFromString<T>(data); }
        catch (Exception) { return null; }
    }

    public static void ReportUnknownEvent(string kind, string? adId, string? eventId, string? data) =>
        Log.Error($"[CP] Unrecognized ad event {eventId} for {kind} with id {adId} and data: {data}.");
}

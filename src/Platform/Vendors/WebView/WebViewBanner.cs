/*
 * Keeps one strip on screen at most and tells the listener what becomes of it. ShowBanner notes
 * the wanted id and has the page loaded, which opens only if that id is still wanted by then.
 * HideBanner keeps the id, while UnloadBanner forgets it too.
 */
using Platform.Device;
using Platform.Pages;
using Tervani.CrossPromo;

namespace Platform.Vendors;

/// <summary>Shows one house banner at a time.</summary>
[NativeClass("com.tervani.crosspromotion.WebViewBanner")]
public sealed class WebViewBanner : WebViewPlugin
{
    string? loadedId;
    HouseBanner? strip;
    bool isInitialized, isWanted;

    public void Initialize() => isInitialized = true;

    public void ShowBanner(string bannerId, string? pagePath, string displayContent)
    {
        if (!isInitialized) throw new InvalidOperationException("The banner view has not been initialized.");
        if (loadedId is { } replaced && replaced != bannerId) TellLater(replaced, "override", "unloaded");
        (loadedId, isWanted) = (bannerId, true);
        Load<Container>(bannerId, pagePath, displayContent,
            page => isWanted && loadedId == bannerId ? Open(bannerId, page) : null);
    }

    public void HideBanner()
    {
        isWanted = false;
        if (Close() && loadedId is { } hidden) TellLater(hidden, "hidden");
    }

    public void UnloadBanner()
    {
        Close();
        if (loadedId is { } unloaded) TellLater(unloaded, "unloaded");
        loadedId = null;
    }

    bool Open(string bannerId, Container page)
    {
        // Read before the old strip is closed, so a picture without frames leaves that strip
        // standing.
        if (DisplayFrame.ReadAll(LocalFile(page.Picture)) is not [var first, ..]) return false;
        Close();
        strip = Page.Open<HouseBanner>(pausesGame: false);
        strip.Show(first.Texture, () => Tell(bannerId, "click"));
        return true;
    }

    bool Close()
    {
        (var open, strip) = (strip, null);
        open?.Close();
        return open is not null;
    }

    void TellLater(string bannerId, params string[] eventIds) =>
        After(0, () => Array.ForEach(eventIds, eventId => Tell(bannerId, eventId)));

    sealed record Container(string Picture);
}

using Platform.Device;
using Platform.Pages;
using Platform.Publisher;
using Tervani.Native;

namespace Platform.Vendors;

/// <summary>
/// Plays the phone's stores and its browser. They know only the promoted games, and show those inside the window; any
/// other link leads nowhere.
/// </summary>
[NativeClass("com.tervani.crosspromotion.Store")]
public sealed class Store() : StandIn("store"), IUrlOpener
{
    public void Open(string url) => Answer("open", () =>
    {
        if (PromotedGames.Current.NamedIn(url) is not { } game) Log.Info($"There is nothing to see at {url}.");
        else if (World.First<StorePage>() is null) Page.Open<StorePage>(pausesGame: true).Show(game);
    });

    public void Open(string? vendorBundleId, string storeLink) => Open(storeLink);

    public void OpenDeeplinkWithIntent(string? vendorBundleId, string link, bool overlayMode, string caller) =>
        Open(link);

    public void OpenAppDirectly(string bundleId) => Open(bundleId);
}

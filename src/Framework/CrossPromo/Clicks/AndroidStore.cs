/*
 * Composes store links from a vendor's package name and passes them to a Java plugin. Only the
 * overload that takes a deeplink can return false, after asking Links.MayOpen; the others return
 * true once they have run, even if nothing opened. GetStoreLink throws for a vendor without links,
 * so callers must expect an exception.
 */
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <summary>Builds the links of the phone's stores, and has them opened. False means that a link was refused.</summary>
public static class AndroidStore
{
    public const string GooglePlay = "com.android.vending", Amazon = "com.amazon.venezia";
    public const string Samsung = "com.sec.android.app.samsungapps", Apple = "com.apple.appstore";
    public const string Huawei = "com.huawei.appmarket", Xiaomi = "com.xiaomi.market";
    /// <summary>
    /// ClickTargetAndroid looks for the Google Play host in redirects, so a change here also alters
    /// which links it recognizes.
    /// </summary>
    public const string GooglePlayHost = "apps.example", AmazonHost = "market.example";
    public const string SamsungLink = "samsungapps://ProductDetail/";

    static INativeObject Plugin => Phone.Class("com.tervani.crosspromotion.Store");

    public static bool OpenStore(IAdInfo adInfo) => OpenStore(adInfo.BundleId, adInfo.VendorBundleId, adInfo.UtmSource);

    /// <summary>Opens an app's page in a store.</summary>
    public static bool OpenStore(string? bundleId, string? vendorBundleId, string? utmSource)
    {
        Log.Info($"[CP] Opening using store details {bundleId}");
        // The link is built only after the platform check, so an unknown vendor throws on a phone
        // but leaves just a warning elsewhere.
        if (HasStores()) Plugin.Call("Open", vendorBundleId, GetStoreLink(bundleId, vendorBundleId, utmSource));
        return true;
    }

    /// <summary>Opens a link through a store's app.</summary>
    public static bool OpenStore(string? vendorBundleId, string deeplink, bool overlayMode)
    {
        Log.Info($"[CP] Opening using deeplink {deeplink}");
        // Checked before the platform, so a refused link gives false everywhere and the caller can
        // try another.
        if (!Links.MayOpen(deeplink)) return false;
        if (HasStores())
            Plugin.Call("OpenDeeplinkWithIntent", vendorBundleId, deeplink, overlayMode, Phone.Facts.PackageId);
        return true;
    }

    public static bool OpenAppDirectly(string? bundleId)
    {
        Plugin.Call("OpenAppDirectly", bundleId);
        return true;
    }

    /// <exception cref="ArgumentException">The store is none of the three that have links.</exception>
    public static string GetStoreLink(string? bundleId, string? vendorBundleId, string? utmSource)
    {
        var page = vendorBundleId switch
        {
            Amazon => $"https://{AmazonHost}/gp/mas/dl/android?p=",
            GooglePlay => $"https://{GooglePlayHost}/store/apps/details?id=",
            Samsung => SamsungLink,
            _ => throw new ArgumentException($"Store no supported! Vendor bundle id: {vendorBundleId}."),
        };
        // With bundle id a.b and source promo, the Google Play link ends in
        // id=a.b&utm_source=promo; without a source it ends at the id.
        return page + bundleId + (string.IsNullOrEmpty(utmSource) ? "" : $"&utm_source={utmSource}");
    }

    static bool HasStores()
    {
        if (Platform.Current is Platform.Android or Platform.Amazon) return true;
        Log.Warning("[CP] On Android platform native store would be opened. Not supported here. Platform: "
            + Platform.CurrentPlatformName);
        return false;
    }
}

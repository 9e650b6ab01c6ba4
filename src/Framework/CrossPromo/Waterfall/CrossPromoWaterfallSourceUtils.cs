/*
 * Puts the app's surroundings and ad units into the server's words, and picks the store page that
 * a promoted app opens. GetPlatformID is the root of it: the list of supported targets, the choice
 * of store and the fallback for the vendor id all start from its answer. The class keeps no state
 * and reads the phone's facts, the platform and the configuration at each call.
 */
using Tervani.Native;
using static Tervani.CrossPromo.WaterfallSource.CrossPromoClickTarget;

namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The server's words for units and stores.</summary>
public static class CrossPromoWaterfallSourceUtils
{
    const string Android = "android", Amazon = "amazon", Samsung = "samsung", Ios = "ios";

    /// <summary>
    /// GetQueueForAdUnit compares these words exactly, case included, so a changed letter makes a
    /// unit's queue impossible to find.
    /// </summary>
    public static string GetAdUnitTypeString(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => "embedded",
        AdUnit.Banner => "banner",
        AdUnit.Interstitial => "interstitial",
        AdUnit.Rewarded => "rewarded",
        AdUnit.InteractiveIcon => "interactiveIcons",
        _ => "unknown",
    };

    /// <summary>Of two queues for one unit, the first counts.</summary>
    public static CrossPromoQueue? GetQueueForAdUnit(CrossPromoWaterfallResponse response, AdUnit adUnit) =>
        response.queues?.Find(queue => queue?.adUnit == GetAdUnitTypeString(adUnit));

    /// <summary>
    /// The queue asset itself serves as the AssetInfo, which works because QueueAsset derives from
    /// that type.
    /// </summary>
    public static Asset CreateFromQueueModel(QueueAsset queueAsset) =>
        new() { RemoteUri = queueAsset.url, AssetInfo = queueAsset };

    /// <summary>The store that the app came from.</summary>
    public static string GetPlatformID()
    {
        // A null configuration fails the pattern as well, so the real platform is then used.
        if (Phone.Facts.IsDebugBuild
            && CrossPromoWaterfallSourceConfigNode.Current is { emulateTargetStore: true } config)
        {
            // Only emulation yields "samsung"; the detection below ends in ios, amazon or android.
            return config.emulatedTargetStore switch
            {
                EmulatedStore.GooglePlay => Android,
                EmulatedStore.AmazonApps => Amazon,
                EmulatedStore.SamsungGalaxy => Samsung,
                var other => throw new ArgumentException($"Could not match store {other}."),
            };
        }
        if (Platform.Current is Platform.iOS or Platform.tvOS) return Ios;
        // Any installer but Amazon's, an absent one included, counts as android.
        return Phone.Facts.Installer == AndroidStore.Amazon ? Amazon : Android;
    }

    /// <summary>
    /// Distinct matters where both words agree: a phone with Google's store gives android, web,
    /// while one with Amazon's gives android, amazon, web.
    /// </summary>
    public static List<string> GetSupportedClickTargets() =>
        [.. new[] { Platform.Current == Platform.iOS ? Ios : Android, GetPlatformID(), "web" }.Distinct()];

    /// <summary>An app's page in the store that this one came from, or else in the usual one.</summary>
    internal static (CrossPromoAndroidTarget Page, string Vendor)? ChooseStore(
        CrossPromoClickTarget? stores, string logPreamble)
    {
        var platform = GetPlatformID();
        if (platform == Amazon && stores?.amazonStore is { } amazon) return (amazon, AndroidStore.Amazon);
        if (platform == Samsung && stores?.samsungStore is { } samsung) return (samsung, AndroidStore.Samsung);
        // Reached when the app's own store has no page here. With stores null, or no Google page
        // either, the result is null and callers skip the product.
        if (stores?.googlePlay is not { } usual) return null;
        if (platform != Android)
            Log.Info($"{logPreamble} Source platform is {platform}, but click targets for this platform were not "
                + "included. Defaulting to Google Play Store.");
        return (usual, AndroidStore.GooglePlay);
    }

    /// <exception cref="ArgumentNullException">The server has left the list out.</exception>
    internal static List<string?> Addresses(this IEnumerable<CrossPromoAnalytics.CrossPromoAnalyticsItem>? items) =>
        [.. items!.Select(item => item.uri)];

    // Nothing here calls what follows.

    public static QueueAsset? GetFromAssets(List<QueueAsset> assets, string format) =>
        assets.Find(asset => format.Equals(asset.adUnitFormat, StringComparison.OrdinalIgnoreCase));

    /// <summary>
    /// A known installer is returned as it stands, even under emulation; the platform decides only
    /// when it is null or empty.
    /// </summary>
    public static string GetVendorBundleId() => Phone.Facts.Installer is { Length: > 0 } installer
        ? installer
        : GetPlatformID() switch
        {
            Amazon => AndroidStore.Amazon,
            Samsung => AndroidStore.Samsung,
            Ios => AndroidStore.Apple,
            _ => AndroidStore.GooglePlay,
        };
}

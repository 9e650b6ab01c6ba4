/*
 * Converts the items of one queue into waterfall entries, in the order they came. Convert hands
 * each item to ConvertToWaterfallEntry, which checks that it is present, has assets, yields valid
 * contents and has a store page, in that order. A failed check logs and gives null, and an
 * exception is caught for that item alone. Describe fills in what comes from the item and its
 * store page, and the caller adds the unit, the contents and the vendor.
 */
namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>Turns the items of one answer into entries. One that is broken is left out, and no other with it.</summary>
sealed class EntryConversion(string queueName, string? campaignId, string? containerPage)
{
    /// <summary>
    /// Stands in when the chosen store page has a null or empty utmSource.
    /// </summary>
    public const string DefaultUtm = "tervani_crosspromo";

    const string Tag = CrossPromoWaterfallSource.LogPreamble;

    public List<WaterfallEntry> Convert(List<QueueItem?> items, AdUnit adUnit)
    {
        Log.Info($"{Tag} processing {adUnit} response {items.Count} count.");
        List<WaterfallEntry> entries = [];
        foreach (var item in items)
        {
            // The try sits inside the loop so that a throw costs one item: if the third of five
            // has analytics whose onImpression is null, Addresses throws and the other four still
            // go through.
            try
            {
                if (ConvertToWaterfallEntry(item, adUnit) is { } entry) entries.Add(entry);
            }
            catch (Exception failure)
            {
                ReportMalformed(failure);
            }
        }
        Log.Info($"{Tag} {adUnit} processing queue of items {items.Count} found {entries.Count} waterfall items.");
        return entries;
    }

    /// <summary>
    /// Also called by CrossPromoWaterfallResponse for items that it drops before they get here.
    /// </summary>
    public static void ReportMalformed(Exception failure) =>
        Log.Warning($"{Tag} Malformed ad metadata. The ad will be skipped. Error: {failure}");

    static string NameOf(QueueItem item) => $"ProductName: {item.productName}. ProductId: {item.productId}";

    static WaterfallEntry? Skip(string reason)
    {
        Log.Warning($"{Tag} {reason}");
        return null;
    }

    WaterfallEntry? ConvertToWaterfallEntry(QueueItem? item, AdUnit adUnit)
    {
        if (item is null) return Skip("Malformed ad during processing. Queue returned missing element.");
        if (item.assets is null or [])
            return Skip($"Malformed ad during processing id: {item.productId}. The ad does not contain assets, "
                + "therefore it cannot be displayed and will be skipped.");

        var contents = new CreativeChoice(item.assets, containerPage).For(adUnit);
        // This check has to come before the next one, since TrueForAll is true for an empty list.
        if (contents.Count == 0)
            return Skip($"The entry does not have video content! The entry will be skipped. {NameOf(item)} ");
        // One invalid content rejects the whole entry, even if the others are valid.
        if (!contents.TrueForAll(content => content.IsValid))
            return Skip($"The entry has malformed data. The entry will be skipped. {NameOf(item)}");

        // The pattern does not match null, so an item without a usable page falls through to the
        // error below.
        if (CrossPromoWaterfallSourceUtils.ChooseStore(item.clickTargets, Tag) is var (store, vendor))
            return Describe(item, store) with
            {
                AdUnit = adUnit,
                Contents = contents,
                VendorBundleId = vendor,
                CreationId = adUnit == AdUnit.Banner ? containerPage : null,
            };
        Log.Error($"{Tag} There is missing a click target. The entry will be skipped! {NameOf(item)}");
        return null;
    }

    /// <summary>
    /// Clicks are split by openInForeground. With A in the background and B and C in the
    /// foreground, ClickUrls holds A, DirectClickLink is B, and C is not used. Without analytics
    /// all three tracking members are null.
    /// </summary>
    WaterfallEntry Describe(QueueItem item, CrossPromoClickTarget.CrossPromoAndroidTarget store) => new()
    {
        TargetPlacement = queueName,
        CampaignId = campaignId,
        DisplayName = item.productName,
        CreativeId = item.creativeId,
        CreativeName = item.creativeName,
        Deeplink = item.deeplink,
        MediaType = "app",
        InternalId = store.bundleId,
        BundleId = store.bundleId,
        StoreUrl = store.url,
        UseDefaultPage = store.useDefaultPage,
        IgnoreWhitelist = store.ignoreWhitelist,
        UtmSource = string.IsNullOrEmpty(store.utmSource) ? DefaultUtm : store.utmSource,
        WebUrl = item.clickTargets?.web?.url,
        AppStoreProductPageId = item.clickTargets?.appStore?.productPageId,
        ImpressionUrls = item.analytics?.onImpression.Addresses(),
        ClickUrls = item.analytics?.onClick!.Where(click => !click.openInForeground).Addresses(),
        DirectClickLink = item.analytics?.onClick!.Find(click => click.openInForeground)?.uri,
    };
}

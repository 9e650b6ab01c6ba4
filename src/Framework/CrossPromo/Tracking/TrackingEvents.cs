/*
 * Builds the click and impression addresses of an ad. A constructor takes the waterfall entry, the
 * asset's names or both; AddParameter can add more pairs afterwards. ProcessUrls drops null and
 * empty addresses, fills the macros of those that have a query, and appends the parameters. Clicks
 * and Impressions run it at each read, so a parameter added later shows up in the next list. A
 * subclass adds macros by overriding BuildReplaceMap.
 */
using Tervani.Consent;
using Tervani.Native;

namespace Tervani.CrossPromo;

/// <inheritdoc cref="ITrackingEvents"/>
public class TrackingEvents : ITrackingEvents
{
    readonly OrderedDictionary<string, string?> additionalAssetParams = [];
    /// <summary>
    /// Stays null when only the asset's id and name were given; Clicks and Impressions are then
    /// empty lists.
    /// </summary>
    readonly WaterfallEntry? entry;

    public TrackingEvents(AdData adData)
    {
        entry = adData.Entry;
        if (adData.CurrentContent?.VideoAsset is { } media)
            Name(media.AssetInfo?.assetId, media.AssetInfo?.originalName);
    }

    public TrackingEvents(string? assetId, string? assetOriginalName) => Name(assetId, assetOriginalName);

    public List<string?> Clicks => ProcessUrls(entry?.ClickUrls);

    public List<string?> Impressions => ProcessUrls(entry?.ImpressionUrls);

    /// <summary>The parameters as they are appended: each pair escaped, and led by an ampersand.</summary>
    public string AdditionalAssetParams => string.Concat(additionalAssetParams.Select(pair =>
        $"&{Uri.EscapeDataString(pair.Key)}={Uri.EscapeDataString(pair.Value ?? "")}"));

    /// <summary>
    /// Setting a key again replaces its value and keeps its place. A null value is still sent, as
    /// &amp;key= with nothing after it.
    /// </summary>
    public void AddParameter(string key, string? value) => additionalAssetParams[key] = value;

    /// <summary>An address without a query keeps its macros.</summary>
    public List<string?> ProcessUrls(List<string?>? urls) =>
    [
        .. (urls ?? []).OfType<string>().Where(url => url.Length > 0)
            .Select(url => (url.Contains('?') ? ReplaceMapKeys(url) : url + "?") + AdditionalAssetParams),
    ];

    protected virtual OrderedDictionary<string, string?> BuildReplaceMap() => new()
    {
        ["{SOURCE_APP_ID}"] = Core.GetService<IApplicationMetadataService>()?.StoreApplicationIdentifier,
        ["{CAMPAIGN_ID}"] = entry?.CampaignId,
        ["{CREATIVE_ID}"] = entry?.CreativeId,
        ["{DEVICE_MODEL}"] = Phone.Facts.Model,
        ["{REGION}"] = SystemLocaleProvider.Country,
        ["{CREATIVE_NAME}"] = entry?.CreativeName,
    };

    /// <summary>
    /// Applies the macros one after another in map order. A null value removes its macro from the
    /// text.
    /// </summary>
    string ReplaceMapKeys(string url) =>
        BuildReplaceMap().Aggregate(url, (text, macro) => text.Replace(macro.Key, macro.Value));

    void Name(string? assetId, string? originalName)
    {
        AddParameter(AdData.AssetIdParam, assetId);
        AddParameter(AdData.AssetUnitFormatParam, originalName);
    }
}

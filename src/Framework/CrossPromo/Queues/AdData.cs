namespace Tervani.CrossPromo;

/// <summary>One ad in a queue, with the state of its files.</summary>
public sealed record AdData : Promotion
{
    public const string AssetIdParam = "af_ad_id", AssetUnitFormatParam = "af_ad";

    const string UseContent = $"Use {nameof(CurrentContent)}.";

    AdData(WaterfallEntry entry) : base(entry)
    {
        Entry = entry;
        Contents = entry is { Contents: null or [], ContentAssetsUrl: { } media }
            ? [new(new() { RemoteUri = entry.HostAssetUrl },
                new() { RemoteUri = media.GetValueOrDefault(Content.VideoAssetKey) })]
            : entry.Contents ?? [];
        if (string.IsNullOrEmpty(VendorBundleId)) VendorBundleId = AndroidStore.GooglePlay;
    }

    /// <summary>What the server said about it.</summary>
    public WaterfallEntry Entry { get; }

    /// <summary>The promoted app's package.</summary>
    public string? InternalIdentifier => Entry.InternalId;

    public string? Name => Entry.DisplayName;

    public Content? CurrentContent => Contents.ElementAtOrDefault(ContentIndex);

    public bool HostAssetReady => CurrentContent?.HtmlAsset?.NeedsDownload != true;

    public bool ContentAssetReady => CurrentContent?.VideoAsset?.NeedsDownload != true;

    public bool IsSplit => CurrentContent?.IsSplitAd == true;

    public bool IsMoreGames => CurrentContent?.IsMoreGames == true;

    public string AdditionalAssetParams => CurrentContent?.VideoAsset?.AssetInfo is { } media
        ? $"&{AssetIdParam}={media.assetId}&{AssetUnitFormatParam}={media.originalName}"
        : "";

    public List<string?>? ClickUrls => WithAssetParams(Entry.ClickUrls);

    public List<string?>? ImpressionUrls => WithAssetParams(Entry.ImpressionUrls);

    // From the time when an ad had one page and one clip.

    [Obsolete(UseContent)] public string? remoteHostAssetUrl => CurrentContent?.HtmlAsset?.RemoteUri;

    [Obsolete(UseContent)] public string? remoteContentAssetUrl => CurrentContent?.VideoAsset?.RemoteUri;

    [Obsolete(UseContent)] public string? localHostAssetUrl => CurrentContent?.HtmlAsset?.LocalUri;

    [Obsolete(UseContent)] public string? localContentAssetUrl => CurrentContent?.VideoAsset?.LocalUri;

    [Obsolete($"Use {nameof(ImpressionUrls)}.")] public List<string?>? impressionUrls => ImpressionUrls;

    [Obsolete($"Use {nameof(ClickUrls)}.")] public List<string?>? clickUrls => ClickUrls;

    internal List<Content> Contents { get; }

    internal int ContentIndex { get; private set; }

    internal bool HasItsFiles => HostAssetReady && ContentAssetReady;

    public static AdData FromWaterfallEntry(WaterfallEntry entry) => new(entry);

    /// <summary>Has the next of its contents shown next time.</summary>
    public void RotateContent() => ContentIndex = (ContentIndex + 1) % Math.Max(1, Contents.Count);

    List<string?>? WithAssetParams(List<string?>? urls) =>
        AdditionalAssetParams is { Length: > 0 } pairs ? urls?.ConvertAll<string?>(url => url + pairs) : urls;
}

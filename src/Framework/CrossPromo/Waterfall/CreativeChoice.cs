namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>Picks from an item's files those that suit a unit and the screen, and puts them together.</summary>
/// <param name="assets">In the server's order.</param>
/// <param name="containerPage">The page on which a banner's or an icon's picture lies.</param>
sealed class CreativeChoice(List<QueueAsset> assets, string? containerPage)
{
    public List<Content> For(AdUnit adUnit) => adUnit switch
    {
        AdUnit.EmbeddedSquare => FirstOf("hdEmbeddedFormat").ConvertAll(clip => new Content(null, clip)),
        AdUnit.Banner => Contained("hdBannerFormat", "sdBannerFormat"),
        AdUnit.Interstitial => Pages("htmlInterstitialFormat", "videoInterstitialFormat", allowsMoreGames: true),
        AdUnit.Rewarded => Pages("htmlRewardedFormat", "videoRewardedFormat", allowsMoreGames: false),
        AdUnit.InteractiveIcon =>
            Contained("gifInteractiveIconFormat", "bigInteractiveIconsFormat", "smallInteractiveIconsFormat"),
        _ => [],
    };

    List<Content> Contained(params string[] formats) =>
        FirstOf(formats).ConvertAll(picture => new Content(new Asset { RemoteUri = containerPage }, picture));

    /// <summary>Pages and clips in pairs, and then the pages that can stand alone.</summary>
    List<Content> Pages(string pageFormat, string clipFormat, bool allowsMoreGames)
    {
        var pages = Oriented(pageFormat);
        var alone = pages.ConvertAll(page => new Content(page, null));
        return
        [
            .. pages.Zip(Oriented(clipFormat), (page, clip) => new Content(page, clip)),
            .. alone.Where(content => content.IsSplitAd),
            .. alone.Where(content => allowsMoreGames && content.IsMoreGames),
        ];
    }

    /// <summary>A square screen counts as lying, since that is how the game is held.</summary>
    List<Asset> Oriented(string format) => World.Current.ScreenSize is var screen && screen.X >= screen.Y
        ? FirstOf($"{format}Landscape", format)
        : FirstOf(format);

    /// <summary>The files of the first of these formats that has any.</summary>
    List<Asset> FirstOf(params string[] formats) => formats
        .Select(format => assets.FindAll(asset => asset.adUnitFormat == format))
        .FirstOrDefault(found => found.Count > 0)
        ?.ConvertAll(CrossPromoWaterfallSourceUtils.CreateFromQueueModel) ?? [];
}

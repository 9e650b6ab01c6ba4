namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The More Games page and its products, by the ids that the page reports.</summary>
public sealed class MoreGamesResponse
{
    public string? htmlUrl;
    public Dictionary<string, CrossPromoClickTarget?>? clickTargets;
    public Dictionary<string, CrossPromoAnalytics?>? analytics;
}

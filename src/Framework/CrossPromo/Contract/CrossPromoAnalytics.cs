namespace Tervani.CrossPromo;

/// <summary>The tracking addresses of one ad, named as the server sends them.</summary>
public sealed class CrossPromoAnalytics
{
    public List<CrossPromoAnalyticsItem>? onClick, onImpression;

    public sealed class CrossPromoAnalyticsItem
    {
        public string? uri, method;

        /// <summary>Whether it is opened for the player, not called behind the scenes.</summary>
        public bool openInForeground;
    }
}

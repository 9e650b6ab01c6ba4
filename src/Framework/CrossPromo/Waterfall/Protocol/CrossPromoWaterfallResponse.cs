namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The server's answer for one queue name. Any member may be missing.</summary>
public sealed class CrossPromoWaterfallResponse
{
    public string? productId, productName, queueName;

    /// <summary>Becomes the campaign of every ad in it.</summary>
    public string? waterfallId;

    public List<CrossPromoQueue?>? queues = [];
}

/// <summary>The ads of one unit, best first.</summary>
public sealed class CrossPromoQueue
{
    public string? adUnit;
    public List<QueueItem?>? queue = [];
    public SelectorData? selectorData;
}

/// <summary>One promoted app with its creatives.</summary>
public sealed class QueueItem
{
    public string? productName, productId, creativeId, creativeName, deeplink;
    public List<QueueAsset>? assets;
    public CrossPromoClickTarget? clickTargets = new();
    public CrossPromoAnalytics? analytics;
}

public sealed class QueueAsset : AssetInfo
{
    public string? url;
}

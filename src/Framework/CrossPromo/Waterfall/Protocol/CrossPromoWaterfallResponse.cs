namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The server's answer for one queue name. Any member may be missing.</summary>
public sealed class CrossPromoWaterfallResponse
{
    public string? productId, productName, queueName;

    /// <summary>Becomes the campaign of every ad in it.</summary>
    public string? waterfallId;

    public List<CrossPromoQueue?>? queues = [];

    /// <summary>Whether it says outright that there are no ads. One that leaves its queues out says nothing.</summary>
    public bool HoldsNoAds { get; private set; }

    /// <summary>An item that has not the shape of one is left out, and no other with it.</summary>
    public static CrossPromoWaterfallResponse Read(string text)
    {
        var answer = Json.GetPropertyTreeFromJson(text);
        var all = answer.GetPropertyTree(nameof(queues));
        var holdsNoAds = all is { HasSequentialLayout: true, Properties.Count: 0 }
            && all.PropertyTrees.Values.All(queue => ItemsOf(queue) is { HasSequentialLayout: true, Count: 0 });
        foreach (var queue in all?.PropertyTrees.Values ?? [])
            if (ItemsOf(queue) is { } items) DropMisshapen(items);
        var response = Json.DeserializeFromPropertyTree<CrossPromoWaterfallResponse>(answer);
        response.HoldsNoAds = holdsNoAds;
        return response;
    }

    static PropertyTree? ItemsOf(PropertyTree queue) => queue.GetPropertyTree(nameof(CrossPromoQueue.queue));

    static void DropMisshapen(PropertyTree items)
    {
        // A number or a text in an item's place counts as a missing item.
        foreach (var index in items.Properties.Keys.ToList())
        {
            items.RemoveProperty(index);
            items.Put(index, JsonProperty.Null());
        }
        foreach (var (index, item) in items.PropertyTrees.ToList())
        {
            try { Json.DeserializeFromPropertyTree<QueueItem>(item); }
            catch (Exception failure)
            {
                EntryConversion.ReportMalformed(failure);
                items.RemovePropertyTree(index);
            }
        }
    }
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

namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>The server's answer for one queue name. Any member may be missing.</summary>
public sealed class CrossPromoWaterfallResponse
{
    public string? productId, productName, queueName;

    /// <summary>Becomes the campaign of every ad in it.</summary>
    public string? waterfallId;

    public List<CrossPromoQueue?>? queues = [];

    /// <summary>An item that has not the shape of one is left out, and no other with it.</summary>
    public static CrossPromoWaterfallResponse Read(string text)
    {
        var answer = Json.GetPropertyTreeFromJson(text);
        foreach (var queue in answer.GetPropertyTree(nameof(queues))?.PropertyTrees.Values ?? [])
            if (queue.GetPropertyTree(nameof(CrossPromoQueue.queue)) is { } items) DropMisshapen(items);
        return Json.DeserializeFromPropertyTree<CrossPromoWaterfallResponse>(answer);
    }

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

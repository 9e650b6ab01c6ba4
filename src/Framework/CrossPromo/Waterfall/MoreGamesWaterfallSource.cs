/*
 * Gets the More Games answer and passes the page's address and products to the controller.
 * QueryForMoreGames starts FetchContent, which takes the cached text or asks the server, and
 * OnContentFetched then parses it and stores the result. The controller may be attached before or
 * after the answer arrives; whichever comes second triggers the hand-over.
 */
namespace Tervani.CrossPromo.WaterfallSource;

/// <summary>Fetches the address of the More Games page and its products. One answer serves for the whole run.</summary>
sealed class MoreGamesWaterfallSource
{
    const string LogPreamble = "[MoreGames Waterfall Source] ";

    IMoreGamesController? controller;
    string? htmlUrl;
    Dictionary<string, IAdInfo>? adInfos;

    /// <summary>
    /// An answer with no usable products still counts as fetched, because the dictionary is then
    /// empty and not null.
    /// </summary>
    public bool ContentFetched => adInfos is not null;

    public void AttachController(IMoreGamesController attached)
    {
        controller = attached;
        if (ContentFetched) controller.SetMoreGamesData(htmlUrl, adInfos);
    }

    /// <summary>
    /// Nobody awaits the task, so FetchContent logs its own failures, all but cancellation.
    /// </summary>
    public void QueryForMoreGames(string appId, string advertisingId) =>
        FetchContent(CrossPromoWaterfallQuery.For(appId, advertisingId, ["moreGames"])).Forget();

    static Dictionary<string, IAdInfo> ProductsOf(MoreGamesResponse response)
    {
        // The throw passes through OnContentFetched to the catch in FetchContent, so the answer is
        // neither stored nor cached and a later query asks again.
        if (response is not { clickTargets: { } stores, analytics: { } analytics })
            throw new InvalidDataException("The answer lacks its click targets or its analytics.");

        Dictionary<string, IAdInfo> products = [];
        foreach (var (productId, targets) in stores)
        {
            if (CrossPromoWaterfallSourceUtils.ChooseStore(targets, LogPreamble) is not var (store, vendor))
            {
                Log.Error($"{LogPreamble} There is missing a click target. The entry will be skipped!. "
                    + $"ProductId: {productId}");
                continue;
            }

            // A product that analytics does not mention gets empty lists. If its tracking is there
            // but onClick or onImpression is null, Addresses throws and the whole answer is
            // refused, not just this product.
            var tracking = analytics.GetValueOrDefault(productId);
            products[productId] = new DisplayedAdInfo
            {
                ClickTrackingUrls = tracking?.onClick.Addresses() ?? [],
                ImpressionTrackingUrls = tracking?.onImpression.Addresses() ?? [],
                BundleId = store.bundleId,
                VendorBundleId = vendor,
                UseDefaultPage = store.useDefaultPage,
                StoreUrl = store.url,
                UtmSource = store.utmSource,
            };
        }
        return products;
    }

    async Task FetchContent(CrossPromoWaterfallQuery query)
    {
        var cached = World.Local<CachedResponse>();
        try
        {
            // A cached text spares the request but is still parsed, since this object needs its
            // own products.
            var content = cached.Text ?? await new NetworkHandler().SendJsonPostAsync(
                CrossPromoWaterfallSourceConfigNode.Current.MoreGamesServiceUrl,
                CrossPromoWaterfallSourceConfigNode.MoreGamesApiRoute, query, LogPreamble);
            // The text is cached only after it was parsed and handed over, so an unreadable one is
            // never reused.
            if (content is not null && OnContentFetched(content)) cached.Text = content;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"{LogPreamble} Exception occured while querying for ads (More Games). Exception: {failure}.");
        }
    }

    /// <summary>
    /// False means unreadable JSON; missing parts throw instead. ProductsOf runs before either
    /// field is assigned, so its failure leaves the earlier address and products in place.
    /// </summary>
    bool OnContentFetched(string content)
    {
        MoreGamesResponse response;
        try { response = Json.DeserializeFromString<MoreGamesResponse>(content); }
        catch (Exception failure)
        {
            Log.Error($"{LogPreamble} Error deserializing response. Error message: {failure}.");
            return false;
        }

        (adInfos, htmlUrl) = (ProductsOf(response), response.htmlUrl);
        controller?.SetMoreGamesData(htmlUrl, adInfos);
        return true;
    }

    sealed class CachedResponse
    {
        public string? Text { get; set; }
    }
}

/*
 * Sends a queue's query and turns the answer into entries for the ad controllers.
 * PrepareQueueByName starts QueryForAdUnitsQueue, whose answer comes from Send and goes through
 * ProcessQueueResponse and Deliver to ProcessResponse, once for each queried unit. The number of
 * ads travels back the same way and decides what happens to the stored copy.
 * GetPatternSelectorDataAsync stands apart: it waits until lastResponses holds its queue, or until
 * time or token ends the wait. Deinitialize empties that dictionary and cancels the handlers in
 * running.
 */
using Tervani.Native;

namespace Tervani.CrossPromo.WaterfallSource;

// This half sends the questions, and hands out what comes back.
public sealed partial class CrossPromoWaterfallSource
{
    const float SelectorDataSeconds = 30;

    static readonly IReadOnlyList<AdUnit> DeliveryOrder =
        [AdUnit.Banner, AdUnit.EmbeddedSquare, AdUnit.InteractiveIcon, AdUnit.Interstitial, AdUnit.Rewarded];

    /// <summary>
    /// Holds only responses that could be read; an unreadable text leaves the earlier one in place.
    /// </summary>
    readonly Dictionary<string, CrossPromoWaterfallResponse> lastResponses = [];
    /// <summary>
    /// Filled when a request starts, not when it is answered, so a question for selector data
    /// meanwhile does not send a second one.
    /// </summary>
    readonly HashSet<string> requestedQueues = [];
    readonly List<NetworkHandler> running = [];

    /// <summary>The text that was last used for each queue; null where there was none.</summary>
    public static Dictionary<string, string?> CachedWaterfallsResponsesDict => World.Local<LastTexts>();

    public async Task<SelectorData?> GetPatternSelectorDataAsync(
        AdUnit adUnit, string? queueName, CancellationToken token, TimeSpan? timeout = null)
    {
        if (string.IsNullOrEmpty(queueName) || AreAllUnitsOff)
        {
            Log.Info($"{Tag} Selector data requested for ad unit {adUnit}, but "
                + (string.IsNullOrEmpty(queueName) ? "queue name was empty." : "all ad units are disabled in config."));
            return null;
        }

        if (!requestedQueues.Contains(queueName)) PrepareQueueByName(queueName, cache: false);
        var deadline = Clock.RealTime + (timeout?.TotalSeconds ?? SelectorDataSeconds);
        // An answer already there is used without waiting, even with a timeout of zero; after the
        // wait, too, it goes before a cancellation.
        if (!IsOver()) await Wait.Until(IsOver, World.Current.Lifetime);
        if (lastResponses.TryGetValue(queueName, out var response))
            return CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, adUnit)?.selectorData;

        Log.Info(token.IsCancellationRequested
            ? $"{Tag} Cancellation requested, stopping waiting for selector data."
            : $"{Tag} Timeout waiting for selector data for queue {queueName}");
        return null;

        bool IsOver() =>
            lastResponses.ContainsKey(queueName) || token.IsCancellationRequested || Clock.RealTime >= deadline;
    }

    static void ReportFailure(Exception failure) =>
        Log.Error($"{Tag} Exception occured while querying for ads. Exception: {failure}.");

    CrossPromoWaterfallQuery? GetQuery(string queueName)
    {
        // Matches a null config, as after Deinitialize, as well as an empty list; the caller then
        // sends nothing.
        if (configNode?.GetSupportedAdUnits() is not ([_, ..] and var adUnits))
        {
            Log.Warning($"{Tag} No ad units are supported. Please check the configuration.");
            return null;
        }

        var query = CrossPromoWaterfallQuery.For(appId, advertisingId, adUnits);
        (query.queueName, query.osVersion) = (queueName, Phone.Facts.OsVersion);
        return query;
    }

    async Task QueryForAdUnitsQueue(CrossPromoWaterfallQuery query, string queueName, bool cache)
    {
        requestedQueues.Add(queueName);
        Log.Info($"{Tag} Querying for ad units, queueName: {queueName}.");
        var answer = await Send(query, returnEarly: cache);
        var adCount = ProcessQueueResponse(queueName, answer);
        if (!cache) return;

        // Only an answer that has proved to hold ads, or that withdraws them all, may replace the copy. One that cannot
        // be read is none.
        var copy = new QueueCopy(queueName);
        // A count of 3 replaces the copy. A count of 0 does so only if HoldsNoAds is true, and not
        // merely because a controller was missing. Null means that there was no usable answer, so
        // the copy is delivered in its place.
        if (adCount > 0 || (adCount == 0 && lastResponses[queueName].HoldsNoAds)) copy.Keep(answer!);
        else if (adCount is null) ProcessQueueResponse(queueName, copy.Read());
    }

    async Task<string?> Send(CrossPromoWaterfallQuery query, bool returnEarly)
    {
        var handler = new NetworkHandler();
        running.Add(handler);
        try
        {
            return await handler.SendJsonPostAsync(
                configNode!.ServiceUrl, CrossPromoWaterfallSourceConfigNode.QueueApiRoute, query, Tag, returnEarly);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            // A failure counts as no answer, so the caller can turn to the copy; a cancellation
            // passes through instead and ends the whole query.
            ReportFailure(failure);
            return null;
        }
        finally { running.Remove(handler); }
    }

    /// <summary>How many ads a text has brought; null if there is none, or it cannot be read.</summary>
    int? ProcessQueueResponse(string queueName, string? text)
    {
        CachedWaterfallsResponsesDict[queueName] = text;
        if (text is null) return null;
        try
        {
            // Stored before it is delivered, so waiting selector questions can end even if a
            // controller throws.
            return Deliver(queueName, lastResponses[queueName] = CrossPromoWaterfallResponse.Read(text));
        }
        catch (Exception failure)
        {
            ReportFailure(failure);
            return null;
        }
    }

    int Deliver(string queueName, CrossPromoWaterfallResponse response)
    {
        if (response.productId != appId)
            Log.Warning($"{Tag} Queue response has a different app id than queried!. Queried: `{appId}` "
                + $"Got: `{response.productId}`");
        if (configNode is null)
        {
            Log.Warning($"{Tag} Service has been de-initialized before the response has arrived from the server, "
                + "therefore it cannot be processed.");
            return 0;
        }

        var conversion = new EntryConversion(queueName, response.waterfallId, configNode.bannerHtmlContainer);
        // Sum drives the deliveries one by one in DeliveryOrder. Units switched off are not
        // touched; 3 banner entries and an empty interstitial queue give 3.
        var adCount = DeliveryOrder.Where(configNode.IsQueried).Sum(adUnit =>
            ProcessResponse(CrossPromoWaterfallSourceUtils.GetQueueForAdUnit(response, adUnit), adUnit, conversion));
        // Reached even when no ads came, but not if a delivery throws.
        IsInitialized = true;
        return adCount;
    }

    int ProcessResponse(CrossPromoQueue? queue, AdUnit adUnit, EntryConversion conversion)
    {
        // An empty queue returns before SetWaterfallsData, so the controller is not told of it.
        if (queue?.queue is not ([_, ..] and var items))
        {
            Log.Warning($"{Tag} No Fill. Response for {adUnit} was successful, but the queue is empty.");
            return 0;
        }
        if (getAdController?.Invoke(adUnit) is not { } controller)
        {
            Log.Error($"{Tag} Could not communicate with Ad Controller to set waterfalls data");
            return 0;
        }

        var entries = conversion.Convert(items, adUnit);
        controller.SetWaterfallsData(entries);
        return entries.Count;
    }

    sealed class LastTexts : Dictionary<string, string?>;
}

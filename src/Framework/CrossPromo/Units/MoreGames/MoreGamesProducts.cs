/*
 * Keeps the info of each listed game and turns the page's click and impression reports into calls
 * to the click target and the service. The controller sets AdInfos and ClickTarget, and forwards
 * raw event data to OnClick and OnImpression. Each reads the data, looks up the game by the page's
 * id, and records the outcome on its IAdInfo. Unknown ids and unreadable data are logged and
 * otherwise ignored.
 */
namespace Tervani.CrossPromo;

/// <summary>The games on the More Games page, and what the page reports about them. Each is impressed once.</summary>
sealed class MoreGamesProducts(CrossPromoService service)
{
    const string Tag = MoreGamesController.LogPreamble;

    /// <summary>By the ids that the page uses.</summary>
    public Dictionary<string, IAdInfo> AdInfos { get; set; } = [];

    /// <summary>
    /// While this is null, a click is logged as an error and goes nowhere.
    /// </summary>
    public IClickTarget? ClickTarget { get; set; }

    /// <summary>The ids of those that the player has, as the page wants them.</summary>
    public string Installed => string.Join(", ", AdInfos.Keys.Where(IsInstalled));

    /// <summary>False if the data are no click.</summary>
    public bool OnClick(string? data)
    {
        Log.Info($"{Tag} Registered click {data}.");
        var click = WebView.Read<MoreGamesClickCallbackData>(data);
        if (click is null) Log.Error($"{Tag} error deserializing callback data {data}.");
        else HandleClick(click.platformId ?? "").Forget();
        // True means that the data were readable. The click itself may still be running, or may
        // have failed for an unknown id.
        return click is not null;
    }

    public void OnImpression(string? data)
    {
        Log.Info($"{Tag} Registered impression {data}.");
        if (WebView.Read<MoreGamesImpressionCallbackData>(data) is not { } impression)
        {
            Log.Error($"{Tag} Encountered error deserializing callback data {data}.");
            return;
        }

        // A report without a list counts as an empty one.
        var ids = impression.platformIds ?? [];
        Log.Info($"{Tag} Impression data count = {ids.Count} first item {ids.FirstOrDefault()}.");
        foreach (var id in ids)
        {
            // Caught per id, so that one failing game does not cost the rest of the list their
            // impressions.
            try { HandleImpression(id ?? ""); }
            catch (Exception failure)
            {
                Log.Error($"{Tag} Exception of type {failure.GetType()} message {failure.Message} when calling "
                    + $"HandleImpressionTracking {id}.");
            }
        }
    }

    /// <summary>
    /// Inferred from the service: a game whose ad may not be shown counts as installed.
    /// </summary>
    bool IsInstalled(string productId) => !service.CanShowAd(AdFilterArgs.Of(productId));

    void HandleImpression(string productId)
    {
        if (!AdInfos.TryGetValue(productId, out var info))
        {
            Log.Error($"{Tag} Could not find analytics data for {productId}.");
        }
        else if (!info.AlreadyImpressed)
        {
            // Marked before the call, so for the ids a, b, a the second a is skipped. The mark
            // also stays if the call throws.
            info.AlreadyImpressed = true;
            service.ExecuteImpression(info, info.Impressions, processUrls: false);
        }
    }

    /// <summary>
    /// Runs unawaited from OnClick, so failures are logged here, as no caller would see them.
    /// </summary>
    async Task HandleClick(string productId)
    {
        if (!AdInfos.TryGetValue(productId, out var info) || ClickTarget is null)
        {
            Log.Error($"{Tag} Could not find click target for {productId}.");
            return;
        }

        // Looked up at each click, since the player may have installed the game after the page was
        // opened.
        info.IsInstalled = IsInstalled(productId);
        Log.Info($"{Tag} Will await HandleClick {productId}.");
        try
        {
            // Only a click that the target reports as done sets the mark; a false result leaves it
            // as it was.
            if (await ClickTarget.ExecuteClick(AdUnit.MoreGames, info)) info.AlreadyClicked = true;
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Error($"{Tag} Exception of type {failure.GetType()} message {failure.Message} when calling "
                + $"HandleClickTracking for product {productId}.");
        }
    }
}

/*
 * Answers two POST operations: "queue" with a list of creatives for each ad unit asked for, and
 * "MoreGamesQueue" with what the page of all games needs. Both are built from the PromotedGames
 * asset as anonymous objects, whose property names become the JSON keys as they stand, so renaming
 * one changes the answer. The pictures and pages themselves are only linked, with addresses on the
 * CreativesHost, and the calls that count views and clicks lead to the TrackingHost.
 */
using System.Net;
using System.Text.Json;
using System.Text.Json.Nodes;
using Tervani.CrossPromo;

namespace Platform.Publisher;

/// <summary>The publisher's server of house ads: answers with queues made of the <see cref="PromotedGames"/>.</summary>
public sealed class PromotionsHost() : PublisherHost("promotions", "promotions.tervani.example")
{
    /// <summary>
    /// These strings are not interpolated, so the braces go out as they are, as placeholders in the
    /// tracking addresses.
    /// </summary>
    const string Macros = "app={SOURCE_APP_ID}&campaign={CAMPAIGN_ID}&creative={CREATIVE_ID}&device={GAID}"
        + "&model={DEVICE_MODEL}&os={OS_VERSION}&region={REGION}";

    /// <summary>
    /// The files of each unit's creative, with the formats that say what they are for. None is for landscape alone,
    /// since a window may have any shape.
    /// </summary>
    static readonly IReadOnlyList<(string Unit, string Format, string File)> Creatives =
    [
        ("banner", "hdBannerFormat", "banner.png"),
        ("embedded", "hdEmbeddedFormat", "clip.gif"),
        ("interactiveIcons", "gifInteractiveIconFormat", "icon.gif"),
        ("interstitial", "htmlInterstitialFormat", "page.json"),
        ("interstitial", "videoInterstitialFormat", "clip.gif"),
        ("rewarded", "htmlRewardedFormat", "page.json"),
        ("rewarded", "videoRewardedFormat", "clip.gif"),
    ];

    static PromotedGames Catalogue => PromotedGames.Current;

    protected override HttpResponseMessage Respond(HttpRequestMessage request, string body)
    {
        var operation = OperationOf(request);
        // Operation names are compared with their case, so "Queue" is answered with 404.
        if (request.Method != HttpMethod.Post || operation is not ("queue" or "MoreGamesQueue"))
            return new HttpResponseMessage(HttpStatusCode.NotFound);

        var query = JsonNode.Parse(body)!;
        if (MayRecord) Record(operation, (string?)query["queueName"] ?? "", [new("body", query)]);
        // Many parts of the answer are lazy queries that run only during this call, so an error in
        // them surfaces here.
        return Text(JsonSerializer.Serialize(operation == "queue" ? Queues(query) : MoreGames()));
    }

    /// <summary>
    /// Each unit gets the same games in the same order; only the assets, the creative ids and the
    /// pattern differ. A unit without a pattern of its own gets "m", a single turn for the
    /// mediation.
    /// </summary>
    static object Queues(JsonNode query)
    {
        var queueName = (string?)query["queueName"];
        // With five games and OfflineGames at 2, the offline queue holds the first two and any
        // other queue all five. A number above the count simply gives all.
        var games = Catalogue.Games.Take(
            queueName == CrossPromoConfigNode.OfflineQueueName ? Catalogue.OfflineGames : Catalogue.Games.Count);
        return new
        {
            productId = (string?)query["productId"],
            waterfallId = $"house-{queueName}",
            queueName,
            queues = query["adUnits"]!.AsArray().GetValues<string>().Select(adUnit => new
            {
                adUnit,
                queue = games.Select(game => Item(game, adUnit)),
                selectorData = new
                {
                    adUnit,
                    defaultPattern = Catalogue.Patterns.GetValueOrDefault(adUnit, "m"),
                    timeoutMs = Catalogue.TimeoutMs,
                },
            }),
        };
    }

    /// <summary>
    /// A unit may have several assets: "interstitial" gets page.json and clip.gif, each with its
    /// own format. A unit that is not in the Creatives table gets an empty list.
    /// </summary>
    static object Item(PromotedGame game, string adUnit) => new
    {
        productName = game.Title,
        productId = game.PackageId,
        creativeId = $"{game.Id}-{adUnit}",
        creativeName = game.Title,
        assets = Creatives.Where(creative => creative.Unit == adUnit).Select(creative => new
        {
            url = game.AddressOf(creative.File),
            adUnitFormat = creative.Format,
            assetId = $"{game.Id}/{creative.File}",
            originalName = creative.File,
        }),
        clickTargets = Stores(game),
        analytics = TrackingHost.AddressesFor(game, Macros),
    };

    /// <summary>
    /// Both dictionaries are keyed by package id, so two games with the same Id would throw here.
    /// </summary>
    static object MoreGames() => new
    {
        htmlUrl = $"https://{CreativesHost.Name}/more-games.json",
        clickTargets = Catalogue.Games.ToDictionary(game => game.PackageId, Stores),
        analytics = Catalogue.Games.ToDictionary(
            game => game.PackageId, game => TrackingHost.AddressesFor(game, "campaign=more-games")),
    };

    static object Stores(PromotedGame game) => new
    {
        googlePlay = new { bundleId = game.PackageId },
        web = new { url = $"https://games.tervani.example/{game.PackageId}" },
    };
}

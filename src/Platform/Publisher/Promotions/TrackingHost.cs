/*
 * Makes the addresses that house ads call and answers those calls, so the two halves must agree on
 * the path: package id first, then "impression" or "click". AddressesFor writes that form into the
 * queues, and Respond takes it apart again through OperationOf and NamedIn. The query is not
 * needed to find the game; it only goes into the journal.
 */
using System.Net;
using System.Web;
using Tervani.CrossPromo;

namespace Platform.Publisher;

/// <summary>Counts the impressions and clicks of house ads, and sends a click on to the store.</summary>
public sealed class TrackingHost() : PublisherHost("tracking", Name)
{
    const string Name = "tracking.tervani.example";
    const string Impression = "impression", Click = "click";

    /// <summary>The addresses that an ad shall call, each ending in the same query.</summary>
    public static object AddressesFor(PromotedGame game, string query) => new
    {
        onImpression = new[] { new { uri = $"https://{Name}/{game.PackageId}/{Impression}?{query}", method = "GET" } },
        onClick = new[] { new { uri = $"https://{Name}/{game.PackageId}/{Click}?{query}", method = "GET" } },
    };

    protected override HttpResponseMessage Respond(HttpRequestMessage request, string body)
    {
        var (address, operation) = (request.RequestUri!, OperationOf(request));
        if (operation is not (Impression or Click)
            || PromotedGames.Current.NamedIn(address.AbsolutePath) is not { } game)
            return new HttpResponseMessage(HttpStatusCode.NotFound);

        var query = HttpUtility.ParseQueryString(address.Query);
        // A query part without "=" is listed under a null key, which OfType leaves out.
        if (MayRecord)
            Record(operation, game.Title,
                query.AllKeys.OfType<string>().Select(key => new KeyValuePair<string, object?>(key, query[key])));
        // The answer does not depend on consent: a click is redirected even when nothing may be
        // recorded.
        return operation == Click
            ? Redirect(AndroidStore.GetStoreLink(game.PackageId, AndroidStore.GooglePlay, utmSource: "tracked"))
            : Text("", "text/plain");
    }
}

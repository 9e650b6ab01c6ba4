/*
 * Opens the games page from the loaded source and turns what happens there into events under the
 * ad's id, with JSON as data for clicks and impressions.
 */
using System.Text.Json;
using Platform.Device;
using Platform.Pages;

namespace Platform.Vendors;

/// <summary>Shows the list of the publisher's games, and reports which were seen and clicked.</summary>
[NativeClass("com.tervani.crosspromotion.WebViewMoreGames")]
public sealed class WebViewMoreGames : WebViewPlugin
{
    public void ShowMoreGames(string adId, string? pagePath, string content) =>
        Load<MoreGamesPage.Source>(adId, pagePath, content, source =>
        {
            // The serializer's null checks do not reach into the elements of a collection, so a
            // null game is refused here.
            if (source.Games.Contains(null!)) return false;
            Page.Open<MoreGamesPage>(pausesGame: true).Show(source,
                platformId => Tell(adId, "click", JsonSerializer.Serialize(new { type = "click", platformId })),
                () => Tell(adId, "hidden"));

            var seen = new { type = "impression", platformIds = source.Games.Select(game => game.Id) };
            After(0, () => Tell(adId, "impression", JsonSerializer.Serialize(seen)));
            return true;
        });
}

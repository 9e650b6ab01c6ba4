/*
 * Both kinds of ad take one path: Show loads the source, plays the HouseSpot template on the
 * shared ad page, and passes clicks and closing on as events under the ad's id.
 */
using Platform.Device;
using Platform.Pages;

namespace Platform.Vendors;

/// <summary>Plays a house ad on the page that all ads share.</summary>
public abstract class WebViewFullscreen(bool isRewarded) : WebViewPlugin
{
    protected void Show(string adId, string? pagePath, string displayContent) =>
        Load<HouseSpot.Source>(adId, pagePath, displayContent, source =>
        {
            // Resolved before the page opens, so that a clip outside the downloads throws while
            // nothing is on screen yet; Load then tells that the ad was not shown.
            var clip = LocalFile(source.Clip);
            if (AdPage.IsOpen) return false;

            var page = AdPage.Play(Content.Template(nameof(HouseSpot)), isRewarded);
            page.Spot.Object.Require<HouseSpot>().Show(source, clip);
            page.Clicked += () => Tell(adId, "click");
            page.Closed += wasWatched => Tell(adId, "hidden", wasWatched ? "true" : "false");
            return true;
        });
}

[NativeClass("com.tervani.crosspromotion.WebViewInterstitial")]
public sealed class WebViewInterstitial() : WebViewFullscreen(isRewarded: false)
{
    public void ShowInterstitial(string adId, string? pagePath, string content) => Show(adId, pagePath, content);
}

[NativeClass("com.tervani.crosspromotion.WebViewRewarded")]
public sealed class WebViewRewarded() : WebViewFullscreen(isRewarded: true)
{
    public void ShowRewarded(string adId, string? pagePath, string content) => Show(adId, pagePath, content);
}

namespace Tervani.CrossPromo;

/// <summary>A strip in the phone's web view. It has no timer: each refresh is a new one.</summary>
public sealed class Banner : Ad
{
    readonly BannerController controller;
    readonly string? localHostAssetUrl, localContentAssetUrl;
    bool isWanted;

    internal Banner(BannerController controller, Content content, DisplayedAdInfo info)
        : base(controller.Service, AdUnit.Banner, info) => (this.controller, localHostAssetUrl, localContentAssetUrl) =
        (controller, content.HtmlAsset?.LocalUri, content.VideoAsset?.LocalUri);

    /// <summary>Fails while a full-screen page is up, and can be tried again afterwards.</summary>
    public override void Show()
    {
        if (!CanBeUsed()) return;
        if (Service.IsFullscreenAdCurrentlyDisplayed)
        {
            Log.Warning("[CP] Attempted to show a banner on top of a fullscreen ad. Cannot show a banner over the "
                + "fullscreen ad.");
            RaiseShowFailed();
            return;
        }

        var displayContent = Json.SerializeToString(
            new Dictionary<string, string> { [WebView.AssetPathKey] = $"file://{localContentAssetUrl}" });
        Log.Info($"[CP] Show banner with id {Id}. Host asset {localHostAssetUrl}. Contents:{displayContent}.");
        isWanted = true;
        controller.View.Call("ShowBanner", Id, localHostAssetUrl, displayContent);
    }

    public override void Click()
    {
        Log.Info("CP Banner has been clicked.");
        base.Click();
    }

    public override void Hide()
    {
        isWanted = false;
        HideView();
        RaiseHidden();
    }

    public override void Destroy()
    {
        base.Destroy();
        controller.View.Call("UnloadBanner");
    }

    internal void OnBannerExecuted(bool success)
    {
        if (!success)
        {
            RaiseShowFailed();
            Destroy();
        }
        else if (isWanted)
        {
            Impress();
            RaiseShown();
        }

        // It was hidden before its page had opened, and nobody has seen it.
        else HideView();
    }

    void HideView()
    {
        Log.Info("[CP] Hide banner");
        controller.View.Call("HideBanner");
    }
}

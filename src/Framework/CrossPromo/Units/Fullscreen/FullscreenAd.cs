namespace Tervani.CrossPromo;

/// <summary>A page that fills the screen until the player closes it there.</summary>
public abstract class FullscreenAd : Ad, ISplitAd
{
    const float SecondsToOpen = 5;

    readonly FullscreenAdController controller;
    readonly string? localHostAssetUrl, localContentAssetUrl;

    private protected FullscreenAd(FullscreenAdController controller, Content content, DisplayedAdInfo info)
        : base(controller.Service, controller.SupportedAdUnit, info) =>
        (this.controller, localHostAssetUrl, localContentAssetUrl) =
        (controller, content.HtmlAsset?.LocalUri, content.VideoAsset?.LocalUri);

    /// <summary>Whether the web view has said that the page opened, or that it did not.</summary>
    internal bool IsAnswered { get; set; }

    /// <summary>Never throws: whoever waits for the ad hears of a failure by its event.</summary>
    public override void Show()
    {
        try
        {
            if (CanBeUsed())
            {
                Open();
                GiveUpIfUnanswered().Forget();
                return;
            }
        }
        catch (Exception failure) { Log.Error($"[CP] Could not show {controller.Kind} with id {Id}: {failure}"); }
        controller.OnAdExecuted(this, success: false);
    }

    /// <summary>Ends the ad for its listeners. The page can only be closed from its own side.</summary>
    public override void Hide() => HideWithResult(grantReward: false);

    public void HideWithResult(bool grantReward) => HideDelayed(grantReward).Forget();

    public void Click(string? appId, List<string?>? clickEndpoints)
    {
        Info.AlreadyClickedSplit.Add(appId);
        Follow(Service.ExecuteClickAsync(Unit, Info with { }, appId, clickEndpoints)).Forget();
    }

    public void Impress(string? appId, List<string?>? impressionEndpoints) =>
        Service.ExecuteImpression(Info with { }, impressionEndpoints);

    /// <summary>Lets the web view's call end first.</summary>
    async Task HideDelayed(bool grantReward)
    {
        await Wait.NextFrame(World.Current.Lifetime);
        IsDestroyed = true;
        OnClosed(grantReward);
        RaiseHidden();
    }

    private protected virtual void OnClosed(bool grantReward) { }

    /// <summary>A show that never ended would keep every later ad of its format away.</summary>
    async Task GiveUpIfUnanswered()
    {
        await Wait.RealSeconds(SecondsToOpen, World.Current.Lifetime);
        if (IsAnswered || IsDestroyed) return;
        Log.Warning($"[CP] The web view did not open {controller.Kind} with id {Id} in {SecondsToOpen} s.");
        controller.OnAdExecuted(this, success: false);
    }

    void Open()
    {
        Dictionary<string, string> replacements = [];
        if (localContentAssetUrl is not null)
            replacements[WebView.AssetPathKey] =
                new UriBuilder("file", "") { Path = localContentAssetUrl }.Uri.AbsoluteUri;
        replacements[CrossPromoConfigNode.VideoPauseJsCallString] = "\n";
        replacements["$platform_name$"] = Platform.Current switch
        {
            Platform.Android or Platform.Amazon => "googlePlay",
            Platform.iOS => "ios",
            _ => "not-supported",
        };

        var displayContent = Json.SerializeToString(replacements);
        Log.Info(
            $"[CP] Show {controller.Kind} with id {Id}. Host asset {localHostAssetUrl}. Contents:{displayContent}.");
        if (Info.IsMoreGames) Log.Info($"[CP] MORE GAMES AS INTERSTITIAL DETECTED name = {Info.PromotedAppName}");
        WebView.Show(Unit, Id, localHostAssetUrl, displayContent, controller.HandleAdEvent);
    }
}

/*
 * Downloads the More Games page for each show, opens it in the web view and follows it until it
 * closes. SetMoreGamesData must have supplied an address before GetAdForPlacement returns an ad;
 * that ad's Show then comes back to ShowMoreGames. The field displaying holds the ad from the
 * start of the download until a hidden event or Fail, and so blocks a second show. Web view events
 * arrive in HandleAdEvent, which passes clicks and impressions to MoreGamesProducts.
 */
namespace Tervani.CrossPromo;

/// <summary>Fetches the one More Games page when it is wanted, and opens it. It has no queue.</summary>
sealed class MoreGamesController(CrossPromoService service)
    : IAdUnitController, IMoreGamesController, IFullscreenAdController
{
    public const string LogPreamble = "[MoreGamesController] ";

    const string Tag = LogPreamble, WhitelistKey = "$whitelist_0$";
    const float DownloadSeconds = 5, SecondsToOpen = 5;

    readonly MoreGamesProducts products = new(service);
    /// <summary>
    /// The address stays once set. The local path belongs to the latest show: it is cleared when a
    /// download starts and remains null if that fails.
    /// </summary>
    string? contentUrl, hostHtmlLocalPath;
    MoreGames? currentAd;
    bool isLive;

    /// <summary>The ad whose page is being fetched or is open.</summary>
    MoreGames? displaying;

    public bool IsAvailable => !string.IsNullOrEmpty(contentUrl);

    /// <summary>
    /// True only after the page has reported success, so it is still false during the download.
    /// </summary>
    public bool IsCurrentlyDisplayingFullscreenAd { get; private set; }

    public bool IsDownloaded => isLive && hostHtmlLocalPath is not null;

    public void Initialize() => isLive = true;

    public void Deinitialize() => isLive = IsCurrentlyDisplayingFullscreenAd = false;

    /// <summary>All callers get the same ad until it has been closed.</summary>
    public IAd? GetAdForPlacement(string? placement) => !IsAvailable ? null
        : currentAd is { IsDestroyed: false } ? currentAd
        : currentAd = new MoreGames(service, this);

    public bool IsAdAvailableForPlacement(string? placement) => IsAvailable;

    public void SetWaterfallsData(List<WaterfallEntry> entries) { }

    public void AdvanceQueue(string? placement) { }

    public void SetClickTarget(IClickTarget? clickTarget) => products.ClickTarget = clickTarget;

    /// <summary>
    /// Address and infos are accepted together or not at all. A rejected call leaves the earlier
    /// pair in use.
    /// </summary>
    public void SetMoreGamesData(string? contentUrl, Dictionary<string, IAdInfo>? adInfos)
    {
        if (adInfos is null) Log.Error($"{Tag} Null click dictionary received.");
        else if (string.IsNullOrEmpty(contentUrl)) Log.Error($"{Tag} Empty content url!");
        else (this.contentUrl, products.AdInfos) = (contentUrl, adInfos);
    }

    /// <summary>
    /// Ends when the page has answered or been given up, not when the player closes it.
    /// </summary>
    public async Task ShowMoreGames(MoreGames ad)
    {
        if (!isLive) throw new InvalidOperationException("The cross-promotion service has stopped.");
        if (displaying is not null)
        {
            Log.Warning($"{Tag} The More Games ad is already being displayed. Calling {nameof(ShowMoreGames)} method "
                + "while it is displayed won't do anything.");
            // The second caller hears no event; the show in progress goes on undisturbed.
            return;
        }

        (displaying, hostHtmlLocalPath) = (ad, null);
        // The address cannot be null for an ad from GetAdForPlacement, which needs one and is
        // never followed by its removal. A plain http address is fetched over https.
        if ((hostHtmlLocalPath = await Download(contentUrl!.Replace("http://", "https://"))) is null)
        {
            Fail(ad);
            return;
        }

        // Tells the page which games the player has, as a list such as "id1, id2".
        var transfer = Json.SerializeToString(new Dictionary<string, string> { [WhitelistKey] = products.Installed });
        Log.Info($"{Tag} Opening MoreGames, about to Call native, path={hostHtmlLocalPath}.");
        Log.Info($"{Tag} Transfer content {transfer}.");
        // Only starts the opening. The result comes as a shown event, which the next line waits
        // for.
        WebView.Show(AdUnit.MoreGames, ad.Id, hostHtmlLocalPath, transfer, HandleAdEvent);
        await GiveUpIfUnanswered(ad);
    }

    /// <summary>Ends a show that has come to nothing. The ad may be shown again.</summary>
    public void Fail(MoreGames? ad)
    {
        (displaying, IsCurrentlyDisplayingFullscreenAd) = (null, false);
        // Raised after the state is cleared, so that a listener may call Show again straight away.
        ad?.InvokeShowFailed();
    }

    /// <summary>
    /// Gives the path of the local file, or null on an error or timeout. Both callbacks store the
    /// request, and IsSuccessful tells them apart.
    /// </summary>
    static async Task<string?> Download(string url)
    {
        IAssetFileDownloadRequest? outcome = null;
        // Started at real time 100, the wait ends at 105 at the latest. An answer after that
        // changes only a variable that is no longer read.
        var deadline = Clock.RealTime + DownloadSeconds;
        Core.GetService<IAssetsService>()?.DownloadTemporaryResource(
            url, version: 1, succeeded: request => outcome = request, failed: request => outcome = request);
        // Skips the wait if a callback has already run inside the call. With no assets service,
        // nothing ever answers and the full time passes.
        if (outcome is null)
            await Wait.Until(() => outcome is not null || Clock.RealTime >= deadline, World.Current.Lifetime);
        if (outcome is { IsSuccessful: true }) return outcome.DestinationPath;

        if (outcome is null) Log.Warning($"{Tag} Download timed out after {DownloadSeconds}s");
        else Log.Error($"{Tag} Download error: Download failed: {outcome.Error} (HTTP {outcome.StatusCode})");
        return null;
    }

    /// <summary>A show that never ended would keep the page from being shown ever again.</summary>
    async Task GiveUpIfUnanswered(MoreGames ad)
    {
        var deadline = Clock.RealTime + SecondsToOpen;
        await Wait.Until(() => IsAnswered() || Clock.RealTime >= deadline, World.Current.Lifetime);
        // Asked again because the wait also ends at the deadline. A page that answered just in
        // time must not be failed.
        if (IsAnswered()) return;
        Log.Warning($"{Tag} The web view did not open the page in {SecondsToOpen} s.");
        Fail(ad);

        // There is nothing left to wait for if the controller has stopped, this ad's show has
        // ended, or the page is open.
        bool IsAnswered() => !isLive || displaying != ad || IsCurrentlyDisplayingFullscreenAd;
    }

    void HandleAdEvent(string? adId, string? eventId, string? data)
    {
        if (!isLive) return;
        Log.Info($"{Tag} More Games callback eventId:{eventId} data:{data}  adId:{adId}.");
        switch (eventId)
        {
            case "shown":
                OnShown(data);
                break;
            case "click":
                // Clicked is raised as soon as the data can be read, without waiting for the click
                // to be carried out.
                if (products.OnClick(data)) displaying?.RaiseClicked();
                break;
            case "impression":
                products.OnImpression(data);
                break;
            case "hidden":
                OnHidden();
                break;
            default:
                WebView.ReportUnknownEvent("More Games", adId, eventId, data);
                break;
        }
    }

    void OnShown(string? data)
    {
        // A failed parse leaves success false, so unreadable data end the show like a reported
        // failure.
        if (bool.TryParse(data, out var success)) Log.Info($"{Tag} More Games shown with result of {success}.");
        else Log.Error($"{Tag} Shown error parsing parameter {data}.");

        IsCurrentlyDisplayingFullscreenAd = success;
        if (success) displaying?.InvokeShown();
        else Fail(displaying);
    }

    /// <summary>
    /// The order matters to listeners of Hidden: with the state cleared and the ad destroyed first,
    /// a handler that asks for an ad gets a new one and can show it.
    /// </summary>
    void OnHidden()
    {
        Log.Info($"{Tag} OnHidden isTemporaryHide=False.");
        (var closed, displaying, IsCurrentlyDisplayingFullscreenAd) = (displaying, null, false);
        closed?.Destroy();
        closed?.InvokeHidden();
    }
}

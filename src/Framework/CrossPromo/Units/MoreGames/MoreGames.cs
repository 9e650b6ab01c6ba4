/*
 * Wraps the More Games page as an ad, while MoreGamesController does the work. Show hands over to
 * the controller, which later calls the Invoke methods to raise the events. Click only raises
 * Clicked, and Hide and Impress do nothing, because the page's reports are handled per game in
 * MoreGamesProducts.
 */
namespace Tervani.CrossPromo;

/// <summary>The page that lists the publisher's other games. It reports its own clicks and impressions.</summary>
public sealed class MoreGames : Ad
{
    readonly MoreGamesController controller;

    /// <summary>
    /// The info is left empty, since the page stands for many games and not one promoted app.
    /// </summary>
    internal MoreGames(CrossPromoService service, MoreGamesController controller)
        : base(service, AdUnit.MoreGames, new DisplayedAdInfo()) => this.controller = controller;

    public override IAdInfo DisplayedAdInfo
    {
        get
        {
            Log.Warning("More Games do not support DisplayedAdInfo.");
            return base.DisplayedAdInfo;
        }
    }

    public override void Show() => ShowAsync().Forget();

    public override void Click() => RaiseClicked();

    public override void Hide() { }

    public override void Impress() { }

    public override void AddTrackingParam(string key, string? value) =>
        Log.Warning("More Games do not support additional parameters.");

    internal void InvokeShown() => Invoke("shown", RaiseShown);

    internal void InvokeHidden() => Invoke("hidden", RaiseHidden);

    internal void InvokeShowFailed() => Invoke("show failed", RaiseShowFailed);

    void Invoke(string what, Action raise)
    {
        Log.Info($"MoreGames invoking {what} {Id}");
        raise();
    }

    /// <summary>
    /// A destroyed ad is only logged and raises no event. An exception, such as that of a stopped
    /// controller, goes to Fail, which frees the controller and raises ShowFailed. Cancellation is
    /// let through.
    /// </summary>
    async Task ShowAsync()
    {
        try
        {
            if (IsDestroyed) Log.Warning("More Games ad is already destroyed, cannot reuse");
            else await controller.ShowMoreGames(this);
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            Log.Warning($"MoreGames Exception during show: {failure}");
            controller.Fail(this);
        }
    }

    // Nothing here calls what follows.

    public bool IsDownloaded => controller.IsDownloaded;
}

using Tervani.Ads;

namespace Tervani.CrossPromo.Providers;

/// <summary>The ad service's controller of the More Games page. It comes back after a full-screen ad.</summary>
public sealed class MoreGamesController : AdUnitController<IMoreGamesAdResult>, ICrossPromoMoreGamesController,
    IAdEventHandler<FullscreenAdShownEvent>, IAdEventHandler<FullscreenAdHiddenEvent>
{
    bool wasShown;

    public void OnAdEvent(FullscreenAdShownEvent adEvent)
    {
        if (wasShown = State == AdState.Showing) (CurrentProvider as IHideableAdProvider)?.Hide();
    }

    public void OnAdEvent(FullscreenAdHiddenEvent adEvent)
    {
        if (wasShown) Show(currentPlacement);
    }

    protected override IMoreGamesAdResult GetDefaultResult() => new MoreGamesResult(currentPlacement);
}

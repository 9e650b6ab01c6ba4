/*
 * Turns the events of an ad controller into tracking calls, and leaves the unsubscribing to the
 * scope. FollowShows reports at most one click per show, FollowEveryClick each of them; both on
 * one controller would report a show's first click twice.
 */
using Tervani.Ads;

namespace Tervani.Revenue;

/// <summary>Reports what happens at one ad controller, until a scope ends.</summary>
sealed class AdSignals<T>(IAdUnitController<T> controller, BasicAnalyticsTracking tracking, Scope scope)
    where T : IAdResult
{
    /// <summary>Each show as a display or a failure, and its first click.</summary>
    public AdSignals<T> FollowShows(string adType)
    {
        controller.WillShow += WillShow;
        controller.Finished += Finished;
        // FirstClick is removed as well, since the scope may end between WillShow and Finished.
        scope.Add(() => controller.WillShow -= WillShow).Add(() => controller.Finished -= Finished)
            .Add(() => controller.Clicked -= FirstClick);
        return this;

        void WillShow() => controller.Clicked += FirstClick;

        void Finished(T result)
        {
            // After a show without a click FirstClick is still subscribed; left there, it would be
            // added again and count the next show's click twice.
            controller.Clicked -= FirstClick;
            if (result.WasSuccess) tracking.TrackAdDisplay(adType, result.Placement);
            else tracking.TrackAdFail(adType, result.Placement);
        }
    }

    public void FollowFills(string adType)
    {
        controller.Ready += Ready;
        scope.Add(() => controller.Ready -= Ready);

        void Ready() => tracking.TrackAdFill(adType);
    }

    public void FollowEveryClick()
    {
        controller.Clicked += Clicked;
        scope.Add(() => controller.Clicked -= Clicked);
    }

    void FirstClick()
    {
        controller.Clicked -= FirstClick;
        Clicked();
    }

    void Clicked()
    {
        var provider = controller.CurrentProvider;
        // Without a current provider the click counts as no cross-promotion.
        tracking.TrackAdClick(isCrossPromotion: provider is ICrossPromoProvider);
        Log.Info($"{nameof(BusinessLogicService)} :: {typeof(T).GetAdUnitName()}Clicked :: Current Provider Type => "
            + provider?.GetType().Name);
    }
}

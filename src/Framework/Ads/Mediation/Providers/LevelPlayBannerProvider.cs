/*
 * Shows, hides and destroys the mediation's banners, and keeps a show that comes too early. Show
 * goes to ShowLoaded if a banner is ready; otherwise QueueShow subscribes ShowOnReady to
 * StateChanged and calls Prepare. The queued show reads currentPlacement only when the state turns
 * Ready, so the latest request decides the placement.
 */
namespace Tervani.Ads;

/// <summary>The mediation's banners. A show that comes before the banner is loaded waits for it.</summary>
public sealed class LevelPlayBannerProvider
    : LevelPlayProviderBase<IBannerAdResult>, IHideableAdProvider, IDestroyableAdProvider
{
    bool showAfterLoad;

    public override void Show(string? placement, string? customData)
    {
        currentPlacement = OrCached(placement);
        if (IsReady) ShowLoaded(currentPlacement);
        else QueueShow();
    }

    public void Hide()
    {
        Log.Info("[LevelPlay] Hiding all banners");
        TakeAway("hiding", banner => banner.HideAd());
    }

    public void Destroy()
    {
        Note("Destroying All banners ");
        TakeAway("destroying", banner => banner.DestroyAd());
    }

    /// <summary>After a restart of the framework, nobody could reach this banner to hide it.</summary>
    public override void Deinitialize() => Destroy();

    /// <summary>A banner has no end at which its success could be told.</summary>
    protected override IBannerAdResult CreateResult(string? placement) =>
        new BannerAdResult(placement) { WasSuccess = true };

    void QueueShow()
    {
        Note("Banner: Show requested before ad is ready, queueing show");
        // Show with "a" and then "b" during one load leads to a single show, at "b".
        if (showAfterLoad && State == AdState.Preparing)
        {
            Note($"Banner: updated queued show placement to {currentPlacement}");
            return;
        }

        // Removes a subscription left from a load that ended without Ready, which would otherwise
        // be doubled.
        ClearQueuedShow();
        showAfterLoad = true;
        StateChanged += ShowOnReady;
        Note("Banner: queueing show on ready");
        Prepare(currentPlacement);
    }

    void ShowOnReady(AdState state)
    {
        if (state != AdState.Ready || !showAfterLoad) return;
        Note("Banner: ShowOnReady ");
        // Cleared first, so a later Ready doesn't show the banner again.
        ClearQueuedShow();
        ShowLoaded(currentPlacement);
    }

    void ClearQueuedShow()
    {
        showAfterLoad = false;
        StateChanged -= ShowOnReady;
    }

    void TakeAway(string doing, Action<ILevelPlayBanner> deed)
    {
        // Otherwise a load still under way would bring the banner up after it was taken away.
        ClearQueuedShow();
        foreach (var banner in AdUnitManager.Ads.OfType<ILevelPlayBanner>())
        {
            // One banner's failure is logged, so the rest still get their turn and the state still
            // becomes Hidden.
            try { deed(banner); }
            catch (Exception failure) { Note($"Exception when {doing} banner: '{banner}' {failure}"); }
        }

        SetState(AdState.Hidden);
    }
}

/*
 * Shows the ready ad with the highest revenue and relays its events to the provider. Show drops
 * the handlers of the previous selection, selects an ad, subscribes to it and only then displays
 * it. The selection and its on-screen flag are shared with the loading half, where LoadAgain
 * spares an ad that is on screen. Showing and displaying also reset counts in floors, which frees
 * later loads to raise the price again.
 */
namespace Tervani.Ads;

// This half shows the ad that pays best, and passes its reports on to the provider.
public sealed partial class AdUnitManager<T>
{
    /// <summary>
    /// Holds the unsubscribing of the selected ad's handlers until the next show disposes it.
    /// </summary>
    readonly Scope whileSelected = new();

    /// <summary>Stays selected until the next show, since a reward may be reported after the close.</summary>
    ILevelPlayAd? selectedAd;

    /// <summary>
    /// True from Show until the close or a failed display.
    /// </summary>
    bool isSelectedOnScreen;

    public void Show(string? placement)
    {
        floors.NoteShow();
        elapsed = new TimeTracker();
        if (selectedAd is not null)
        {
            Note("warning, select ad was not null when Show was called, possible multiple concurrent calls - "
                + "pay attention");
            Note($"unbinding from selected ad {selectedAd.AdUnitId} after {elapsed}");
            // Without this, an ad selected twice running would report each event to the provider
            // twice.
            whileSelected.Dispose();
        }

        DumpAdInfo(nameof(Show));
        selectedAd = HighestRevenueAd;
        if (selectedAd is not { } ad)
        {
            Note("Error trying to show: No ad was selected (none was ready?)");
            provider.OnAdShowFailed(null, null);
            return;
        }

        // Set before the ad is shown, so the result already carries the placement when events
        // arrive.
        provider.CurrentResult.Placement = placement;
        BindEventsToSelectedAd(ad);
        Analytics?.LogEvent($"ad_bid_revenue_{AdType.ToLowerInvariant()}", new() { ["value"] = ad.Revenue });
        ad.Show(placement);
        isSelectedOnScreen = true;
    }

    void BindEventsToSelectedAd(ILevelPlayAd ad)
    {
        Note($"Listening to events from selected ad '{ad.AdUnitId}' after {elapsed}");
        var rewarded = ad as ILevelPlayRewarded;
        ad.OnAdDisplayed += HandleAdDisplayed;
        ad.OnAdClosed += HandleAdClosed;
        ad.OnAdClicked += HandleAdClicked;
        ad.OnAdDisplayFailed += HandleAdDisplayFailed;
        rewarded?.OnAdRewarded += provider.OnAdRewarded;
        // Captures this ad and not the field, so the right handlers come off after the selection
        // has moved on.
        whileSelected.Add(() =>
        {
            ad.OnAdDisplayed -= HandleAdDisplayed;
            ad.OnAdClosed -= HandleAdClosed;
            ad.OnAdClicked -= HandleAdClicked;
            ad.OnAdDisplayFailed -= HandleAdDisplayFailed;
            rewarded?.OnAdRewarded -= provider.OnAdRewarded;
        });
    }

    void HandleAdDisplayed(LevelPlayAdInfo info)
    {
        floors.NoteDisplay();
        provider.OnAdShown(info);
        if (info.Revenue is not { } revenue) return;
        // Learns from an ad unit that loaded without a price. If it was presumed to earn 0.01 and
        // the display reports 0.004, the next load without a price is recorded at 0.004.
        if (info.AdUnitId == presumedAdUnitId && revenue > 0) PresumedRevenue = revenue;
        Log.Info($"OnAdShown Revenue: {revenue} ");
    }

    void HandleAdClosed(LevelPlayAdInfo info)
    {
        // Whoever hears the result may show the next ad at once, and so change the selection.
        var closed = selectedAd;
        isSelectedOnScreen = false;
        provider.OnAdClosed(info);
        if (closed is null)
        {
            Log.Error($"{LogPrefix} Received AdClosed with selected ad == null, info.AdUnitId = {info.AdUnitId}.");
            return;
        }
        if (closed.AdUnitId != info.AdUnitId)
            Note($"LevelPlayAdInfo.AdUnitId= {info.AdUnitId} did not match saved adUnitId {closed.AdUnitId}. This "
                + "means that we got an event from a different ad than we though, this may skew revenue reports. Can "
                + "happen in the editor.");
        if (!config.reloadAdsOnClose) return;

        Note($"Reloading ad on close {closed.AdUnitId}");
        // Loads the ad that was closed, even if a listener has since selected another.
        closed.Load();
    }

    void HandleAdClicked(LevelPlayAdInfo info) => provider.OnAdClicked(info);

    void HandleAdDisplayFailed(LevelPlayAdInfo info, LevelPlayAdError error)
    {
        isSelectedOnScreen = false;
        provider.OnAdShowFailed(info, error);
    }
}

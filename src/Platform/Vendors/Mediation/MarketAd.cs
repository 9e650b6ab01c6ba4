/*
 * Turns the load and show calls of one ad unit into auctions, pages and events. LoadAd has
 * Auctions hold an auction whose winning bid is kept in loaded; ShowAd takes that bid, waits for
 * the vendor's answer, and opens either a full page or a banner strip. Answers come later, so each
 * step checks again whether the ad was destroyed or hidden meanwhile. Consent, caps and the
 * rotation of creatives are left to the MediationVendor that all its ad objects share.
 */
using Platform.Pages;
using Tervani.Ads;

namespace Platform.Vendors;

/// <summary>
/// One ad object of the mediation's kit: it holds an auction for each load, and shows what it has won.
/// </summary>
sealed class MarketAd(MediationVendor vendor, LevelPlayAdFormat format, string adUnitId, double floor) : ILevelPlaySdkAd
{
    const int NotStarted = 625, AlreadyLoading = 627, DisplayFailed = 1022;

    /// <summary>
    /// The bid that the next show will use. A full-screen show takes it away, while a banner keeps
    /// it until a new load replaces it or the ad is destroyed.
    /// </summary>
    Bid? loaded;
    AdBanner? strip;
    bool isLoading, isDestroyed, isBannerWanted;

    public event Action<LevelPlayAdInfo>? OnAdLoaded;
    public event Action<LevelPlayAdError>? OnAdLoadFailed;
    public event Action<LevelPlayAdInfo>? OnAdDisplayed;
    public event Action<LevelPlayAdInfo, LevelPlayAdError>? OnAdDisplayFailed;
    public event Action<LevelPlayAdInfo>? OnAdClicked;
    public event Action<LevelPlayAdInfo>? OnAdClosed;
    public event Action<LevelPlayAdInfo?>? OnAdInfoChanged;
    public event Action<LevelPlayAdInfo, LevelPlayReward>? OnAdRewarded;
    public event Action<LevelPlayImpressionData>? OnImpressionDataReady;

    // These banners never grow, and lead nowhere.
    public event Action<LevelPlayAdInfo>? OnAdExpanded { add { } remove { } }
    public event Action<LevelPlayAdInfo>? OnAdCollapsed { add { } remove { } }
    public event Action<LevelPlayAdInfo>? OnAdLeftApplication { add { } remove { } }

    public bool IsAdReady() => loaded is not null;

    public void LoadAd()
    {
        if (!vendor.IsStarted || isLoading)
        {
            var error = isLoading ? Error(AlreadyLoading, "Load is already called") : Error(NotStarted, "Not started");
            // A refused call leaves isLoading alone, so an auction that is already running still
            // ends normally.
            Refuse(error).Forget();
            return;
        }

        isLoading = true;
        // A running auction cannot be called off. Both callbacks therefore clear isLoading first
        // and then drop the result if the ad has been destroyed.
        World.Local<Auctions>().Hold(format, adUnitId, floor, Won, (code, why) =>
        {
            isLoading = false;
            if (!isDestroyed) OnAdLoadFailed?.Invoke(Error(code, why));
        });
    }

    public void ShowAd(string? placement = null)
    {
        // Bid and info are captured now because loaded may change before the answer arrives.
        var bid = loaded;
        var info = new LevelPlayAdInfo(adUnitId, placement, bid?.Revenue, "BID");
        if (format == LevelPlayAdFormat.Banner) isBannerWanted = true;
        else loaded = null;
        // For full-screen formats the bid is spent by this point, so a show that fails, even for a
        // cap or another open ad, needs a new load.
        vendor.AnswerShow(Appear, Fail);

        void Appear()
        {
            // A banner hidden while its show was pending stays away, and no event is raised for
            // it.
            if (isDestroyed || (format == LevelPlayAdFormat.Banner && !isBannerWanted)) return;
            if (bid is null) Fail("No ad is loaded");
            else if (placement is not null && vendor.IsPlacementCapped(format, placement)) Fail("Capped");
            else if (format != LevelPlayAdFormat.Banner && AdPage.IsOpen) Fail("Another ad is showing");
            else Display(bid, info);
        }

        void Fail(string why) => OnAdDisplayFailed?.Invoke(info, Error(DisplayFailed, why));
    }

    public void HideAd()
    {
        strip?.Close();
        (strip, isBannerWanted) = (null, false);
    }

    public void DestroyAd()
    {
        HideAd();
        (loaded, isDestroyed) = (null, true);
    }

    LevelPlayAdError Error(int code, string message) => new(adUnitId, code, message);

    /// <summary>
    /// Waits the shortest no-fill time, which the market's check wants to be at least a second, so
    /// a caller that retries at once on failure does not spin.
    /// </summary>
    async Task Refuse(LevelPlayAdError error)
    {
        await Wait.RealSeconds(AdMarket.Current.NoFillSeconds.X, World.Current.Lifetime);
        OnAdLoadFailed?.Invoke(error);
    }

    void Won(Bid bid)
    {
        isLoading = false;
        if (isDestroyed) return;
        loaded = bid;
        // A bid of $4.00 per thousand has a Revenue of 0.004; if the network keeps its price back,
        // 0 and "UNKNOWN" are told here instead.
        OnAdLoaded?.Invoke(new(adUnitId, null, bid.IsPriceTold ? bid.Revenue : 0, bid.IsPriceTold ? "BID" : "UNKNOWN"));
    }

    void Display(Bid bid, LevelPlayAdInfo info)
    {
        if (format == LevelPlayAdFormat.Banner) OpenStrip(info);
        else OpenPage(info);

        // The info made in ShowAd carries the real revenue, so a price held back at loading is
        // made known here, before the display is announced.
        if (!bid.IsPriceTold) OnAdInfoChanged?.Invoke(info);
        OnAdDisplayed?.Invoke(info);
        var impression = new LevelPlayImpressionData(format.ToString().ToLowerInvariant(), bid.Network, adUnitId,
            vendor.Settings.GetValueOrDefault("segment") as string, info.PlacementName, $"{bid.Network} bidding",
            bid.Revenue);
        // Counted only once the ad is open, so failed shows do not use up a placement's cap.
        vendor.CountImpression(impression);
        OnImpressionDataReady?.Invoke(impression);
    }

    void OpenPage(LevelPlayAdInfo info)
    {
        var isRewarded = format == LevelPlayAdFormat.Rewarded;
        var page = AdPage.Play(vendor.NextSpot(), isRewarded);
        page.Clicked += () => Click(info);
        // Other formats never hear of a reward, since the page's Watched event is only wired for
        // rewarded ads.
        if (isRewarded) page.Watched += () => OnAdRewarded?.Invoke(info, new LevelPlayReward("reward", 1));
        page.Closed += _ => OnAdClosed?.Invoke(info);
    }

    void OpenStrip(LevelPlayAdInfo info)
    {
        // An ad object has one strip at most: showing a banner again replaces the old strip with a
        // fresh creative.
        strip?.Close();
        strip = Page.Open<AdBanner>(pausesGame: false);
        strip.Show(vendor.NextBanner());
        strip.Clicked.Add(() => Click(info));
    }

    void Click(LevelPlayAdInfo info)
    {
        vendor.Report("click", adUnitId);
        OnAdClicked?.Invoke(info);
    }
}

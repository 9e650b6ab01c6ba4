/*
 * Reports a banner as showing right after Show, without waiting for the ad's Shown event, and
 * remembers a hide that comes before that event so that it can be repeated then.
 */
using Tervani.Ads;

namespace Tervani.CrossPromo.Providers;

/// <summary>Counts a banner as showing at once, unless it was refused.</summary>
public sealed class CrossPromoBannerProvider()
    : CrossPromoProviderBase<IBannerAdResult>(AdUnit.Banner), IHideableAdProvider, IDestroyableAdProvider
{
    bool hideRequested;

    public override void Show(string? placement, string? customData)
    {
        base.Show(placement, customData);
        // ShowFailed is set when there was no ad or it failed during Show; going on would create a
        // new result and mark it a success.
        if (State == AdState.ShowFailed) return;
        (CurrentResult.WasSuccess, hideRequested) = (true, false);
        SetState(AdState.Showing);
    }

    public void Hide()
    {
        Log.Info($"[{LogPrefix}] Hiding banner (current ad exists? {CurrentAd is not null})");
        CurrentAd?.Hide();
        hideRequested = true;
    }

    public void Destroy()
    {
        Log.Info($"[{LogPrefix}] Destroying banner (current ad exists? {CurrentAd is not null})");
        CurrentAd?.Destroy();
    }

    protected override IBannerAdResult CreateResult(string? placement) => new BannerAdResult(placement);

    protected override void OnAdShownHandler()
    {
        base.OnAdShownHandler();
        if (hideRequested) Hide();
    }
}

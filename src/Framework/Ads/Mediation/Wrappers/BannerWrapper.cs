/*
 * Wraps a banner ad unit, adding the ability to hide it and the three reports that only banners
 * raise.
 */
namespace Tervani.Ads;

/// <inheritdoc cref="LevelPlayAdBase"/>
public sealed class BannerWrapper(string adUnitId, LevelPlayAdConfig? config)
    : LevelPlayAdBase(LevelPlayAdFormat.Banner, adUnitId, config), ILevelPlayBanner
{
    /// <summary>A banner is not used up by being shown.</summary>
    public override bool IsReady => WasLoaded;

    public Action<LevelPlayAdInfo>? OnAdCollapsed { get; set; }
    public Action<LevelPlayAdInfo>? OnAdLeftApplication { get; set; }
    public Action<LevelPlayAdInfo>? OnAdExpanded { get; set; }

    /// <summary>
    /// Does nothing while there is no kit object, as before the first Load or Show and after
    /// DestroyAd.
    /// </summary>
    public void HideAd() => Ad?.HideAd();

    protected override void Attach(ILevelPlaySdkAd ad)
    {
        base.Attach(ad);
        ad.OnAdCollapsed += Collapsed;
        ad.OnAdLeftApplication += LeftApplication;
        ad.OnAdExpanded += Expanded;
        // Removes the same three handlers from the captured object, so the removal does not depend
        // on what Ad holds by then.
        Attachments.Add(() =>
        {
            ad.OnAdCollapsed -= Collapsed;
            ad.OnAdLeftApplication -= LeftApplication;
            ad.OnAdExpanded -= Expanded;
        });
    }

    void Collapsed(LevelPlayAdInfo info) => OnAdCollapsed?.Invoke(info);

    void LeftApplication(LevelPlayAdInfo info) => OnAdLeftApplication?.Invoke(info);

    void Expanded(LevelPlayAdInfo info) => OnAdExpanded?.Invoke(info);
}

namespace Tervani.CrossPromo;

/// <summary>Opens the promoted app's web page, where no store could be opened.</summary>
public sealed class ClickTargetWeb : ClickTarget
{
    public override int Priority => 99;

    public override async Task<bool> ExecuteClick(AdUnit adUnit, IAdInfo adInfo)
    {
        if (!adInfo.AlreadyClicked) await Track(adInfo.Clicks);
        return (string.IsNullOrEmpty(adInfo.WebUrl) || Links.Open(adInfo.WebUrl)) && await Announce(adInfo);
    }

    protected override bool MatchStoreUrl(string url) => false;
}

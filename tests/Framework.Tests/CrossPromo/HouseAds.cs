using Platform.Device;
using Tervani.CrossPromo;

namespace Tests.CrossPromo;

/// <summary>Short ways to the house ads of a test's world.</summary>
public static class HouseAds
{
    public const string Kite = "example.tervani.kitecourier", Crab = "example.tervani.cafecrab";
    public const string Cargo = "example.tervani.wobblecargo", Turnips = "example.tervani.moonturnips";

    public static CrossPromoService House => ServicesHost.Get<CrossPromoService>();

    public static List<JournalEntry> Tracked(string kind) =>
        Journal.Read("tracking").FindAll(line => line.Kind == kind);

    /// <summary>The names of an ad's events, as they come.</summary>
    public static List<string> Listen(IAd ad)
    {
        List<string> heard = [];
        ad.Shown += () => heard.Add("Shown");
        ad.ShowFailed += () => heard.Add("ShowFailed");
        ad.Clicked += () => heard.Add("Clicked");
        ad.Hidden += () => heard.Add("Hidden");
        return heard;
    }

    /// <summary>The apps of the next so many rewarded ads, each of which is impressed.</summary>
    public static List<string?> Turns(this TestHost host, int count) =>
    [
        .. Enumerable.Range(0, count).Select(_ =>
        {
            var ad = House.GetAd(AdUnit.Rewarded);
            ad?.Impress();
            host.Run(0.5f);
            return ad?.DisplayedAdInfo.PromotedAppId;
        }),
    ];

    public static int Lines(this TestHost host, string text) => host.Logged.Count(line => line.Message.Contains(text));
}

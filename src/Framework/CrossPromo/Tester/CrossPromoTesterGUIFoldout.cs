using Tervani.Tester;

namespace Tervani.CrossPromo;

/// <summary>Shows house ads straight from their service, past the selector, and lists what they report.</summary>
public sealed class CrossPromoTesterGUIFoldout : ITesterGUIFoldout
{
    const string Tag = "[CrossPromoTesterGUI]";

    string placement = "default";
    IAd? banner;
    IElementFactory lines = null!;

    public string Name => "Cross-Promotion";

    static CrossPromoService? Service => Core.GetService<CrossPromoService>();

    public static string GetAdUnitName(AdUnit unit) => unit switch
    {
        AdUnit.Banner or AdUnit.Interstitial or AdUnit.Rewarded => unit.ToString(),
        AdUnit.MoreGames => "More Games",
        _ => "Unknown",
    };

    public void FillContent(IElementFactory factory)
    {
        lines = factory;
        factory.AddLabel("Placement");
        factory.AddDropdownField("", chosen => placement = chosen,
            ["default", CrossPromoConfigNode.OfflineQueueName, .. CrossPromoConfigNode.Current.additionalQueues],
            placement);

        factory.AddLabel("Show ads");
        AddShowButton(AdUnit.Rewarded);
        AddShowButton(AdUnit.Interstitial);
        factory.AddButton("Show Banner", () => Show(banner = Service?.GetAd<Banner>(), "Banner", "No banner"));
        factory.AddButton("Hide Banner", HideBanner);
        AddShowButton(AdUnit.MoreGames);
        factory.AddButton("Show Icons and Square", CrossPromoSample.Open);

        factory.AddLabel("Check availability");
        foreach (var unit in (AdUnit[])[AdUnit.Rewarded, AdUnit.Interstitial, AdUnit.Banner, AdUnit.MoreGames])
            factory.AddButton($"Check {GetAdUnitName(unit)} Availability", () =>
                Report($"[CrossPromo] {GetAdUnitName(unit)} available? {IsAvailable(unit)}"));
    }

    bool IsAvailable(AdUnit unit) => Service?.IsAdAvailable(unit, placement) == true;

    void AddShowButton(AdUnit unit)
    {
        var name = GetAdUnitName(unit);
        lines.AddButton($"Show {name}", () => Show(Service?.GetAd(unit, placement), name, $"{name}: no ad"));
    }

    void Show(IAd? ad, string name, string ifNone)
    {
        if (ad is null)
        {
            Report(ifNone);
            return;
        }
        ad.Shown += () => Report($"{Tag} {name} Shown");
        ad.ShowFailed += () => Report($"{Tag} {name} ShowFailed");
        ad.Hidden += () => Report($"{Tag} {name} Hidden");
        ad.Clicked += () => Report($"{Tag} {name} Clicked");
        ad.Show();
    }

    void HideBanner()
    {
        if (banner is null) Report("No Banner");
        else banner.Hide();
    }

    void Report(string line)
    {
        if (lines.Content.IsAlive()) lines.AddLabel(line);
        Log.Info(line);
    }
}

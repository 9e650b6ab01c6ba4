/*
 * Shows testers the histories of the three revenue trackers, with buttons that call those same
 * trackers with dummy data, and below them the pairs prepared for attribution. The content is
 * built in one pass, except for the pairs, which are fetched asynchronously.
 */
using Tervani.Attribution;
using Tervani.Tester;

namespace Tervani.Revenue;

/// <summary>Lists what the revenue trackers have sent, and feeds them made-up signals.</summary>
public sealed class BusinessLogicFoldout : ITesterGUIFoldout
{
    const string Tester = "TesterGUI", DummyAd = "dummy_ad", DummyPlacement = "dummy_placement";

    public string Name => "Business Logic";

    public void FillContent(IElementFactory factory)
    {
        // Adds nothing unless the service and all three trackers exist, so the buttons below can
        // use them without null checks.
        if (Core.GetService<BusinessLogicService>() is not
            {
                AdImpressionTracking: { } impressions, AnalyticsTracking: { } analytics,
                IapRevenueTracking: { } purchases,
            }) return;

        factory.Add(impressions.History.GetVisualElement(factory));
        factory.Add(analytics.History.GetVisualElement(factory));
        factory.Add(purchases.History.GetVisualElement(factory));

        factory.AddButton("Track Ad Impression", () => impressions.TrackAdImpression(
            new CustomAdImpressionInfo(AdRevenueMediation.Custom, Tester, 0.1f, Tester, Tester, Tester)));
        factory.AddButton("Track Dummy Ad Fill", () => analytics.TrackAdFill(DummyAd));
        factory.AddButton("Track Dummy Ad Display", () => analytics.TrackAdDisplay(DummyAd, DummyPlacement));
        factory.AddButton("Track Dummy Ad Fail", () => analytics.TrackAdFail(DummyAd, DummyPlacement));
        // The subsection is created at once and so keeps its place, while its pairs are added when
        // the source answers; nothing here waits for them.
        AddAdditionalData(factory.AddSubFactory("Additional Data")).Forget();
    }

    static async Task AddAdditionalData(IElementFactory section)
    {
        var pairs = await new BusinessLogicAttributionAdditionalDataSource().GetAdditionalDataAsync();
        // A null answer is shown like an empty one.
        foreach (var (key, value) in pairs ?? []) section.AddCopiableValue(key, value);
    }
}

namespace Sunmerra.Tours;

/// <summary>The tours of the supplies order, one for each of its pages.</summary>
public sealed class PreFlightBriefingTutorialConfigSO : Asset
{
    /// <summary>A page that is not among them has no tour.</summary>
    [Authored] public List<PreFlightBriefingTutorialPageEntry> Pages { get; init; } = [];

    /// <summary>The tour of a page, if it has one.</summary>
    public PreFlightBriefingTutorialPageEntry? GetPage(int index) =>
        Pages.Find(page => page.BriefingPageIndex == index);
}

using Engine.Interface;

namespace Sunmerra.Briefing;

[Authored]
public sealed class BriefingPageConfig
{
    /// <summary>The page's cards.</summary>
    public Group PageRoot { get; init; } = null!;

    /// <summary>The airline's rule for this page, in a few words.</summary>
    public string PolicyTitle { get; init; } = "";

    /// <summary>The rule, explained.</summary>
    public string PolicyInfo { get; init; } = "";
}

/// <summary>The briefing's pages, side by side behind a window that shows one of them.</summary>
public sealed class BriefingPager : Component
{
    /// <summary>Service supplies, special requests, emergency equipment.</summary>
    [Authored] List<BriefingPageConfig> briefingPages = [];

    /// <summary>Seconds from one page to the next.</summary>
    [Authored(Min = 0)] float scrollTweenDuration = 0.25f;

    [Child] Element strip = null!;

    int lastAvailablePanelIndex;
    Tween? scrolling;

    /// <summary>How many pages there are, locked ones included.</summary>
    public int PageCount => briefingPages.Count;

    /// <summary>The number of the page on show.</summary>
    public int CurrentIndex { get; private set; }

    /// <summary>The page on show.</summary>
    public BriefingPageConfig Current => briefingPages[CurrentIndex];

    /// <summary>Whether no unlocked page follows.</summary>
    public bool IsOnLastPage => CurrentIndex >= lastAvailablePanelIndex;

    /// <summary>Opens the pages up to this one, and shows the first.</summary>
    public void Reset(int lastUnlockedIndex)
    {
        lastAvailablePanelIndex = lastUnlockedIndex;
        Show(0, seconds: 0, lastActive: 0);
        Run(AddTheOtherPages());
    }

    /// <summary>Slides to a page, or to the nearest that is unlocked.</summary>
    public void GoToPage(int index) => Show(index, scrollTweenDuration, lastAvailablePanelIndex);

    public override void Check(Problems problems) =>
        problems.Require(PageCount > 0, nameof(briefingPages), "without a page no flight could ever start");

    // One to a frame: all at once would be the longest frame of a flight.
    IEnumerator<Wait> AddTheOtherPages()
    {
        for (var number = 1; number <= lastAvailablePanelIndex; number++)
        {
            yield return Wait.NextFrame();
            briefingPages[number].PageRoot.Object.SetActive(true);
        }
    }

    void Show(int index, float seconds, int lastActive)
    {
        CurrentIndex = Math.Clamp(index, 0, lastAvailablePanelIndex);
        foreach (var (number, page) in briefingPages.Index())
        {
            page.PageRoot.Object.SetActive(number <= lastActive);
            page.PageRoot.Interactable = number == CurrentIndex;
        }

        strip.LayOutNow();
        var before = briefingPages.Take(CurrentIndex).Sum(page => page.PageRoot.Object.Require<Element>().Width);
        scrolling?.Kill();
        scrolling = strip.TweenPosition(strip.Position with { X = -before }, seconds).Eased(Ease.OutCubic);
    }
}

namespace Sunmerra.Briefing;

/// <summary>The guided tour of the supplies order, as the screen knows it.</summary>
public interface IBriefingTutorial
{
    /// <summary>The tour of a page is over.</summary>
    event Action? Completed;

    /// <summary>Whether one is under way; the page cannot be left meanwhile.</summary>
    bool IsRunning { get; }

    /// <summary>Begins the tour of a page, unless the player has had it.</summary>
    void TryStartTutorial(int pageIndex);

    /// <summary>The question about gems has come up.</summary>
    void NotifyGemConfirmPanelOpened();

    /// <summary>It has been answered; a purchase follows after this.</summary>
    void NotifyGemConfirmPanelClosed();
}

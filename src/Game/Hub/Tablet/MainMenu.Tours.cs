using Engine.Interface;
using Sunmerra.Core;

namespace Sunmerra.Hub;

// What the menu offers its guided tours, and the hooks that content wires to their steps.
public sealed partial class MainMenu
{
    [Child] CurrencyCounters currencyPanel = null!;

    /// <summary>Where a tour's coins fly.</summary>
    public Element GoldAmountRect => currencyPanel.MoneyText;

    /// <summary>Where a tour's gems fly.</summary>
    public Element GemAmountRect => currencyPanel.GemText;

    /// <summary>Ends the step that waits for this key, if one does.</summary>
    public void NotifyTutorialStepCondition(string key) => IGuidedTour.ReportDeed(key);

    /// <summary>Starts the tour of a panel, if it is due.</summary>
    public void NotifyTutorialPanelOpened(string key) => IGuidedTour.ReportPanel(key);

    /// <summary>Fills the level bar to its end, and congratulates whoever has been promoted.</summary>
    public void TutorialShowPromotion()
    {
        levelSystemUI.FinishAnimation();
        ShowPromotion();
    }

    /// <summary>Presses Jobs for the player.</summary>
    public void TutorialOpenJobsPanel() => JobsClicked();

    /// <summary>Presses Training for the player.</summary>
    public void TutorialOpenSkillsPanel() => SkillsClicked();

    // Nothing here calls what follows.

    /// <summary>Presses Map for the player.</summary>
    public void TutorialOpenMapPanel() => MapClicked();

    /// <summary>Presses Mail for the player.</summary>
    public void TutorialOpenMailPanel() => MailClicked();
}

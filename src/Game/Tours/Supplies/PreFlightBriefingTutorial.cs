using Sunmerra.Briefing;
using Sunmerra.Core;

namespace Sunmerra.Tours;

/// <summary>
/// Explains each page of the supplies order the first time that it shows. The question about gems has steps of its
/// own, after which the page's tour goes on where it was.
/// </summary>
public sealed class PreFlightBriefingTutorial : GuidedTour, IBriefingTutorial
{
    /// <summary>The tours.</summary>
    [Authored] PreFlightBriefingTutorialConfigSO tutorialConfig = null!;

    /// <summary>The screen, for its categories.</summary>
    [Authored] PreFlightBriefingUI briefingUi = null!;

    PreFlightBriefingTutorialPageEntry page = null!;
    int? pausedMainStepIndex;
    bool gemConfirmIntroCompleted;

    /// <inheritdoc/>
    public event Action? Completed;

    protected override IEnumerable<TutorialStep> AuthoredSteps =>
        tutorialConfig.Pages.SelectMany(entry => entry.Steps.Concat(entry.GemConfirmSteps));

    /// <inheritdoc/>
    public void TryStartTutorial(int pageIndex)
    {
        if (IsRunning || tutorialConfig.GetPage(pageIndex) is not { Steps.Count: > 0 } entry) return;
        if (Player.IsTutorialCompleted(entry.TutorialSaveId)) return;
        (page, pausedMainStepIndex, gemConfirmIntroCompleted) = (entry, null, false);
        Begin(page.TutorialSaveId, page.Steps);
    }

    /// <inheritdoc/>
    public void NotifyGemConfirmPanelOpened()
    {
        if (!IsRunning || pausedMainStepIndex is not null || page.GemConfirmSteps.Count == 0) return;
        pausedMainStepIndex = StepIndex;
        GoTo(page.GemConfirmSteps, gemConfirmIntroCompleted ? page.GemConfirmSteps.Count - 1 : 0);
    }

    /// <inheritdoc/>
    public void NotifyGemConfirmPanelClosed()
    {
        if (pausedMainStepIndex is null) return;
        if (Steps[StepIndex].IsCondition) NotifyStepConditionMet(TourKeys.GemConfirmDismiss);
        else ReturnToMainSteps();
    }

    protected override bool IsReported(string deed) => deed == TourKeys.GemConfirmDismiss
        || briefingUi.Object.AllInChildren<CategoryUI>(includeInactive: true)
            .Exists(column => column.Category.CategoryID == deed);

    protected override void OnStepsEnded()
    {
        if (pausedMainStepIndex is not null)
        {
            gemConfirmIntroCompleted = true;
            ReturnToMainSteps();
            return;
        }
        base.OnStepsEnded();
        Completed?.Invoke();
    }

    void ReturnToMainSteps()
    {
        GoTo(page.Steps, pausedMainStepIndex!.Value);
        pausedMainStepIndex = null;
    }
}

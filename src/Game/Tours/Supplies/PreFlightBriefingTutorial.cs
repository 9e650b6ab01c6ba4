using Engine.Interface;
using Sunmerra.Briefing;
using Sunmerra.Core;
using Sunmerra.Progress;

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

    /// <summary>The guide's picture at each step that has none of its own.</summary>
    [Authored] List<Sprite> hostessSprites = [];

    PreFlightBriefingTutorialPageEntry page = null!;
    int? pausedMainStepIndex;
    bool gemConfirmIntroCompleted;

    public event Action? Completed;

    protected override IEnumerable<TutorialStep> AuthoredSteps =>
        tutorialConfig.Pages.SelectMany(entry => entry.Steps.Concat(entry.GemConfirmSteps));

    /// <summary>A page's tour, with its gems and the guide's pictures worked into the steps.</summary>
    public PreFlightBriefingTutorialPageEntry? GetConfigForPage(int pageIndex)
    {
        if (tutorialConfig.GetPage(pageIndex) is not { Steps.Count: > 0 } entry) return null;
        var paying = entry.Steps.Find(step => step.ShowCompletionRewardPreview) ?? entry.Steps[^1];
        return entry with { Steps = [.. entry.Steps.Select(Complete)] };

        TutorialStep Complete(TutorialStep step, int index)
        {
            var shown = step with { HostessSprite = step.HostessSprite ?? hostessSprites.ElementAtOrDefault(index) };
            return entry.GrantGemRewardOnComplete && ReferenceEquals(step, paying)
                ? shown with { RewardType = TutorialRewardType.Gem, RewardAmount = entry.CompletionGemReward }
                : shown;
        }
    }

    public void TryStartTutorial(int pageIndex)
    {
        if (IsRunning || GetConfigForPage(pageIndex) is not { } entry) return;
        if (SaveGameBridge.IsTutorialCompleted(entry.TutorialSaveId)) return;
        (page, pausedMainStepIndex, gemConfirmIntroCompleted) = (entry, null, false);
        Begin(page.TutorialSaveId, page.Steps);
    }

    public void NotifyGemConfirmPanelOpened()
    {
        if (!IsRunning || pausedMainStepIndex is not null || page.GemConfirmSteps.Count == 0) return;
        pausedMainStepIndex = StepIndex;
        GoTo(page.GemConfirmSteps, gemConfirmIntroCompleted ? page.GemConfirmSteps.Count - 1 : 0);
    }

    public void NotifyGemConfirmPanelClosed()
    {
        if (!IsRunning || pausedMainStepIndex is null) return;
        if (Steps[StepIndex].IsCondition) NotifyStepConditionMet(TourKeys.GemConfirmDismiss);
        else ReturnToMainSteps();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        EventManager.Subscribe<LevelEndPanelShown>(_ => Stop(), WhileEnabled);
        EventManager.Subscribe(Consts.EventNames.OrderRequested, Stop, WhileEnabled);
    }

    protected override bool IsReported(string deed) => deed == TourKeys.GemConfirmDismiss
        || briefingUi.Object.AllInChildren<CategoryUI>(includeInactive: true)
            .Exists(column => column.Category.CategoryID == deed);

    protected override Element CounterOf(TutorialRewardType reward) => briefingUi.GemAmountRect;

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

/// <summary>The tours of the supplies order, one for each of its pages.</summary>
public sealed class PreFlightBriefingTutorialConfigSO : Asset
{
    /// <summary>A page that is not among them has no tour.</summary>
    [Authored] public List<PreFlightBriefingTutorialPageEntry> Pages { get; init; } = [];

    /// <summary>The tour of a page, if it has one.</summary>
    public PreFlightBriefingTutorialPageEntry? GetPage(int index) =>
        Pages.Find(page => page.BriefingPageIndex == index);
}

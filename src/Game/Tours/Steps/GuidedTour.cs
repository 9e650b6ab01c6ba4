using Engine.Interface;
using Engine.Sound;
using Sunmerra.Core;
using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>
/// Leads through a list of steps, each ended by a tap or by a deed that a screen reports, and stores the tour's id
/// after the last. When which tour begins is the business of the subclass.
/// </summary>
public abstract class GuidedTour : Component, IGuidedTour
{
    /// <summary>What the steps' keys mean on this screen.</summary>
    [Authored] List<SpotlightBinding> spotlightBindings = [];

    /// <summary>The rewards that do not fly to the usual counters, by their key.</summary>
    [Authored] Dictionary<string, RewardTargetBinding> rewardTargetBindings = [];

    /// <summary>Seconds before the guide speaks.</summary>
    [Authored(Min = 0)] float stepAudioDelay = 0.3f;

    /// <summary>Filled with the number of the step and the number of all.</summary>
    [Authored] string counterFormat = "STEP {0} / {1}";

    string tutorialId = "";
    bool isAdvancing;
    Tween? reward;
    Routine? drawing;

    /// <summary>Whether one of its tours is under way.</summary>
    public bool IsRunning => Steps.Count > 0;

    public virtual bool IsDue => false;

    /// <summary>Where the steps are shown.</summary>
    [Authored] protected TutorialStepPanel Panel { get; private set; } = null!;

    protected static DataManager Player => DataManager.Instance;

    /// <summary>The steps on show; none between tours.</summary>
    protected IReadOnlyList<TutorialStep> Steps { get; private set; } = [];

    /// <summary>Which of them it has come to.</summary>
    protected int StepIndex { get; private set; }

    /// <summary>What the current step lights.</summary>
    protected Element? Lit => IsRunning ? BindingOf(CurrentStep.SpotlightTargetKey)?.Target : null;

    /// <summary>Every step that it may ever show.</summary>
    protected abstract IEnumerable<TutorialStep> AuthoredSteps { get; }

    bool TakesInput => IsRunning && !isAdvancing && reward is null;

    TutorialStep CurrentStep => Steps[StepIndex];

    /// <summary>Ends the step, if it waits for this deed.</summary>
    public void NotifyStepConditionMet(string key)
    {
        if (!TakesInput || !CurrentStep.IsCondition || CurrentStep.Deed != key) return;

        // A hook may press a button that reports another deed.
        isAdvancing = true;
        using var advancing = new Scope().Add(() => isAdvancing = false);
        OnConditionMet(key);
        EndStep();
    }

    public void PointAt(Control choice)
    {
        if (IsRunning) Panel.PointAt(choice);
    }

    /// <summary>A panel has opened, which may be the cue of a tour.</summary>
    public virtual void NotifyPanelOpened(string key) { }

    public virtual void NotifyTabletUiReady() { }

    public virtual void NotifyKnown(string tutorialId) { }

    public override void Check(Problems problems)
    {
        foreach (var step in AuthoredSteps)
        {
            var (key, isLit) = (step.SpotlightTargetKey, step.IsCondition || step.SpotlightTargetKey != "");
            problems.Require(
                !isLit || BindingOf(key) is not null, nameof(spotlightBindings), $"nothing is bound to '{key}'");
            problems.Require(
                !step.IsCondition || IsReported(step.Deed), "", $"no screen reports '{step.Deed}' for '{step.Header}'");
        }
    }

    protected override void OnCreate()
    {
        foreach (var clip in AuthoredSteps.Select(step => step.AudioClip).OfType<SoundClip>()) Mixer.Preload(clip);
    }

    protected override void OnEnable() => Panel.Tapped.Listen(WhileEnabled, TapAnyWhereToContinue);

    protected override void OnDisable() => Stop();

    /// <summary>Whether its screens ever report this deed.</summary>
    protected abstract bool IsReported(string deed);

    /// <summary>The number on its screen that a reward of this kind adds to.</summary>
    protected abstract Element CounterOf(TutorialRewardType reward);

    protected virtual void OnStepEntered(TutorialStep step) { }

    protected virtual void OnConditionMet(string key) { }

    protected virtual void OnStepEnded(TutorialStep step) =>
        AnalyticsService.LogTutorialStepCompleted(step.AnalyticsName);

    /// <summary>The last of the steps on show has ended.</summary>
    protected virtual void OnStepsEnded()
    {
        SaveGameBridge.MarkTutorialCompleted(tutorialId);
        Stop();
    }

    protected void Begin(string id, IReadOnlyList<TutorialStep> steps)
    {
        tutorialId = id;
        Panel.Open(this);
        GoTo(steps, 0);
    }

    /// <summary>The step counts at once, and is drawn a frame later, when what its hook opens has settled.</summary>
    protected void GoTo(IReadOnlyList<TutorialStep> steps, int index)
    {
        (Steps, StepIndex) = (steps, index);
        Panel.EndStep();
        drawing?.Stop();
        drawing = Run(DrawInNextFrame());
        OnStepEntered(CurrentStep);
    }

    /// <summary>Breaks the tour off; it will come again. A reward that is in the air is paid.</summary>
    protected void Stop()
    {
        if (!IsRunning) return;
        if (reward is not null && DataManager.InstanceIfExists is not null)
        {
            Pay(CurrentStep);
            if (StepIndex == Steps.Count - 1) SaveGameBridge.MarkTutorialCompleted(tutorialId);
        }
        (Steps, reward) = ([], null);
        drawing?.Stop();
        if (Panel.IsActive) Panel.Close();
    }

    protected static void Pay(TutorialStep step)
    {
        if (step.RewardType == TutorialRewardType.Gem) Player.GemUpdated(step.RewardAmount);
        else Player.MoneyUpdated(step.RewardAmount);
        SaveGameBridge.Persist();
    }

    SpotlightBinding? BindingOf(string key) => spotlightBindings.Find(binding => binding.Key == key);

    IEnumerator<Wait> DrawInNextFrame()
    {
        yield return Wait.NextFrame();
        Panel.Show(CurrentStep, StepIndex, Steps.Count, counterFormat, BindingOf(CurrentStep.SpotlightTargetKey));
        Panel.PlayStepAudio(CurrentStep, stepAudioDelay);
    }

    void TapAnyWhereToContinue()
    {
        if (TakesInput) EndStep();
    }

    void EndStep()
    {
        drawing?.Stop();
        if (!CurrentStep.HasReward)
        {
            Advance();
            return;
        }

        Panel.EndStep();
        var flight = reward = PlayReward(CurrentStep);
        flight.OnComplete(() =>
        {
            if (reward != flight) return;
            reward = null;

            // After a last step, the write that holds the reward must hold the tour's end too.
            using var oneWrite = SaveManager.Instance.AsOneWrite();
            Pay(CurrentStep);
            ESoundType.Collect.Play();
            Advance();
        });
    }

    Tween PlayReward(TutorialStep step)
    {
        var binding = rewardTargetBindings.GetValueOrDefault(step.RewardKey);
        var bound = step.RewardType == TutorialRewardType.Gem ? binding?.GemTarget : binding?.CoinTarget;
        var counter = bound ?? CounterOf(step.RewardType);
        return Panel.PlayReward(step.RewardAmount, counter, binding?.CurrencySpotlightTarget ?? counter.Parent);
    }

    void Advance()
    {
        OnStepEnded(CurrentStep);
        if (StepIndex + 1 < Steps.Count) GoTo(Steps, StepIndex + 1);
        else OnStepsEnded();
    }
}

/// <summary>Sends a step's reward elsewhere than to its usual counter.</summary>
[Authored]
public sealed class RewardTargetBinding
{
    /// <summary>Where gems fly.</summary>
    public Element? GemTarget { get; init; }

    /// <summary>Where coins fly.</summary>
    public Element? CoinTarget { get; init; }

    /// <summary>What is lit meanwhile; the box around their target unless given.</summary>
    public Element? CurrencySpotlightTarget { get; init; }
}

using Engine.Interface;
using Sunmerra.Core;
using Sunmerra.Hub;
using Sunmerra.Progress;

namespace Sunmerra.Tours;

/// <summary>Starts the tablet's tours, one at a time: when a feature is unlocked, or a panel has opened.</summary>
public sealed class CharacterRoomTutorialController : RoomTour
{
    /// <summary>The tours.</summary>
    [Authored] CharacterRoomTutorialConfigSO tutorialConfig = null!;

    /// <summary>What happens around a step, by the key of its spotlight.</summary>
    [Authored] Dictionary<string, StepActionBinding> stepActionBindings = [];

    /// <summary>What happens when a deed ends a step, by the key of the deed.</summary>
    [Authored] Dictionary<string, Signal> stepConditionBindings = [];

    /// <summary>The panels that have a tour, by its trigger key.</summary>
    [Authored] Dictionary<string, PanelOpenTriggerBinding> panelOpenTriggerBindings = [];

    /// <summary>What may open at any step. The tour makes way until it has closed, unless the step is about it.</summary>
    [Authored] List<SceneObject> interruptions = [];

    [Child(".")] MainMenu mainMenu = null!;

    TourQueue queue = null!;
    CharacterRoomTutorialEntryConfig? activeTutorial;
    Routine? watching;

    public override bool IsDue => !IsRunning && queue.HoldsFeature;

    protected override IEnumerable<TutorialStep> AuthoredSteps =>
        tutorialConfig.Tutorials.SelectMany(tour => tour.Steps);

    // One that is just closing has been answered: a second Escape must not close the screen that the tour is about.
    bool IsInterrupted => interruptions.Exists(panel =>
        panel.IsActive && GroupState.Of(panel).BlocksInput && Lit?.Object.IsInside(panel) != true);

    public override void NotifyPanelOpened(string key) => Offer(tutorialConfig.FindTutorialForPanelOpenKey(key));

    public override void NotifyTabletUiReady() => KeepWatching();

    /// <summary>Writes a tour off that has nothing left to teach. What it would have paid is paid all the same.</summary>
    public override void NotifyKnown(string tutorialId)
    {
        var tour = tutorialConfig.Tutorials.Find(tour => tour.TutorialId == tutorialId);
        if (tour is null || SaveGameBridge.IsTutorialCompleted(tutorialId)) return;

        // One that is under way pays at its end, and is marked only then: the game may be closed before.
        var paid = tour.Steps.Find(step => step.HasReward);
        if (tour == activeTutorial && paid is not null) return;
        using var oneWrite = SaveManager.Instance.AsOneWrite();
        SaveGameBridge.MarkTutorialCompleted(tutorialId);
        RefreshAnnouncements();
        if (paid is null) return;
        Pay(paid);
        var icon = Sprite.Named(paid.RewardType == TutorialRewardType.Gem ? "gem" : "coins");
        ToastManager.Show(
            $"+{paid.RewardAmount} for finding your own way", icon, style: ToastManager.ToastStyle.Success);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        (queue, activeTutorial) = (new TourQueue(tutorialConfig, mainMenu), null);
        EventManager.Subscribe<UiUnlockStateChanged>(OnUiUnlockStateChanged, WhileEnabled);
        foreach (var (key, trigger) in panelOpenTriggerBindings)
        {
            var cue = trigger.Panel?.PanelIsOpened ?? trigger.Button?.Clicked;
            cue?.Listen(WhileEnabled, () => NotifyPanelOpened(key));
        }
        watching = Run(Watch(catchesUp: true));
    }

    protected override void OnStepEntered(TutorialStep step) =>
        stepActionBindings.GetValueOrDefault(step.SpotlightTargetKey)?.OnEnterStep.Raise();

    protected override void OnConditionMet(string key) => stepConditionBindings.GetValueOrDefault(key)?.Raise();

    protected override void OnStepEnded(TutorialStep step)
    {
        stepActionBindings.GetValueOrDefault(step.SpotlightTargetKey)?.OnExitStep.Raise();
        base.OnStepEnded(step);
    }

    protected override void OnStepsEnded()
    {
        base.OnStepsEnded();
        activeTutorial = null;
        RefreshAnnouncements();
    }

    void OnUiUnlockStateChanged(UiUnlockStateChanged change)
    {
        if (change.Unlocked) Offer(tutorialConfig.FindTutorialForUnlockKey(change.UnlockKey));
    }

    void Offer(CharacterRoomTutorialEntryConfig? tour)
    {
        if (!IsActive || tour == activeTutorial) return;
        queue.Offer(tour);
        KeepWatching();
    }

    void KeepWatching()
    {
        if (IsActive && watching is not { IsRunning: true }) watching = Run(Watch(catchesUp: false));
    }

    IEnumerator<Wait> Watch(bool catchesUp)
    {
        // By the next frame the menu has brought its unlocks up to date.
        yield return Wait.NextFrame();
        if (catchesUp) queue.CatchUp();
        RefreshAnnouncements();
        while (IsRunning || !queue.IsEmpty)
        {
            if (IsRunning) Panel.StandsAside = IsInterrupted;
            else if (mainMenu.IsAtRest && !IsInterrupted && queue.Take(MayStart) is { } next) BeginTutorial(next);
            yield return Wait.NextFrame();
        }
    }

    // A feature's tour has only this one visit; a panel's can wait.
    bool MayStart(CharacterRoomTutorialEntryConfig tour) =>
        !tour.IsPanelOpenTrigger || !HasSeenEnough && PanelOf(tour) is not { IsOpen: false };

    PanelOpenCloseAnimator? PanelOf(CharacterRoomTutorialEntryConfig tour) =>
        panelOpenTriggerBindings.GetValueOrDefault(tour.PanelOpenTriggerKey)?.Panel;

    void BeginTutorial(CharacterRoomTutorialEntryConfig tour)
    {
        if (!tour.IsPanelOpenTrigger) PanelOpenCloseAnimator.CloseAllOpenImmediate();
        else if (PanelOf(tour) is { } own) PanelOpenCloseAnimator.CloseAllOpenImmediate(spared: own);
        activeTutorial = tour;
        RefreshAnnouncements();
        Begin(tour.TutorialId, tour.Steps);
    }

    void RefreshAnnouncements()
    {
        foreach (var (key, trigger) in panelOpenTriggerBindings)
        {
            var tour = tutorialConfig.FindTutorialForPanelOpenKey(key);
            trigger.VisibleUntilTutorial?.SetActive(tour is not null && tour != activeTutorial && queue.IsDue(tour));
        }
    }

    /// <summary>The hooks of a step.</summary>
    [Authored]
    public sealed class StepActionBinding
    {
        /// <summary>Raised a frame before it is drawn.</summary>
        public Signal OnEnterStep { get; } = new();

        /// <summary>Raised as it ends.</summary>
        public Signal OnExitStep { get; } = new();
    }

    /// <summary>The cue of a panel's tour.</summary>
    [Authored]
    public sealed class PanelOpenTriggerBinding
    {
        /// <summary>Starts the tour once it is open.</summary>
        public PanelOpenCloseAnimator? Panel { get; init; }

        /// <summary>Starts it by a click, where there is no panel.</summary>
        public Button? Button { get; init; }

        /// <summary>Says that there is something new to see, until the tour begins.</summary>
        public SceneObject? VisibleUntilTutorial { get; init; }
    }
}
